/*
 * Reads and writes files on disk and in memory through one interface, puts numbers and texts
 * through it as an archive, and replaces whole files. The files report trouble by short counts,
 * which CArchive turns into exceptions. FileReplacement fills a new file and leaves the target
 * alone until Commit, which renames the new file over it or copies the contents into it. A disk
 * write that fell short is remembered, so Close and Commit fail even if the caller ignored the
 * count.
 */
#include "platform/files.h"

#include "platform/src/CodePages.h"
#include "platform/work.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <limits>
#include <string>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace dvp {

// Files

CFile::~CFile()
{
    CFile::Close();
}

bool CFile::open(const char* path, int flags, unsigned rights)
{
    CFile::Close();
    if (!path)
        return false;
    // Without O_NONBLOCK a pipe would wait here for its other end.
    const int descriptor = ::open(path, flags | O_CLOEXEC | O_NONBLOCK | O_NOCTTY, rights);
    struct stat status = {};
    if (descriptor < 0)
        return false;
    // Asked of the descriptor, not the path, so the answer is about what was really opened.
    // Folders, pipes and devices are refused.
    if (::fstat(descriptor, &status) != 0 || !S_ISREG(status.st_mode)) {
        ::close(descriptor);
        return false;
    }
    m_descriptor = descriptor;
    return true;
}

bool CFile::OpenForReading(const char* path)
{
    return open(path, O_RDONLY);
}

bool CFile::Create(const char* path)
{
    // O_TRUNC is left out on purpose of order: the file is emptied only after open() has found it
    // to be a regular one.
    if (!open(path, O_WRONLY | O_CREAT))
        return false;
    if (::ftruncate(m_descriptor, 0) == 0)
        return true;
    CFile::Close();
    return false;
}

std::size_t CFile::Read(void* data, std::size_t size)
{
    std::size_t done = 0;
    // One call may deliver less than asked or be interrupted by a signal. A result below `size`
    // therefore means the end of the file or an error.
    while (done < size) {
        const ssize_t got = ::read(m_descriptor, static_cast<char*>(data) + done, size - done);
        if (got < 0 && errno == EINTR)
            continue;
        if (got <= 0)
            break;
        done += static_cast<std::size_t>(got);
    }
    return done;
}

std::size_t CFile::Write(const void* data, std::size_t size)
{
    const AtDisk atDisk;
    std::size_t done = 0;
    while (done < size) {
        const ssize_t put = ::write(m_descriptor, static_cast<const char*>(data) + done, size - done);
        if (put < 0 && errno == EINTR)
            continue;
        if (put <= 0)
            break;
        done += static_cast<std::size_t>(put);
    }
    // Stays set through later writes that succeed, since the gap remains.
    m_lost = m_lost || done < size;
    return done;
}

std::uint64_t CFile::GetPosition() const
{
    const off_t position = ::lseek(m_descriptor, 0, SEEK_CUR);
    return position < 0 ? 0 : static_cast<std::uint64_t>(position);
}

bool CFile::Seek(std::uint64_t position)
{
    // A larger position would turn negative in the cast to off_t.
    return position <= static_cast<std::uint64_t>(std::numeric_limits<off_t>::max()) &&
           ::lseek(m_descriptor, static_cast<off_t>(position), SEEK_SET) >= 0;
}

std::uint64_t CFile::GetLength() const
{
    struct stat status = {};
    return ::fstat(m_descriptor, &status) == 0 ? static_cast<std::uint64_t>(status.st_size) : 0;
}

bool CFile::Close()
{
    // Closing what is not open succeeds.
    const bool closed = m_descriptor < 0 || ::close(m_descriptor) == 0;
    m_descriptor = -1;
    // An earlier short write makes this false even though the descriptor closed well; the mark is
    // then cleared for the next file.
    return closed && !std::exchange(m_lost, false);
}

// Memory files

CMemFile::CMemFile(std::size_t step) : m_step(step) {}
// The bytes are borrowed and must outlive the file.
CMemFile::CMemFile(std::span<const std::byte> readOnly) : m_readOnly(readOnly), m_isReadOnly(true) {}
CMemFile::~CMemFile() = default;

std::span<const std::byte> CMemFile::bytes() const
{
    return m_isReadOnly ? m_readOnly : std::span<const std::byte>(m_own);
}

std::size_t CMemFile::Read(void* data, std::size_t size)
{
    const std::span<const std::byte> all = bytes();
    // Seek accepts places beyond the end; there `left` is empty and nothing is read.
    const std::span<const std::byte> left = all.subspan(std::min(m_position, all.size()));
    const std::size_t count = std::min(size, left.size());
    // An empty span may have a null pointer, which memcpy must not get even for no bytes.
    if (count)
        std::memcpy(data, left.data(), count);
    m_position += count;
    return count;
}

