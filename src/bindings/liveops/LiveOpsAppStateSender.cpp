#include "bindings/liveops/LiveOpsAppStateSender.h"

#include "ads/AdsPlacements.h"
#include "bindings/liveops/LiveOpsGameData.h"
#include "profile/GameException.h"
#include "profile/SmallSettings.h"

namespace bindings
{

LiveOpsAppStateSender::LiveOpsAppStateSender(ui::IWindowsManager& windows,
    native_bridge::IVellAppController& app, game::GameModeController& games,
    profile::UserProfileManager& profile)
    : m_windows(windows), m_app(app), m_games(games), m_profile(profile),
      m_actionSheet(
          "live_ops_action_sheet", [this] { StartGame(true); }, [this] { StartGame(false); },
          [&windows] { windows.Back(); }),
      m_subscriptions{profile.AnalyticsSettings.OnGameNumberCompleteValueChanged.Subscribe(
                          [this]
                          {
                              if (m_games.GameData().Mode() != game::GameModeType::LiveOps)
                                  m_notLiveOpsLevelComplete.Raise();
                          }),
          app.SessionStateChanged().Subscribe(
              [this](native_bridge::VellSessionState state)
              {
                  if (state == native_bridge::VellSessionState::started) m_sessionStarted.Raise();
              })}
{
}

engine::DateTime LiveOpsAppStateSender::InstallDate() const
{
    return engine::Host::Current().WorldClock().ToLocal(m_app.InstallDate());
}

void LiveOpsAppStateSender::RequestLevelStart(const modules::liveops::PlayRequestData& request)
{
    m_request = request;
    if (request.LevelProgress > 0)
        m_actionSheet.OpenWindow(request.PlayButton.Get(), m_windows);
    else
        StartGame(false);
}

void LiveOpsAppStateSender::StartGame(bool isContinued)
{
    constexpr int UsualLevel = 1;
    const auto levelId = persistence::ParseValue<int>(m_request.LevelId);
    if (!levelId)
        profile::SendGameException({profile::GameExceptionModuleType::game, "PlayRequestData",
            profile::GameExceptionReasonType::parse_error, std::to_string(m_request.LevelNum)});

    m_windows.SetOnEscape([] {}); // the game loads: no way back
    const auto level = std::make_shared<LiveOpsGameData>(
        *modules::liveops::LiveOpsController::Instance(), m_profile, levelId.value_or(UsualLevel));
    level->SetSaveKey(m_profile);
    if (!isContinued) m_profile.ResetRoundProgress();
    m_games.StartGame(
        level, [this] { m_windows.CloseAll(); },
        isContinued ? ads::AdsPlacements::GameContinueInter : ads::AdsPlacements::GameStartInter);
}

} // namespace bindings
