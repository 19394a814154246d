#include <cstdlib>
#include <gmock/gmock.h>

// Run by hand or by CTest, the tests need no display and no settings.

#define FOR_SANITIZERS extern "C" __attribute__((visibility("default")))

/// A request for too much memory is refused, as it is outside the sanitizers.
FOR_SANITIZERS const char* __asan_default_options() // NOLINT(bugprone-reserved-identifier)
{
    return "allocator_may_return_null=1";
}

/// Libraries below Qt keep memory until the process ends.
FOR_SANITIZERS const char* __lsan_default_suppressions() // NOLINT(bugprone-reserved-identifier)
{
    return "leak:libfontconfig\nleak:libQt6\n";
}

int main(int count, char** arguments)
{
    ::setenv("QT_QPA_PLATFORM", "offscreen", 0);
    testing::InitGoogleMock(&count, arguments);
    return RUN_ALL_TESTS();
}
