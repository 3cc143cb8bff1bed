#include "bindings/events_core/EventsCoreGameData.h"

#include "bindings/LevelWinWindowController.h"
#include "core/di/ProjectContext.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "profile/RoundSettings.h"
#include "profile/UserProfileManager.h"
#include "ui/SceneHelper.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using modules::events_core::EventPlayRequest, modules::events_core::EventsCoreAnalytics;

namespace
{

/// Levels are boards by their numbers.
int LevelIdOf(const EventPlayRequest& request)
{
    if (const auto id = persistence::ParseValue<int>(request.LevelId)) return *id;

    EventsCoreAnalytics::GameHandledException(
        "game", {}, "request", EventsCoreAnalytics::Reason::parse_error, std::to_string(request.LevelNum));
    return 1;
}

} // namespace

EventsCoreGameData::EventsCoreGameData(modules::events_core::SubControllerPublicApi& events,
    profile::UserProfileManager& profile, EventPlayRequest request)
    : DefaultGameData(LevelIdOf(request)), m_events(events), m_profile(profile), m_request(std::move(request))
{
}

void EventsCoreGameData::SetSaveKey(profile::UserProfileManager& profile) const
{
    profile.SetEventsCoreSaveKey(m_request.EventId, LevelId);
}

/// Another try follows a lost level.
std::optional<std::string_view> EventsCoreGameData::AnalyticsPlacement() const
{
    const bool isAnotherTry = ui::SceneHelper::Current().PrevScene() == ui::ProjectScenes::Game;
    return isAnotherTry ? "lose_screen_events_core" : "events_core_screen";
}

void EventsCoreGameData::StartLevel()
{
    m_profile.RoundSettings.TargetPoints = 1;
    m_events.Levels.EventLevelStarted(m_request);
}

void EventsCoreGameData::UpdateLevelProgress()
{
    if (LevelProgress < 1) m_events.Levels.EventsLevelProgressChanged(m_request, LevelProgress);
}

std::uint32_t EventsCoreGameData::Seconds() const
{
    return std::uint32_t(m_profile.RoundSettings.Time1S.Get());
}

void EventsCoreGameData::WinLevel()
{
    m_events.Levels.EventLevelCompleted(m_request, Seconds());
}

void EventsCoreGameData::LoseLevel()
{
    m_events.Levels.EventLevelLose(m_request, Seconds());
    m_events.Levels.EventsLevelProgressChanged(m_request, 0);
}

bool EventsCoreGameData::OpenWinWindow(const game::WinWindowSettings& result)
{
    auto* windows = core::ProjectContext::GetInstance<ui::WindowsManager>();
    if (!windows) return false;

    LevelWinSettings settings{result, "events_core", {}};
    if (const auto colours = m_events.Ui.GetWinScreenData(m_request))
        settings.EventColours = {colours->GradientTop, colours->GradientCenter, colours->GradientBottom};
    windows->CloseAll();
    windows->OpenWith<LevelWinWindowController>(settings);
    return true;
}

bool EventsCoreGameData::ReturnToModule(ui::IWindowsManager&)
{
    return m_events.Ui.OpenEventScreen(m_request, "main_screen");
}

} // namespace bindings
