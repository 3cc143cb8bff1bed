#pragma once

#include "engine/Host.h"
#include "engine/draw/Picture.h"
#include "engine/input/Input.h"
#include "platform/Surroundings.h"
#include "platform/phone/ScriptedPhone.h"
#include "run/DataFolder.h"
#include "shell/Options.h"

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace run
{

/// The whole program without a display, played as a player would, on a time that only moves when told to. A
/// step that can't be done throws and says why.
class HeadlessGame
{
public:
    /// `preparePhone` is called before each beginning of the program.
    explicit HeadlessGame(
        const shell::Options& options = {}, std::function<void(platform::ScriptedPhone&)> preparePhone = {});
    virtual ~HeadlessGame();

    /// Another one when the program has begun anew.
    engine::Host& Running() { return *m_host; }
    /// Ends it, and begins anew in another scene, with an empty log.
    void BeginIn(std::string scene);

    /// Before the first `Run`: the player has learned the game.
    void SkipLessons();
    void Run(double seconds);
    /// The middle of what has this name and is seen, the topmost first. What has left the screen is dragged
    /// into it before, where it lies in something that can be scrolled.
    void Tap(std::string_view name);
    /// In canvas units from the upper left corner, as in layouts.
    void Tap(engine::Vector2 place);
    void Drag(engine::Vector2 from, engine::Vector2 to);
    void Press(engine::Key key);
    /// On a keyboard, into what is selected.
    void Type(std::string text);
    /// The device: a tablet's picture follows, a phone's doesn't.
    void Rotate();
    /// A desktop's window takes any size, in pixels.
    void ResizeWindow(engine::Vector2 size);
    /// Makes it as wide as it was high, and the other way round.
    void TurnWindow();
    /// The player leaves the program for another one, and comes back after so many seconds.
    void LeaveFor(double seconds);
    /// Brings the player in by a link, or back.
    void OpenLink(std::string link);
    /// Sets the device's clock, in local time. Before the first `Run` it says when the run begins, for the
    /// services, too.
    void SetClock(engine::DateTime local);
    /// The maker changes a value of the remote configuration: JSON, or else a text.
    void SetConfig(const std::string& key, std::string value);

    /// A message of the phone's modules. Before the first `Run` it takes the place of what the phone itself
    /// would say under this name, and without data that never comes.
    void Native(const std::string& message, std::optional<std::string> data = {});

    /// What a player would see now, in the device's own size.
    engine::Picture Shot();
    /// The id of the window on top; empty where there is none.
    std::string TopWindow();
    /// Something of this name is seen, and not switched off.
    bool IsReady(std::string_view name);
    /// What is written on what has this name.
    std::string TextOf(std::string_view name);

    /// What the program has logged so far, and all calls and messages of the phone's modules.
    std::vector<std::string> Log() const;
    bool HasLogged(std::string_view text) const;
    /// Those that the program has logged since the last call.
    std::vector<std::string> TakeErrors();

protected:
    /// How a player's finger reaches the program, in pixels of the screen.
    virtual void SetFingerDown(engine::Vector2 pixels);
    virtual void MoveFinger(engine::Vector2 pixels);
    virtual void LiftFinger(engine::Vector2 pixels);

private:
    struct Display;

    void Start();
    void Note(std::string_view line);
    void Frame();
    /// The topmost that fulfils the condition.
    const engine::Object* FindDrawn(std::string_view name, bool (*isWanted)(const engine::Object& object));
    const engine::Object* FindSeen(std::string_view name);
    bool DragIntoView(std::string_view name);
    engine::Vector2 PlaceOf(std::string_view name);
    void TapPixels(engine::Vector2 pixels);
    void DragPixels(engine::Vector2 from, engine::Vector2 to);
    engine::Vector2 ToPixels(engine::Vector2 place);

    std::optional<TemporaryFolder> m_folder; // before the host, whose end still writes
    shell::Options m_options;
    std::function<void(platform::ScriptedPhone&)> m_preparePhone;
    /// The device lives east of UTC, or nobody notices when local and universal time are mixed up.
    engine::VirtualClock m_clock{engine::VirtualClock::DefaultStart, 2 * 3600};
    platform::Surroundings m_surroundings; ///< of the next host
    mutable std::mutex m_logMutex;
    std::vector<std::string> m_log;
    std::vector<std::string> m_errors;

    std::unique_ptr<engine::Host> m_host;
    platform::ScriptedPhone* m_phone = nullptr;
    bool m_hasRun = false;
    /// Made for the first picture.
    std::unique_ptr<Display> m_display;
};

} // namespace run
