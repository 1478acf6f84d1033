// What the leak check must not count, in any program that runs as a test.

#ifdef __SANITIZE_ADDRESS__
// Memory that only a graphics driver's variables point to would count as leaked once the driver is unloaded.
extern "C" int dlclose(void*) { return 0; }
// The font library leaks a few bytes each time it reads its configuration.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
// The sanitizer guesses the extent of a loaded library's thread-local block from its address. For one address in 256 it guesses wrong, and
// the leak check at the end crashes. The other options save the tests a third of their time: freed memory is kept out of use only up to 16 MB, not
// 256, since fresh pages are slow, and each allocation notes ten callers, not thirty.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:quarantine_size_mb=16:malloc_context_size=10:allocator_release_to_os_interval_ms=-1";
}
#endif