std::size_t CMemFile::Write(const void* data, std::size_t size)
{
    // If the sum wraps around, it ends up below `size`, and the write is refused.
    const std::size_t end = m_position + size;
    if (m_isReadOnly || size == 0 || end < size)
        return 0;
    // An answer instead of an exception: the C libraries that write pictures call this.
    try {
        // At least doubling keeps many small writes from copying everything each time. With a
        // capacity of 100, a step of 16 and an end of 101, it reserves 200.
        if (end > m_own.capacity())
            m_own.reserve(std::max({end, m_own.capacity() * 2, m_own.capacity() + m_step}));
        // After a Seek beyond the end, the gap is filled with zeros. A write inside the file keeps
        // what follows it.
        if (end > m_own.size())
            m_own.resize(end);
    } catch (const std::exception&) {
        // The position has not moved, so the file is as long as before.
        return 0;
    }
    std::memcpy(m_own.data() + m_position, data, size);
    m_position = end;
    return size;
}

std::uint64_t CMemFile::GetPosition() const
{
    return m_position;
}

bool CMemFile::Seek(std::uint64_t position)
{
    m_position = position;
    return true;
}

std::uint64_t CMemFile::GetLength() const
{
    return bytes().size();
}

bool CMemFile::Close()
{
    return true;
}

// Archives

namespace {

// Lengths and counts start narrow and announce a wider form with their highest values.
constexpr std::uint8_t kWideLength = 0xFF;
// Announces 32 bits, for counts and for text lengths.
constexpr std::uint16_t kWideCount = 0xFFFF;
// In a text length, announces characters of two bytes.
constexpr std::uint16_t kWideCharacters = 0xFFFE;

// Throws instead of cutting off the high bits, which would write a wrong count.
std::uint32_t narrowed(std::size_t count)
{
    if (count > std::numeric_limits<std::uint32_t>::max())
        throw CArchiveException(CArchiveException::Cause::BadData);
    return static_cast<std::uint32_t>(count);
}

} // namespace

CArchive::CArchive(CFile& file, Mode mode) : m_file(file), m_mode(mode) {}

void CArchive::Write(const void* data, std::size_t size)
{
    if (m_file.Write(data, size) != size)
        throw CFileException("the data could not be written");
}

void CArchive::Read(void* data, std::size_t size)
{
    if (m_file.Read(data, size) != size)
        throw CArchiveException(CArchiveException::Cause::EndOfData);
}

std::uint64_t CArchive::BytesLeft() const
{
    const std::uint64_t length = m_file.GetLength();
    // A position beyond the end gives 0 instead of wrapping around.
    return length - std::min(length, m_file.GetPosition());
}

template <class T>
CArchive& CArchive::put(T value)
{
    // The bytes go out as they lie in memory, in the byte order of the machine.
    Write(&value, sizeof value);
    return *this;
}

template <class T>
CArchive& CArchive::get(T& value)
{
    // Read into a local first, so the caller's value stays as it was if the data end early.
    T read;
    Read(&read, sizeof read);
    value = read;
    return *this;
}

// clang-format off
CArchive& CArchive::operator<<(std::uint8_t value) { return put(value); }
CArchive& CArchive::operator<<(std::int8_t value) { return put(value); }
CArchive& CArchive::operator<<(std::uint16_t value) { return put(value); }
CArchive& CArchive::operator<<(std::int16_t value) { return put(value); }
CArchive& CArchive::operator<<(std::uint32_t value) { return put(value); }
CArchive& CArchive::operator<<(std::int32_t value) { return put(value); }
CArchive& CArchive::operator<<(float value) { return put(value); }
CArchive& CArchive::operator<<(double value) { return put(value); }
CArchive& CArchive::operator>>(std::uint8_t& value) { return get(value); }
CArchive& CArchive::operator>>(std::int8_t& value) { return get(value); }
CArchive& CArchive::operator>>(std::uint16_t& value) { return get(value); }
CArchive& CArchive::operator>>(std::int16_t& value) { return get(value); }
CArchive& CArchive::operator>>(std::uint32_t& value) { return get(value); }
CArchive& CArchive::operator>>(std::int32_t& value) { return get(value); }
CArchive& CArchive::operator>>(float& value) { return get(value); }
CArchive& CArchive::operator>>(double& value) { return get(value); }
// clang-format on

void CArchive::WriteCount(std::size_t count)
{
    // 65534 takes two bytes; 65535 is the mark itself, so it takes the mark and four more.
    if (count < kWideCount)
        put(static_cast<std::uint16_t>(count));
    else
        put(kWideCount).put(narrowed(count));
}

