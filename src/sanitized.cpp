// Only in builds with sanitizers. A leak's origin is known only while its library is loaded, and the graphics
// drivers unload theirs.
extern "C" int dlclose(void*)
{
    return 0;
}
