#include "platform/files.h"

#include <cerrno>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <limits>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

std::span<const std::byte> bytesOf(const std::string& text)
{
    return std::as_bytes(std::span(text));
}

std::string textOf(const CMemFile& file)
{
    return {reinterpret_cast<const char*>(file.bytes().data()), file.bytes().size()};
}

bool isDiskFull = false;

/// One of everything, so that cutting it anywhere cuts some form.
struct Sample {
    std::uint8_t byte = 200;
    std::int16_t word = -2;
    std::int32_t number = 70000;
    float single = 0.1f;
    double real = -1e300;
    std::vector<std::string> texts{"", "short", std::string(254, 'b'), std::string(255, 'c')};

    void serialize(CArchive& archive)
    {
        if (archive.IsStoring()) {
            archive << byte << word << number << single << real;
            archive.WriteCount(texts.size());
        } else {
            archive >> byte >> word >> number >> single >> real;
            texts.assign(archive.ReadCount(1), {});
        }
        for (std::string& text : texts)
            archive.IsStoring() ? archive << text : archive >> text;
    }
    bool operator==(const Sample&) const = default;
};

TEST(Archive, ComesBackWholeAndEndsCleanlyWhereverItIsCut)
{
    Sample stored;
    CMemFile file(16);
    CArchive storing(file, CArchive::Mode::Storing);
    stored.serialize(storing);

    for (std::size_t length = 0; length <= file.bytes().size(); ++length) {
        CMemFile cut(file.bytes().first(length));
        CArchive loading(cut, CArchive::Mode::Loading);
        Sample loaded;
        loaded.real = 0;
        if (length < file.bytes().size()) {
            EXPECT_THROW(loaded.serialize(loading), CArchiveException) << length;
            continue;
        }
        loaded.serialize(loading);
        EXPECT_EQ(loaded, stored);
        EXPECT_EQ(loading.BytesLeft(), 0u);
    }
}

TEST(Archive, WritesLengthsInTheNarrowestForm)
{
    const struct {
        std::size_t length;
        std::string head;
    } cases[] = {
        {254, "\xFE"},
        {255, std::string("\xFF\xFF\x00", 3)},
        {65533, "\xFF\xFD\xFF"},
        {65534, std::string("\xFF\xFF\xFF\xFE\xFF\x00\x00", 7)},
    };
    for (const auto& c : cases) {
        CMemFile file;
        const std::string text(c.length, 'x');
        CArchive(file, CArchive::Mode::Storing) << text;
        EXPECT_EQ(textOf(file), c.head + text) << c.length;

        std::string loaded;
        file.Seek(0);
        CArchive(file, CArchive::Mode::Loading) >> loaded;
        EXPECT_EQ(loaded, text);
    }
}

TEST(Archive, RefusesLengthsBeyondItsBytesBeforeTakingMemory)
{
    const struct {
        const char* what;
        std::string bytes;
    } texts[] = {
        {"narrow", "\x05xxxx"},
        {"16 bits", "\xFF\xFD\xFFxxxx"},
        {"32 bits", "\xFF\xFF\xFF\xFF\xFF\xFF\xFFxxxx"},
        {"half of the wide characters", "\xFF\xFE\xFF\x03xxxx"},
        {"wide twice", "\xFF\xFE\xFF\xFF\xFE\xFF\x01xxxx"},
    };
    for (const auto& c : texts) {
        CMemFile file(bytesOf(c.bytes));
        std::string text = "as before";
        EXPECT_THROW(CArchive(file, CArchive::Mode::Loading) >> text, CArchiveException) << c.what;
        EXPECT_EQ(text, "as before") << c.what;
    }

    const struct {
        std::string bytes;
        std::size_t elementSize;
        bool sound;
    } counts[] = {
        {std::string("\x02\x00xxxxxxxx", 10), 4, true},
        {std::string("\x03\x00xxxxxxxx", 10), 4, false},
        {"\xFF\xFF\xFF\xFF\xFF\xFFxxxx", 8, false},
        {std::string("\xFF\xFF\x01\x00\x00\x00xxxx", 10), 4, true},
    };
    for (const auto& c : counts) {
        CMemFile file(bytesOf(c.bytes));
        CArchive archive(file, CArchive::Mode::Loading);
        if (c.sound)
            EXPECT_GT(archive.ReadCount(c.elementSize), 0u);
        else
            EXPECT_THROW(archive.ReadCount(c.elementSize), CArchiveException);
    }
}

TEST(Archive, ReadsTextsOfTwoByteCharacters)
{
    const std::string bytes("\xFF\xFE\xFF\x02\xE9\x00\x2D\x4E", 8);
    CMemFile file(bytesOf(bytes));
    std::string text;
    CArchive(file, CArchive::Mode::Loading) >> text;
    EXPECT_EQ(text, "\xC3\xA9\xE4\xB8\xAD");
}

