/*
 * Runs the settings window between the view, the player's profile and the native services. OnShow
 * fills the rows from the current state, OnSubscribe attaches the listeners, and OnUnsubscribe
 * drops them. ForEachOption is the one table of toggles and their settings, used both to fill and
 * to listen. Privacy and messages can change while the window is open, so they are shown again
 * when the game regains focus, and messages also when a new count is announced.
 */
#include "shell/menu/SettingsWindowController.h"

#include "platform/Haptics.h"
#include "profile/GameSettings.h"
#include "shell/menu/AboutWindowController.h"
#include "sound/PlaybackController.h"
#include "ui/kit/SheetTransitions.h"

namespace shell
{

using sound::PlaybackController;

void SettingsWindowController::OpenIn(ui::IWindowsManager& windows)
{
    core::Need<analytics::AnalyticsController>().SendGSettingsDisplay();
    windows.Open<SettingsWindowController>(SheetComes(windows), windows.IsTablet());
}

// A new option needs a line here, and then gets its initial state, its storing and its statistics
// from the two callers. The settings are passed by reference, so a callback can write to the
// profile.
void SettingsWindowController::ForEachOption(auto call)
{
    auto& settings = m_services.Profile.GameSettings;
    const SettingsWindowView& view = GetViewAs();
    call(view.Toggle("SoundToggle"), settings.IsSoundsEnabled, "sound_effects");
    call(view.Toggle("VibrationToggle"), settings.IsVibrationsEnabled, "vibration");
    call(view.Toggle("AutoLockToggle"), settings.IsAutoLockActivated, "autolock");
}

void SettingsWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    // The rows are filled before the base class shows the window, so the animation starts with the
    // right content.
    ShowMessages(m_services.UnreadMessages());
    ForEachOption([](ui::VellToggle& toggle, const auto& setting, const char*) { toggle.Init(setting); });
    // Hides the row on a device without haptics; the stored setting is left as it is.
    GetViewAs().SetActiveHapticToggle(platform::HasHaptics());
    ShowPrivacy();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void SettingsWindowController::OnSubscribe()
{
    // The handler holds this controller and is kept by the manager, so OnUnsubscribe has to take
    // it back.
    Manager().SetOnEscape([this] { Close(); });
    ListenToOptions();
    ListenToLinks();
    m_subscriptions.Listen(
        m_services.Zendesk.UpdateMessagesCount(), [this](int count) { ShowMessages(count); });
    m_subscriptions.Listen(m_services.App.EngineFocusChanged(),
        [this](bool hasFocus)
        {
            if (!hasFocus) return; // the player may come back from a screen of the phone
            ShowPrivacy();
            ShowMessages(m_services.UnreadMessages());
        });
}

void SettingsWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
}

void SettingsWindowController::ListenToOptions()
{
    ForEachOption(
        [this](ui::VellToggle& toggle, auto& setting, const char* name)
        {
            // The setting is captured by reference and belongs to the profile, so it outlives the
            // loop. The name is copied and gets its ending on each switch: "vibration" turned off
            // is reported as "vibration_off".
            m_subscriptions.Listen(toggle.Switched,
                [this, &setting, action = std::string(name)](bool isOn)
                {
                    m_services.Analytics.SendGSettingsAction(action + (isOn ? "_on" : "_off"));
                    setting = isOn;
                });
        });
    // A second listener on the same toggle, as sound also has to change at once. Muting and
    // unmuting must name the same reason, "settings", or the mute would stay.
    m_subscriptions.Listen(GetViewAs().Toggle("SoundToggle").Switched,
        [](bool isOn)
        {
            if (isOn)
                PlaybackController::RemoveSoundMuteReason("settings");
            else
                PlaybackController::AddSoundMuteReason("settings");
        });
}

void SettingsWindowController::ListenToLinks()
{
    // An empty action means that nothing is reported here: OpenAbout, for one, sends its own
    // "about_game". The action is kept as a view without a copy, so callers must pass text that
    // outlives the subscription, such as a literal.
    const auto listen = [this](engine::Button& button, std::string_view action, auto open)
    {
        m_subscriptions.Listen(button.Clicked,
            [this, action, open]
            {
                if (!action.empty()) m_services.Analytics.SendGSettingsAction(action);
                open();
            });
    };
    SettingsWindowView& view = GetViewAs();
    listen(view.HowToPlayButton(), "how_to_play",
        [this] { m_services.GameMode.StartGame(std::make_shared<game::TutorialGameData>()); });
    listen(view.HelpButton(), "help", [this] { m_services.Zendesk.ShowHelpCenter(); });
    listen(view.MessagesButton(), {}, [this] { m_services.Zendesk.ShowUserTickets(); });
    listen(view.AboutButton(), {}, [this] { OpenAbout(); });
    listen(view.PrivacyPreferencesButton(), "privacy_preferences",
        [this] { m_services.App.ShowPrivacyPreferences(); });
    listen(view.PrivacyRightsButton(), "privacy_right", [this] { m_services.App.ShowPrivacyRights(); });
    listen(view.DoneButton(), {}, [this] { Close(); });
}

void SettingsWindowController::OpenAbout()
{
    m_services.App.AppSettingsAboutPressed();
    m_services.Analytics.SendGSettingsAction("about_game");
    Manager().Open<AboutWindowController>(PageComes(Manager()));
}

void SettingsWindowController::Close()
{
    Manager().Back(SheetGoes(Manager()));
}

void SettingsWindowController::ShowPrivacy()
{
    // The wording depends on the region and the row's visibility on availability, two separate
    // answers of the app.
    const bool isInCalifornia = m_services.App.GetRegion() == native_bridge::VellRegion::US_CA;
    GetViewAs().SetPrivacyPreferences(m_services.App.IsPrivacyPreferencesAvailable(),
        isInCalifornia ? "common_do_not_sell" : "common_privacy_preferences");
}

void SettingsWindowController::ShowMessages(int count)
{
    // Asking whether the row is needed also updates the profile, so a count that arrives while the
    // window is open is remembered too.
    GetViewAs().SetZendeskUnreadMessageCount(IsNeedShowMyTicketButton(count), count);
}

/// From the first answer on the player can always come back to the tickets.
bool SettingsWindowController::IsNeedShowMyTicketButton(int messages)
{
    auto& hadTicket = m_services.Profile.GameSettings.IsHadZendeskTicket;
    // The flag is raised here and not lowered: for a new player the counts 0, 2, 0 give false,
    // true, true.
    if (messages > 0) hadTicket = true;
    return hadTicket;
}

} // namespace shell
