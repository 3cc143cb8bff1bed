/*
 * Plays the settings window inside a running menu: the cases start a MenuRun, tap controls by
 * name, and then read the profile, the log, the top window or the picture. Messages of the native
 * side and new window sizes are fed in from outside. A short Run follows such a change, so that
 * the game has frames in which to react before the next check.
 */
#include "engine/Screen.h"
#include "platform/phone/Modules.h"
#include "profile/GameSettings.h"
#include "run/MenuRun.h"
#include "sound/PlaybackController.h"

namespace shell
{

TEST_CASE("SettingsWindow: a switch acts at once, and stays as it was left")
{
    run::MenuRun game;
    auto& settings = game.Profile().GameSettings;
    // Copied as plain values, because the taps below change the settings themselves.
    const std::array before{bool(settings.IsSoundsEnabled), bool(settings.IsVibrationsEnabled),
        bool(settings.IsAutoLockActivated)};
    game.TapAll({"SettingsButton"});
    // Opening sets the toggles from the profile, and that must not be reported as a choice of the
    // player.
    CHECK_FALSE(game.HasLogged("g_settings_action"));

    game.TapAll({"SoundToggle", "VibrationToggle", "AutoLockToggle"});
    CHECK(settings.IsSoundsEnabled != before[0]);
    CHECK(settings.IsVibrationsEnabled != before[1]);
    CHECK(settings.IsAutoLockActivated != before[2]);
    // Rests on sounds being on in a new profile: the first tap turns them off and mutes, the tap
    // after reopening turns them on again.
    CHECK(sound::PlaybackController::SoundMute());
    CHECK(game.HasLogged("sound_effects_off"));

    // Closing and reopening makes the toggle start from the stored setting. If it started from
    // anything else, this tap could switch the wrong way.
    game.TapAll({"DoneButton", "SettingsButton", "SoundToggle"});
    CHECK(settings.IsSoundsEnabled);
    CHECK_FALSE(sound::PlaybackController::SoundMute());
    CHECK(game.HasLogged("sound_effects_on"));
}

TEST_CASE("SettingsWindow: the lines between rows are seen in a window of any size")
{
    run::MenuRun game;
    auto& screen = game.Running().State<engine::Screen>();
    const engine::Vector2 whole = screen.Size();
    game.TapAll({"SettingsButton"});
    // At the smaller scales a thin line covers less than a pixel and could fall between two rows
    // of the picture.
    for (const float scale : {1.f, 0.675f, 0.46f, 0.39f, 0.36f})
    {
        CAPTURE(scale);
        screen.Resize(whole * scale);
        game.Run(0.1);
        const engine::Picture picture = game.Shot();
        const engine::Placement& line =
            game.Running().Scenes().Find()->FindChild("SoundRow/Separator")->Place();
        const engine::Vector2 middle = screen.ToPixels(line.ToWorld() * line.OwnRect().Centre());
        // The picture counts its rows the opposite way to the screen's Y: in a picture 100 rows
        // high, a middle at 30 is row 69.
        const int x = int(middle.X), y = picture.Height - 1 - int(middle.Y);
        int seen = 0;
        // Looks at seven rows around the expected middle. A row counts as line if its third colour
        // component is more than 5 below that of the row 6 away, which lies outside the seven and
        // serves as background: against 250, a value of 244 counts and 245 doesn't.
        for (int row = y - 3; row <= y + 3; ++row)
            seen += picture.At(x, row)[2] < picture.At(x, y - 6)[2] - 5;
        // None would mean a lost line, more than two a line that has grown too thick.
        CHECK(seen >= 1);
        CHECK(seen <= 2);
    }
}

TEST_CASE("SettingsWindow: messages of the support desk stay within reach")
{
    run::MenuRun game;
    game.TapAll({"SettingsButton"});
    // No message has come yet, so the row is hidden and the tap finds no button to press.
    CHECK_THROWS(game.Tap("MessagesButton"));
    game.Native("VTicketsCountUpdated", "2");
    game.Run(0.1);
    CHECK(game.TextOf("MessagesBadge") == "2");
    // With settings closed the badge is looked up in the menu, which has to show the same count.
    game.TapAll({"DoneButton"});
    CHECK(game.TextOf("MessagesBadge") == "2");
    game.Native("VTicketsCountUpdated", "0");
    game.Run(0.1);
    CHECK_THROWS(game.TextOf("MessagesBadge"));
    // The count is back at 0, yet the row is still there, because the earlier 2 has been
    // remembered in the profile.
    game.TapAll({"SettingsButton", "MessagesButton"});
    CHECK(game.HasLogged("ShowUserTickets"));
}

TEST_CASE("SettingsWindow: what the player can decide about privacy")
{
    struct Case
    {
        std::string_view Name;
        int Region;
        bool HasPreferences;
        std::string_view Text;
    };
    // Region 2 gets the Californian wording and 0 the general one. In the last case preferences
    // aren't available, so the row must be missing.
    for (const Case& c : {Case{"at home", 0, true, "Privacy preferences"},
             Case{"in California", 2, true, "Do not sell my data"}, Case{"nothing to decide", 1, false, ""}})
    {
        CAPTURE(c.Name);
        run::MenuRun game;
        // The answers must be in place before settings opens, as the window asks for region and
        // availability when it is shown.
        const auto consent = platform::JavaBridge::FindClass("com.vellmont.consent2.engine.ConsentPlugin");
        dynamic_cast<platform::PhoneClass&>(*consent).Add({{"GetApplies", platform::Always(c.Region)},
            {"IsPrivacyPreferencesAvailable", platform::Always(c.HasPreferences)}});
        game.TapAll({"SettingsButton"});
        if (c.HasPreferences)
            CHECK(game.TextOf("PrivacyPreferencesButton") == c.Text);
        else
            CHECK_THROWS(game.Tap("PrivacyPreferencesButton"));
        // The row about privacy rights doesn't depend on the region, so it is tapped in each case.
        game.TapAll({"PrivacyRightsButton"});
        CHECK(game.HasLogged("privacy_right"));
    }
}

TEST_CASE("SettingsWindow: leads to the maker's pages and back")
{
    run::MenuRun game;
    game.TapAll({"SettingsButton", "AboutButton", "TermsButton"});
    CHECK(game.TopWindow() == "about");
    CHECK(game.TextOf("Version") == "Version 1.0.0");
    CHECK(game.HasLogged("Open link https://"));
    // Back leads from the about page to settings, one step, while Done on that page leaves both
    // and ends in the menu.
    game.Press(engine::Key::Back);
    game.Run(0.5);
    CHECK(game.TopWindow() == "settings");
    game.TapAll({"AboutButton", "DoneButton"});
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("SettingsWindow: a wide window shows the last row too")
{
    run::MenuRun game;
    game.TapAll({"SettingsButton"});
    // Turned while the window is open, so the rows have to follow the new shape and still take a
    // tap.
    game.TurnWindow();
    game.Run(0.1);
    game.TapAll({"PrivacyRightsButton"});
    CHECK(game.HasLogged("privacy_right"));
    game.TapAll({"AboutButton", "LicencesButton"});
    CHECK(game.HasLogged("/licences"));
}

TEST_CASE("SettingsWindow: the way back stays in sight when the game's window changes its size")
{
    for (const engine::Vector2 size : {engine::Vector2{500, 1334}, {750, 900}, {1000, 1800}, {1400, 900}})
    {
        CAPTURE(size.X);
        run::MenuRun game;
        auto& screen = game.Running().State<engine::Screen>();
        const engine::Vector2 before = screen.Size();
        game.TapAll({"SettingsButton"});
        screen.Resize(size);
        game.Run(0.1);
        game.TapAll({"AboutButton"});
        // The size returns while the about page lies on top, so both windows go through a change
        // before Done is tapped.
        screen.Resize(before);
        game.Run(0.1);
        game.TapAll({"DoneButton"});
        CHECK(game.TopWindow() == "main_screen");
    }
}

TEST_CASE("SettingsWindow: leaves a game as it is")
{
    run::MenuRun game;
    game.TapAll({"NewGameButton", "NewGameButton", "SettingsButton"});
    CHECK(game.TopWindow() == "settings");
    // Back has to uncover the game from which settings was opened, not the main menu.
    game.Press(engine::Key::Back);
    game.Run(0.5);
    CHECK(game.TopWindow() == "game_screen");
}

} // namespace shell