std::size_t CArchive::checked(std::uint64_t count, std::size_t elementSize) const
{
    // Keeps a damaged count from asking for huge memory. Dividing cannot overflow as multiplying
    // could: with 100 bytes left and elements of 8, a count of 12 passes and 13 throws.
    if (count > BytesLeft() / std::max<std::size_t>(elementSize, 1))
        throw CArchiveException(CArchiveException::Cause::EndOfData);
    return count;
}

std::size_t CArchive::ReadCount(std::size_t elementSize)
{
    std::uint16_t narrow = 0;
    get(narrow);
    std::uint32_t count = narrow;
    if (narrow == kWideCount)
        get(count);
    return checked(count, elementSize);
}

CArchive& CArchive::operator<<(const std::string& text)
{
    // Up to 254 bytes the length takes one byte, up to 65533 three, and beyond that seven. 65534
    // needs the longest form because its narrow form would read as the mark for two-byte
    // characters.
    if (text.size() < kWideLength)
        put(static_cast<std::uint8_t>(text.size()));
    else if (text.size() < kWideCharacters)
        put(kWideLength).put(static_cast<std::uint16_t>(text.size()));
    else
        put(kWideLength).put(kWideCount).put(narrowed(text.size()));
    Write(text.data(), text.size());
    return *this;
}

CArchive& CArchive::operator>>(std::string& text)
{
    const TextLength length = readLength();
    // readLength has checked that this many bytes are left, so the product cannot overflow.
    std::string bytes =
        TakeMemory([&] { return std::string(length.characters * length.characterSize, '\0'); });
    Read(bytes.data(), bytes.size());
    // `text` changes only now, after all bytes have arrived. One-byte characters are taken as they
    // are; two-byte ones become UTF-8.
    text = length.characterSize == 1 ? std::move(bytes) : TakeMemory([&] {
        std::u16string letters(length.characters, u'\0');
        std::memcpy(letters.data(), bytes.data(), bytes.size());
        return ToUtf8(letters);
    });
    return *this;
}

CArchive::TextLength CArchive::readLength()
{
    // The mark for two-byte characters sends the loop round once more: 0xFF, 0xFFFE, then 3 means
    // three characters in six bytes. A second such mark is bad data.
    std::size_t characterSize = 1;
    for (;;) {
        std::uint8_t narrow = 0;
        get(narrow);
        if (narrow < kWideLength)
            return {checked(narrow, characterSize), characterSize};
        std::uint16_t wide = 0;
        get(wide);
        if (wide == kWideCharacters && characterSize == 1) {
            characterSize = 2; // and the length follows in the same form
            continue;
        }
        if (wide == kWideCharacters)
            throw CArchiveException(CArchiveException::Cause::BadData);
        std::uint32_t length = wide;
        if (wide == kWideCount)
            get(length);
        return {checked(length, characterSize), characterSize};
    }
}

// Replacing files

namespace {

/// Where a path leads: replacing a link would cut it, so what it names is replaced, or made.
std::string resolved(std::filesystem::path path)
{
    constexpr int kMostLinks = 40;
    std::error_code failure;
    // A relative link counts from its own folder, while an absolute one replaces the whole path in
    // operator/. The limit ends links that lead in a circle.
    for (int i = 0; i < kMostLinks && std::filesystem::is_symlink(path, failure); ++i)
        path = path.parent_path() / std::filesystem::read_symlink(path, failure);
    return path.string();
}

bool mayBeReplaced(const std::string& path)
{
    struct stat status = {};
    // A missing target may be made; if it cannot be examined for another reason, it is left alone.
    if (::stat(path.c_str(), &status) != 0)
        return errno == ENOENT;
    // Renaming asks only for rights to the folder, so without this check a write-protected file
    // would be replaced.
    return S_ISREG(status.st_mode) && ::access(path.c_str(), W_OK) == 0;
}

std::string temporaryFolder()
{
    std::error_code failure;
    const std::filesystem::path folder = std::filesystem::temp_directory_path(failure);
    return failure ? "/tmp/" : folder.string() + '/';
}

} // namespace

bool DeleteFile(const char* path)
{
    return path && ::unlink(path) == 0;
}

FileReplacement::FileReplacement(const char* target)
{
    const AtDisk atDisk;
    if (!target || !*target)
        return;
    m_target = resolved(target);
    if (!mayBeReplaced(m_target))
        return;
    // The new file goes into the target's folder, as rename works only within one file system.
    // Without a slash, npos + 1 is 0 and the folder is empty, which means the current one.
    m_open = create(m_target.substr(0, m_target.rfind('/') + 1));
    // A full disk is no reason to touch the old file, a folder that belongs to others is.
    const bool isForbidden = errno == EACCES || errno == EPERM || errno == EROFS;
    // An existing file in a folder that takes no new ones can still be overwritten in place;
    // Commit then copies from the temporary folder.
    if (!m_open && isForbidden && ::access(m_target.c_str(), F_OK) == 0) {
        m_isBeside = false;
        m_open = create(temporaryFolder());
    }
}

