#pragma once

#include "engine/Math.h"

#include <string>

struct SDL_Window;

namespace engine
{

/// A window with OpenGL ES 3. Without a display it is nowhere to be seen, but can be drawn for all the same.
class Window
{
public:
    enum class Visibility
    {
        WherePossible,
        Never,
    };

    Window(const std::string& title, Vector2 size, Visibility visibility);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// In pixels.
    Vector2 Size() const;
    SDL_Window* Handle() const { return m_window; }

    /// What OpenGL is told from now on is meant for this window.
    void Activate() const;
    /// When the device has lost all that it held: phones may take it from a program that isn't seen.
    void MakeContextAnew();
    /// Another one for each context.
    int ContextNumber() const { return m_contextNumber; }
    /// Shows what was drawn into it.
    void Swap() const;

private:
    bool m_isVisible;
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
    int m_contextNumber = 0;
};

} // namespace engine
