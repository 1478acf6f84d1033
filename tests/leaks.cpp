// What the leak check must not count, in any program that runs as a test.

#ifdef __SANITIZE_ADDRESS__
// What a graphics driver keeps in its own variables would count as leaked once the driver is unloaded.
extern "C" int dlclose(void*) { return 0; }
// The font finder loses a few bytes each time it reads its own configuration.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
#endif
