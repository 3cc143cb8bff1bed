// Only in builds with sanitizers. A leak's origin is known only while its library is loaded, and the graphics
// drivers unload theirs.
extern "C" int dlclose(void*)
{
    return 0;
}

/// Asked by the thread sanitizer, which can't see how libraries keep their own threads apart.
extern "C" const char* __tsan_default_options();
extern "C" const char* __tsan_default_options()
{
    return "ignore_noninstrumented_modules=1";
}
