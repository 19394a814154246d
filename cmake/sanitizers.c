/* How programs of this project behave under the sanitizers, which ask for these functions by name. */

#define FOR_SANITIZERS __attribute__((visibility("default")))

/* A request for too much memory is refused, as it is outside the sanitizers. */
FOR_SANITIZERS const char* __asan_default_options(void)
{
    return "allocator_may_return_null=1";
}

/* Libraries below Qt keep memory until the process ends. */
FOR_SANITIZERS const char* __lsan_default_suppressions(void)
{
    return "leak:libfontconfig\nleak:libQt6\nleak:libdbus\n";
}
