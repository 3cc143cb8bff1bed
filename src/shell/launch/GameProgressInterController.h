#pragma once

#include "ads/GameAdsManager.h"
#include "analytics/AnalyticsController.h"
#include "game/Game.h"
#include "table/board/BoardView.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

/// Once in a while shows an advertisement in the middle of a game: the computer's throw waits, a face
/// congratulates, the advertisement comes and goes, and the throw follows. It ends with the game.
class GameProgressInterController final : public engine::Component
{
public:
    struct Services
    {
        const profile::ExtendedParams& Params;
        const profile::UserProfileManager& Profile;
        ads::GameAdsManager& Ads;
        ads::InterstitialOverlay& Overlay;
        analytics::AnalyticsController& Analytics;
        ui::WindowsManager& Windows;
    };

    /// The game goes on.
    engine::Event<GameProgressInterController> OnInterClosed;

    void Run(const Services& services, game::Game& game, table::BoardView& board);
    /// While the game waits for the advertisement.
    bool IsActivated() const { return bool(m_waitingThrow); }

private:
    void StartDelay();
    engine::Routine WaitForDelay();
    void OnThrow(game::OwnerTypes thrower);
    bool IsGoodMoment(game::OwnerTypes thrower) const;
    void Introduce();
    void ShowInter();
    void UnlockInput();
    void EndGame();

    std::optional<Services> m_services;
    game::Game* m_game = nullptr;
    table::BoardView* m_board = nullptr;
    bool m_isTimerElapsed = false;
    engine::RoutineHandle m_delay;
    engine::ObjectRef<table::DiceSpriteAnimation> m_waitingThrow;
    /// What the back key does when the advertisement has gone.
    ui::Action m_escape;
    engine::Subscription m_windowClosed;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
