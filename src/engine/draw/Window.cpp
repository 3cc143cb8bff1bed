#include "engine/draw/Window.h"

#include <SDL.h>
#include <fmt/format.h>

#include <dlfcn.h>
#include <link.h>

#include <cstdlib>
#include <stdexcept>
#include <vector>

namespace engine
{

namespace
{

bool HasDisplay()
{
#ifdef __ANDROID__
    return true;
#else
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
#endif
}

[[noreturn]] void ThrowSdlError(std::string_view what)
{
    throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

/// Drivers keep some memory of their own to the end. Once they were unloaded, leak checkers would call it
/// lost.
void KeepDriversLoaded()
{
    std::vector<std::string> libraries;
    dl_iterate_phdr(
        [](dl_phdr_info* library, std::size_t, void* names)
        {
            static_cast<std::vector<std::string>*>(names)->emplace_back(library->dlpi_name);
            return 0;
        },
        &libraries);
    for (const std::string& library : libraries)
        dlopen(library.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
}

/// Smaller, in the same shape, where the desktop has no room for it and its title.
Vector2 FitDesktop(Vector2 size)
{
    constexpr float TitleHeight = 32; // and as much below, since the window stands in the middle
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
    return size * std::min({1.f, float(desktop.w) / size.X, (float(desktop.h) - 2 * TitleHeight) / size.Y});
}

} // namespace

Window::Window(const std::string& title, Vector2 size, Visibility visibility)
    : m_isVisible(visibility == Visibility::WherePossible && HasDisplay())
{
    // SDL's other driver without a display has no OpenGL and doesn't say so.
    if (!m_isVisible) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Here nobody takes the event that SDL makes of Ctrl+C, and the program would go on.
    if (visibility == Visibility::Never) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) ThrowSdlError("No screen to draw on");

    if (m_isVisible) size = FitDesktop(size);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.X),
        int(size.Y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!m_window) ThrowSdlError("No window");
    MakeContextAnew();
    KeepDriversLoaded();
}

void Window::MakeContextAnew()
{
    if (m_context) SDL_GL_DeleteContext(m_context);
    m_context = SDL_GL_CreateContext(m_window);
    if (!m_context) ThrowSdlError("No OpenGL ES 3");
    SDL_GL_SetSwapInterval(m_isVisible ? 1 : 0);
    ++m_contextNumber;
}

Window::~Window()
{
    SDL_GL_DeleteContext(m_context);
    SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vector2 Window::Size() const
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window, &width, &height);
    return {float(width), float(height)};
}

void Window::Activate() const
{
    SDL_GL_MakeCurrent(m_window, m_context);
}

void Window::Swap() const
{
    SDL_GL_SwapWindow(m_window);
}

} // namespace engine
