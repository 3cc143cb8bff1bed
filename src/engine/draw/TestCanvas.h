#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/Shapes.h"

#include <doctest/doctest.h>

#include <string>

namespace engine
{

/// Draws small pictures for tests, one pixel a unit, with the origin in the lower left corner.
class TestCanvas
{
public:
    TestCanvas(int width, int height) : Device(m_window, {float(width), float(height)}) {}

    /// Draws the list onto a clear picture, and forgets it.
    Picture Draw(const Colour& background = {0, 0, 0, 0})
    {
        Device.Clear(background);
        Device.Draw(List, {});
        List.Clear();
        return Device.Read();
    }

    /// As a phone may do with a program that isn't seen.
    void LoseContext() { m_window.MakeContextAnew(); }

    /// How much each pixel is covered, in rows from the top: '.' not at all, 1 to 9, '#' fully. What is near
    /// enough to what is expected reads the same.
    static std::string Cover(const Picture& picture, std::string_view expected)
    {
        constexpr std::string_view Signs = ".123456789#";
        std::string cover;
        for (int y = 0; y < picture.Height; ++y)
        {
            for (int x = 0; x < picture.Width; ++x)
            {
                const float share = picture.At(x, y)[3] / 25.5f;
                const std::size_t wanted =
                    cover.size() < expected.size() ? Signs.find(expected[cover.size()]) : 0;
                const bool isNear = std::abs(share - float(wanted)) < 0.75f;
                cover += Signs[isNear ? wanted : std::size_t(share + 0.5f)];
            }
            cover += '\n';
        }
        return cover;
    }

private:
    Window m_window{"Test", {8, 8}, Window::Visibility::Never};

public:
    Renderer Device;
    DrawList List;
};

} // namespace engine
