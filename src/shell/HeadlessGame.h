#pragma once

#include "engine/Host.h"
#include "engine/draw/Picture.h"
#include "engine/input/Input.h"
#include "shell/Options.h"

#include <string>
#include <string_view>
#include <vector>

namespace shell
{

/// The whole program without a display, played as a player would, on a time that only moves when told to. A
/// step that can't be done throws and says why.
class HeadlessGame
{
public:
    explicit HeadlessGame(const Options& options = {});
    ~HeadlessGame();

    void Run(double seconds);
    /// The middle of what has this name and is seen, the topmost first.
    void Tap(std::string_view name);
    /// In canvas units from the upper left corner, as in layouts.
    void Tap(engine::Vector2 place);
    void Drag(engine::Vector2 from, engine::Vector2 to);
    void Press(engine::Key key);
    void Rotate();

    /// What a player would see now, in the device's own size.
    engine::Picture Shot();

    bool HasLogged(std::string_view text) const;
    const std::vector<std::string>& Log() const { return m_log; }

private:
    struct Display;

    void Frame();
    engine::Vector2 PlaceOf(std::string_view name);
    engine::Vector2 ToPixels(engine::Vector2 place);

    engine::VirtualClock m_clock;
    std::vector<std::string> m_log;

public:
    engine::Host Running;

private:
    /// Made for the first picture.
    std::unique_ptr<Display> m_display;
};

} // namespace shell