TEST(MemoryFile, FillsGapsWithZerosAndReadsNoFurtherThanItsEnd)
{
    CMemFile file(4);
    EXPECT_EQ(file.Write("ab", 2), 2u);
    file.Seek(5);
    EXPECT_EQ(file.Write("c", 1), 1u);
    EXPECT_EQ(textOf(file), std::string("ab\0\0\0c", 6));
    file.Seek(std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(file.Write("ab", 2), 0u);
    char rest[8];
    EXPECT_EQ(file.Read(rest, 8), 0u);
    file.Seek(4);
    EXPECT_EQ(file.Read(rest, 8), 2u);
}

class Files : public testing::Test {
protected:
    void SetUp() override { fs::create_directories(folder); }
    void TearDown() override { fs::remove_all(folder); }
    std::string path(const char* name) const { return (folder / name).string(); }
    static std::string contents(const std::string& file)
    {
        std::ifstream stream(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
    std::size_t entries() const
    {
        return static_cast<std::size_t>(std::distance(fs::directory_iterator(folder), {}));
    }

    const fs::path folder = fs::path(testing::TempDir()) / ("files" + std::to_string(::getpid()));
};

TEST_F(Files, OpenRegularFilesOnly)
{
    ASSERT_EQ(::mkfifo(path("pipe").c_str(), 0600), 0);
    const std::string others[] = {path("none"), path("pipe"), folder.string(), "/dev/zero", ""};
    for (const std::string& other : others) {
        CFile file;
        EXPECT_FALSE(file.OpenForReading(other.c_str())) << other;
    }
    EXPECT_FALSE(CFile().Create("/dev/null"));
    EXPECT_FALSE(CFile().Create(nullptr));
}

TEST_F(Files, ReplacementAppearsWholeOrNotAtAll)
{
    const std::string target = path("chart");
    std::ofstream(target) << "old";
    fs::permissions(target, fs::perms::owner_read | fs::perms::owner_write);
    fs::create_symlink(target, path("link"));
    {
        FileReplacement abandoned(target.c_str());
        abandoned.file().Write("new", 3);
    }
    EXPECT_EQ(contents(target), "old");

    FileReplacement replacement(path("link").c_str());
    ASSERT_TRUE(replacement.IsOpen());
    replacement.file().Write("new", 3);
    EXPECT_EQ(contents(target), "old");
    EXPECT_TRUE(replacement.Commit());
    EXPECT_EQ(contents(target), "new");
    EXPECT_TRUE(fs::is_symlink(path("link")));
    EXPECT_EQ(fs::status(target).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_FALSE(replacement.Commit());
    EXPECT_EQ(entries(), 2u); // nothing beside the file and its link

    fs::remove(target);
    EXPECT_TRUE(FileReplacement(path("link").c_str()).Commit());
    EXPECT_TRUE(fs::is_symlink(path("link")));
    EXPECT_TRUE(fs::exists(target)) << "a link may come before its file";
}

TEST_F(Files, ReplacementOfAPrivateFileIsPrivateAllAlong)
{
    const std::string target = path("chart");
    std::ofstream(target) << "old";
    const auto privately = fs::perms::owner_read | fs::perms::owner_write;
    const auto shared = privately | fs::perms::group_read;
    fs::permissions(target, shared);

    FileReplacement replacement(target.c_str());
    replacement.file().Write("new", 3);
    EXPECT_EQ(fs::status(replacement.path()).permissions(), privately);
    EXPECT_TRUE(replacement.Commit());
    EXPECT_EQ(fs::status(target).permissions(), shared);
    EXPECT_EQ(contents(target), "new");
}

/// Root may do everything: for the time of a test this process is somebody else.
class Unprivileged {
public:
    Unprivileged() : m_before(::geteuid()) { EXPECT_TRUE(m_before != 0 || ::seteuid(65534) == 0); }
    ~Unprivileged() { EXPECT_EQ(::seteuid(m_before), 0); }
    Unprivileged(const Unprivileged&) = delete;
    Unprivileged& operator=(const Unprivileged&) = delete;

private:
    uid_t m_before;
};

} // namespace

/// The library's, too. Some file systems give what room there is before they refuse.
extern "C" __attribute__((visibility("default"))) int posix_fallocate(int file, off_t, off_t size)
{
    if (!isDiskFull)
        return EOPNOTSUPP;
    return ::ftruncate(file, size - 1) == 0 ? ENOSPC : errno;
}

namespace {

// A service may be allowed to write a file in a folder that belongs to others.
TEST_F(Files, WhereNoFileMayBeMadeTheOldOneIsWritten)
{
    const std::string folder = path("theirs"), target = folder + "/chart";
    fs::create_directory(folder);
    std::ofstream(target) << "an older and longer one";
    fs::permissions(target, fs::perms::all);
    fs::permissions(folder,
        fs::perms::all & ~(fs::perms::owner_write | fs::perms::group_write | fs::perms::others_write));
    for (fs::path above = fs::temp_directory_path(); above != above.root_path() && above != "/tmp";
         above = above.parent_path())
        fs::permissions(above, fs::perms::all);
    fs::permissions(path(""), fs::perms::all);
    {
        const Unprivileged somebody;
        FileReplacement replacement(target.c_str());
        ASSERT_TRUE(replacement.IsOpen());
        replacement.file().Write("new", 3);
        EXPECT_EQ(contents(target), "an older and longer one");
        EXPECT_TRUE(replacement.Commit());
        EXPECT_EQ(contents(target), "new");

        isDiskFull = true;
        FileReplacement refused(target.c_str());
        refused.file().Write("newer", 5);
        EXPECT_FALSE(refused.Commit());
        isDiskFull = false;
        EXPECT_EQ(contents(target), "new");
        EXPECT_FALSE(FileReplacement((folder + "/another").c_str()).IsOpen());
    }
    fs::permissions(folder, fs::perms::owner_all);
}

TEST_F(Files, ReplacementThatRunsOutOfSpaceKeepsTheOldFile)
{
    const std::string target = path("chart");
    std::ofstream(target) << "old";

    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before = {};
    ::getrlimit(RLIMIT_FSIZE, &before);
    const rlimit small{1000, before.rlim_max};
    ::setrlimit(RLIMIT_FSIZE, &small);
    FileReplacement replacement(target.c_str());
    const std::string big(5000, 'x');
    const std::size_t written = replacement.file().Write(big.data(), big.size());
    const bool committed = replacement.Commit();
    ::setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_EQ(written, 1000u);
    EXPECT_FALSE(committed);
    EXPECT_EQ(contents(target), "old");
    EXPECT_EQ(entries(), 1u);
}

} // namespace
