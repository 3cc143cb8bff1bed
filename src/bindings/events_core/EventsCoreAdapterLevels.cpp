#include "bindings/events_core/EventsCoreAdapterLevels.h"

#include "ads/AdsPlacements.h"
#include "bindings/events_core/EventsCoreGameData.h"
#include "core/di/ProjectContext.h"
#include "profile/SmallSettings.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

EventsCoreAdapterLevels::EventsCoreAdapterLevels(
    game::GameModeController& games, profile::UserProfileManager& profile)
    : m_games(games), m_profile(profile),
      m_actionSheet(
          "events_core_action_sheet", [this] { StartLevel(true); }, [this] { StartLevel(false); },
          [] { core::Need<ui::WindowsManager>().Back(); }),
      m_matchFinished(
          games.MatchFinished.Subscribe([this](int) { m_countChanged.Raise(CompletedLevelsCount()); }))
{
}

std::uint32_t EventsCoreAdapterLevels::CompletedLevelsCount() const
{
    return std::uint32_t(m_profile.AnalyticsSettings.MatchNumberComplete.Get());
}

void EventsCoreAdapterLevels::RequestLevelStart(const EventPlayRequest& request)
{
    m_request = request;
    if (request.Progress <= 0) return StartLevel(false);

    if (auto* windows = core::ProjectContext::GetInstance<ui::WindowsManager>())
        m_actionSheet.OpenWindow(request.PlayButton.Get(), *windows);
}

void EventsCoreAdapterLevels::StartLevel(bool isContinued)
{
    if (auto* windows = core::ProjectContext::GetInstance<ui::WindowsManager>())
        windows->SetOnEscape([] {}); // the game loads
    auto data = std::make_shared<EventsCoreGameData>(*m_events, m_profile, m_request);
    if (!isContinued)
    {
        data->SetSaveKey(m_profile);
        m_profile.ResetRoundProgress();
    }
    m_games.StartGame(std::move(data), {},
        isContinued ? ads::AdsPlacements::GameContinueInter : ads::AdsPlacements::GameStartInter);
}

} // namespace bindings
