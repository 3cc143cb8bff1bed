#pragma once

#include "game/Game.h"
#include "game/TableWithoutPictures.h"
#include "profile/LevelSettings.h"
#include "profile/ProfileRun.h"

namespace game
{

/// For tests: plays game after game on a table that nobody sees, with the same steps between them as the game
/// on screen.
class HeadlessMatch
{
    class Scene final : public engine::Component
    {
    };
    struct WindowsOfTest final : IGameWindows
    {
        /// Seconds aren't counted: their writes would take most of a test's time.
        bool IsGameOnTop() const override { return false; }
        void OpenDoubleScore(
            const DoubleScoreWindowSettings& settings, std::function<void(bool)> onAnswered) override
        {
            // The window stops the time while a computer plays for the user.
            if (settings.OfferPlayerTypes == PlayerTypes::Bot) REQUIRE_FALSE(Board->IsAnyCheckerMoving());
            engine::Host::Current().Queue().Post(
                [this, onAnswered = std::move(onAnswered)] { onAnswered(IsDoubleAccepted); });
        }
        bool IsDoubleAccepted = true;
        const IBoardView* Board = nullptr;
    };

public:
    explicit HeadlessMatch(profile::ProfileRun& run, GameplayType type = GameplayType::BvB) : m_run(run)
    {
        m_data.GameplayType = type;
    }

    /// Begins the next game, or goes on with the stored one.
    void StartGame()
    {
        m_game.reset();
        m_table = std::make_unique<TableWithoutPictures>();
        Windows.Board = &m_table->Board;
        auto& profile = m_run.Profile;
        if (!profile.RoundSettings.HasProgress()) profile.RoundSettings.SetDefaultPoints();
        auto& scene = m_run.Run.Host.Make("Game").Add<Scene>();
        m_game = std::make_unique<game::Game>(
            GameServices{profile, m_run.Params, Hints, LoadedDices, Vibration, Analytics, Windows, Rewards},
            scene, GameModeType::Default, m_data, m_table->Views, CubeConfig());
        m_finished = m_game->Events().Finish.GameFinished.Subscribe(
            [this](const GameFinishedEventData& data)
            {
                Result = data;
                m_run.Profile.ResetLevelProgress();
                if (data.IsMatchFinished) m_run.Profile.ResetRoundProgress();
            });
        Result.reset();
        m_game->Run();
    }

    /// Goes on with the user's throw, from when they can play it.
    void StartTurn(std::vector<int> white, std::vector<int> black, int firstDice, int secondDice)
    {
        auto& level = m_run.Profile.LevelSettings;
        level.SetBoardData({{white.begin(), white.end()}, {black.begin(), black.end()}});
        level.SetThrownDicesData({int(OwnerTypes::White), firstDice, secondDice});
        StartGame();
        PlayUntil(
            [this]
            {
                const PlayerBase* player = m_game->PlayersController.ActivePlayer();
                return player && player->IsActivated();
            });
    }
    /// With taps, until the checker has landed.
    void Move(int from, int to)
    {
        m_table->Board.Tap(from);
        m_table->Board.Tap(to);
        Frame();
        PlayUntil(
            [this] {
                return !m_table->Board.IsAnyCheckerMoving() &&
                       !m_game->BoardController.IsDoingMoveWithSeparateSteps;
            });
    }

    void PlayUntil(const std::function<bool()>& isReached)
    {
        for (int seconds = 0; !isReached(); ++seconds)
        {
            REQUIRE(seconds < 5000);
            Frame();
        }
    }

    /// One second of play.
    void Frame()
    {
        engine::TestHost& host = m_run.Run.Host;
        host.Time.Advance(1);
        host.Running.Frame();
    }

    game::Game& Game() { return *m_game; }
    profile::UserProfileManager& Profile() { return m_run.Profile; }
    const profile::ExtendedParams& Params() { return m_run.Params; }
    TableWithoutPictures& Table() { return *m_table; }

    std::optional<GameFinishedEventData> Result;
    IExplainingGameSituationsController Hints;
    INewOnboardingRandomDicesGenerator LoadedDices;
    IVibrationController Vibration;
    IGameAnalytics Analytics;
    WindowsOfTest Windows;
    IGameRewards Rewards;

private:
    profile::ProfileRun& m_run;
    DefaultGameData m_data;
    std::unique_ptr<TableWithoutPictures> m_table;
    std::unique_ptr<game::Game> m_game;
    engine::Subscription m_finished;
};

} // namespace game