FileReplacement::~FileReplacement()
{
    discard();
}

/// A new file in that folder, which nobody else may read while the old one may be private.
bool FileReplacement::create(const std::string& folder)
{
    static unsigned serial = 0;
    // A brand-new target gets the usual rights, less the umask; isComplete later gives a
    // replacement the rights of the old file.
    const unsigned rights = ::access(m_target.c_str(), F_OK) == 0 ? 0600 : 0666;
    for (int attempt = 0; attempt < 100; ++attempt) {
        // Process and serial number keep names apart, and O_EXCL refuses one that exists, so the
        // next number is tried.
        m_path = folder + ".dv" + std::to_string(::getpid()) + "-" + std::to_string(++serial) + ".part";
        if (m_file.open(m_path.c_str(), O_RDWR | O_CREAT | O_EXCL, rights))
            return true;
        // Another number helps only if the name was taken. For other failures the constructor
        // looks at errno, so nothing may change it on the way out.
        if (errno != EEXIST)
            break;
    }
    return false;
}

// Can be called repeatedly: once m_open is false, no file is deleted.
void FileReplacement::discard()
{
    m_file.Close();
    if (m_open)
        DeleteFile(m_path.c_str());
    m_open = false;
}

/// An old file is given up only for one that is on the disk and belongs to those to whom the old one
/// belonged, as far as this process may decide that.
bool FileReplacement::isComplete()
{
    struct stat old = {};
    // Must be asked before Close, which clears the mark.
    if (m_file.m_lost)
        return false;
    if (::stat(m_target.c_str(), &old) != 0)
        return errno == ENOENT;
    if (m_isBeside) {
        // The owner goes first because changing it can clear special mode bits that fchmod then
        // restores. Refusal is accepted, as ordinary users may not give files away.
        [[maybe_unused]] const int owned = ::fchown(m_file.m_descriptor, old.st_uid, old.st_gid);
        if (::fchmod(m_file.m_descriptor, old.st_mode & 07777) != 0)
            return false;
    }
    // The contents must reach the disk before the rename, or a crash could leave the old name with
    // incomplete data.
    return ::fdatasync(m_file.m_descriptor) == 0;
}

/// The room is taken before the first byte changes.
bool FileReplacement::copyIntoTarget() const
{
    // Everything is read into memory before the target is opened for writing, so a failed read
    // leaves it untouched.
    std::vector<std::byte> contents(m_file.GetLength());
    CFile target, complete;
    if (!complete.OpenForReading(m_path.c_str()) ||
        complete.Read(contents.data(), contents.size()) != contents.size() ||
        !target.open(m_target.c_str(), O_WRONLY))
        return false;
    const auto size = static_cast<off_t>(contents.size());
    const auto before = static_cast<off_t>(target.GetLength());
    // The error is the return value, not errno. A length of 0 would be invalid, so it is not asked
    // for. Refusals other than lack of room go on to the write, since some file systems cannot
    // reserve.
    const int refused = size > 0 ? ::posix_fallocate(target.m_descriptor, 0, size) : 0;
    if (refused == ENOSPC || refused == EFBIG || refused == EDQUOT) {
        // Some file systems have taken what was left.
        [[maybe_unused]] const int shortened = ::ftruncate(target.m_descriptor, before);
        return false;
    }
    // Writes over the old bytes and then cuts the rest: with 500 old and 300 new bytes, ftruncate
    // drops the last 200.
    return target.Write(contents.data(), contents.size()) == contents.size() &&
           ::ftruncate(target.m_descriptor, size) == 0 && ::fdatasync(target.m_descriptor) == 0 &&
           target.Close();
}

bool FileReplacement::Commit()
{
    const AtDisk atDisk;
    if (!m_open || AtWork::hasFailed())
        return false;
    // Close must succeed before the rename, since it is the last chance to hear of a failed write.
    const bool done =
        isComplete() && (m_isBeside ? m_file.Close() && std::rename(m_path.c_str(), m_target.c_str()) == 0
                                    : copyIntoTarget());
    // The new file now bears the target's name, so discard has nothing to delete. After a copy
    // m_open stays set, and the temporary file goes.
    if (done && m_isBeside)
        m_open = false;
    discard();
    return done;
}

} // namespace dvp
