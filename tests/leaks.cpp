// Keeps the address sanitizer from false reports, and makes it faster.

#ifdef __SANITIZE_ADDRESS__
// Keeps libraries loaded, because the memory of an unloaded graphics driver would count as leaked.
extern "C" int dlclose(void*) { return 0; }
// The font library leaks a few bytes each time it reads its configuration.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
// Without intercept_tls_get_addr=0 the leak check sometimes crashes at the end. The other options make the tests faster.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:quarantine_size_mb=16:malloc_context_size=10:allocator_release_to_os_interval_ms=-1";
}
#endif
