#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>
#include <string>

// Run by hand or by CTest, the tests need no display and no settings.

namespace {

/// Tests run side by side: each process has a place of its own for temporary files, and for what dialogs
/// remember of their users.
class TemporaryFolder {
public:
    TemporaryFolder() : m_path(std::filesystem::temp_directory_path() / "talvordl-XXXXXX")
    {
        if (::mkdtemp(m_path.data()) == nullptr)
            std::abort();
        for (const char* variable : {"TMPDIR", "TEST_TMPDIR", "XDG_CONFIG_HOME"})
            ::setenv(variable, m_path.c_str(), 1);
    }
    ~TemporaryFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(m_path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

private:
    std::string m_path;
};

} // namespace

int main(int count, char** arguments)
{
    ::setenv("QT_QPA_PLATFORM", "offscreen", 0);
    ::setenv("DVPLATFORM_ATTENDED", "1", 0);
    const TemporaryFolder folder;
    testing::InitGoogleMock(&count, arguments);
    return RUN_ALL_TESTS();
}
