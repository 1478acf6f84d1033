// What the leak check must not count, in any program that runs as a test.

#ifdef __SANITIZE_ADDRESS__
// What a graphics driver keeps in its own variables would count as leaked once the driver is unloaded.
extern "C" int dlclose(void*) { return 0; }
// The font finder loses a few bytes each time it reads its own configuration.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
// The sanitizer guesses the extent of a loaded library's thread-local block from its address. For one address in 256 it guesses wrong, and
// the leak check at the end crashes. And freed memory is kept out of use only up to 32 MB: with the usual 256, the tests spend a quarter of
// their time on fresh pages.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0:quarantine_size_mb=32"; }
#endif
