#pragma once

#include "platform/api.h"
#include "platform/classes.h"
#include "platform/handles.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace dvp {

/// A file, or memory that behaves like one. Failure is an answer, not an exception.
class DVPLATFORM_API CFile {
public:
    CFile() = default;
    CFile(const CFile&) = delete;
    CFile& operator=(const CFile&) = delete;
    virtual ~CFile();

    /// Regular files only; the path's bytes are used as given.
    bool OpenForReading(const char* path);
    bool Create(const char* path);

    virtual std::size_t Read(void* data, std::size_t size);
    virtual std::size_t Write(const void* data, std::size_t size);
    virtual std::uint64_t GetPosition() const;
    virtual bool Seek(std::uint64_t position);
    virtual std::uint64_t GetLength() const;
    /// False when something that was written did not reach the file.
    virtual bool Close();

private:
    friend class FileReplacement;
    bool open(const char* path, int flags, unsigned rights = 0666);

    int m_descriptor = -1;
    bool m_lost = false; // a write did not reach the file
};

/// Grows by `step` bytes at least, or reads bytes that it does not own.
class DVPLATFORM_API CMemFile : public CFile {
public:
    explicit CMemFile(std::size_t step = 1024);
    explicit CMemFile(std::span<const std::byte> readOnly);
    ~CMemFile() override;

    std::size_t Read(void* data, std::size_t size) override;
    std::size_t Write(const void* data, std::size_t size) override;
    std::uint64_t GetPosition() const override;
    bool Seek(std::uint64_t position) override;
    std::uint64_t GetLength() const override;
    bool Close() override;
    std::span<const std::byte> bytes() const;

private:
    std::vector<std::byte> m_own;
    std::span<const std::byte> m_readOnly;
    bool m_isReadOnly = false;
    std::size_t m_position = 0;
    std::size_t m_step = 1024;
};

/// Little-endian values to or from a file, without read-ahead. Reading past the end raises CArchiveException.
class DVPLATFORM_API CArchive {
public:
    enum class Mode { Storing, Loading };
    CArchive(CFile& file, Mode mode);
    ~CArchive() = default;
    CArchive(const CArchive&) = delete;
    CArchive& operator=(const CArchive&) = delete;

    bool IsStoring() const { return m_mode == Mode::Storing; }
    bool IsLoading() const { return m_mode == Mode::Loading; }

    CArchive& operator<<(std::uint8_t value);
    CArchive& operator<<(std::int8_t value);
    CArchive& operator<<(std::uint16_t value);
    CArchive& operator<<(std::int16_t value);
    CArchive& operator<<(std::uint32_t value);
    CArchive& operator<<(std::int32_t value);
    CArchive& operator<<(float value);
    CArchive& operator<<(double value);
    CArchive& operator<<(const std::string& text);
    CArchive& operator>>(std::uint8_t& value);
    CArchive& operator>>(std::int8_t& value);
    CArchive& operator>>(std::uint16_t& value);
    CArchive& operator>>(std::int16_t& value);
    CArchive& operator>>(std::uint32_t& value);
    CArchive& operator>>(std::int32_t& value);
    CArchive& operator>>(float& value);
    CArchive& operator>>(double& value);
    CArchive& operator>>(std::string& text);
    void Write(const void* data, std::size_t size);
    void Read(void* data, std::size_t size);

    /// The element count before an array: 16 bits, from 65535 on 0xFFFF and 32 bits.
    void WriteCount(std::size_t count);
    /// Refuses a count whose elements cannot all be in the bytes that are left.
    std::size_t ReadCount(std::size_t elementSize);

    /// Bytes between here and the end of the file beneath; check every count against it before taking memory.
    std::uint64_t BytesLeft() const;
    CFile& GetFile() { return m_file; }

    /// Version of the state that is being read; 0 until its reader sets it.
    std::uint32_t version = 0;

private:
    template <class T>
    CArchive& put(T value);
    template <class T>
    CArchive& get(T& value);
    struct TextLength {
        std::size_t characters, characterSize;
    };
    TextLength readLength();
    std::size_t checked(std::uint64_t count, std::size_t elementSize) const;

    CFile& m_file;
    Mode m_mode;
};

DVPLATFORM_API bool DeleteFile(const char* path);

/// Writes beside the target and replaces it only when Commit succeeds; otherwise leaves nothing behind. Where
/// this process may make no files in that folder, the complete file is copied into the old one instead.
class DVPLATFORM_API FileReplacement {
public:
    explicit FileReplacement(const char* target);
    ~FileReplacement();
    FileReplacement(const FileReplacement&) = delete;
    FileReplacement& operator=(const FileReplacement&) = delete;
    bool IsOpen() const { return m_open; }
    CFile& file() { return m_file; }
    /// The file that is being written, for writers that take a path.
    const std::string& path() const { return m_path; }
    bool Commit();

private:
    bool create(const std::string& folder);
    bool isComplete();
    bool copyIntoTarget() const;
    void discard();

    std::string m_target;
    std::string m_path;
    CFile m_file;
    bool m_isBeside = true;
    bool m_open = false;
};

} // namespace dvp

using namespace dvp;
