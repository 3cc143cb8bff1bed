#include "shell/launch/GameProgressInterController.h"

#include "ads/AdsPlacements.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"
#include "shell/emotions/EmotionsWindowController.h"
#include "ui/SceneHelper.h"

namespace shell
{

using game::OwnerTypes;
using native_bridge::AdState;

namespace
{

constexpr int MinMoveNumberToShowInter = 3;

} // namespace

void GameProgressInterController::Run(const Services& services, game::Game& game, table::BoardView& board)
{
    m_services.emplace(services);
    m_game = &game;
    m_board = &board;
    for (const OwnerTypes thrower : {OwnerTypes::White, OwnerTypes::Black})
        m_subscriptions.Listen(board.Throw(thrower).BeforePlay, [this, thrower] { OnThrow(thrower); });
    m_subscriptions.Listen(game.Events().Finish.GameFinished, [this](const auto&) { EndGame(); });
    m_subscriptions.Listen(
        ui::SceneHelper::Current().BeforeLoadScene, [this](ui::ProjectScenes) { EndGame(); });
    StartDelay();
}

void GameProgressInterController::EndGame()
{
    m_delay.Stop();
    if (m_waitingThrow && m_services->Overlay.IsShowing()) m_services->Overlay.PlayHide();
    m_waitingThrow = nullptr;
    m_windowClosed.End();
    m_subscriptions.End();
}

void GameProgressInterController::StartDelay()
{
    m_isTimerElapsed = false;
    m_delay.Stop();
    m_delay = StartRoutine(WaitForDelay());
}

engine::Routine GameProgressInterController::WaitForDelay()
{
    co_await engine::Seconds(m_services->Params.GameInterDelay());
    m_isTimerElapsed = true;
}

bool GameProgressInterController::IsGoodMoment(OwnerTypes thrower) const
{
    const profile::UserProfileManager& profile = m_services->Profile;
    return m_isTimerElapsed && !m_board->NoPossibleTurns().IsShowing() &&
           profile.LevelSettings.MoveNumber >= MinMoveNumberToShowInter &&
           !m_game->Board().IsAllCheckersAtHome(OwnerTypes::White) &&
           !profile.TutorialSettings.IsFirstOnboardingRound &&
           !m_game->AutocompleteController.IsActivated() &&
           m_game->PlayersContainer.GetPlayer(thrower).PlayedBy() == game::PlayerTypes::Bot;
}

void GameProgressInterController::OnThrow(OwnerTypes thrower)
{
    if (!IsGoodMoment(thrower)) return;
    if (!m_services->Ads.IsInterstitialReady(ads::AdsPlacements::GameProgressInter))
    {
        m_services->Ads.ShowInterstitial(ads::AdsPlacements::GameProgressNotReadyInter);
        return StartDelay();
    }
    m_isTimerElapsed = false;
    m_waitingThrow = m_board->Throw(thrower);
    m_waitingThrow->SetIsLocked(true);
    Introduce();
}

void GameProgressInterController::Introduce()
{
    if (!m_services->Params.GsAnimationsEnabled())
    {
        m_services->Analytics.SendGMessage("ads_animation");
        m_escape = m_services->Windows.OnEscape();
        m_services->Windows.SetOnEscape([] {});
        return m_services->Overlay.PlayShow(
            [self = engine::ObjectRef(*this)]
            {
                if (self) self->ShowInter();
            });
    }
    m_windowClosed = m_services->Windows.WindowClosed().Subscribe(
        [this](ui::IWindowController& window)
        {
            if (!dynamic_cast<EmotionsWindowController*>(&window)) return;
            m_windowClosed.End();
            ShowInter();
        });
    m_services->Windows.Open<EmotionsWindowController>(true);
    m_services->Analytics.SendGMessage("ads_emotion");
}

void GameProgressInterController::ShowInter()
{
    if (!m_waitingThrow) return; // the game has ended meanwhile

    static_cast<native_bridge::AdsManager&>(m_services->Ads)
        .ShowInterstitial(ads::AdsPlacements::GameProgressInter,
            [self = engine::ObjectRef(*this)](AdState state)
            {
                if (self && (state == AdState::closed || state == AdState::noads)) self->UnlockInput();
            });
}

void GameProgressInterController::UnlockInput()
{
    if (!m_waitingThrow) return;

    if (m_services->Overlay.IsShowing()) m_services->Overlay.PlayHide();
    if (m_escape) m_services->Windows.SetOnEscape(std::exchange(m_escape, nullptr));
    StartDelay();
    const auto dices = std::exchange(m_waitingThrow, nullptr);
    OnInterClosed.Raise();
    dices->SetIsLocked(false);
}

} // namespace shell
