#include "game/match/GameFinishHandler.h"

#include "profile/LevelSettings.h"

namespace game
{

namespace
{

constexpr int MarsPointsMultiplier = 2; // gammon
constexpr int CokePointsMultiplier = 3; // backgammon

} // namespace

GameFinishHandler::GameFinishHandler(GameContext& game, PlayersController& players)
    : m_game(game),
      m_subscriptions{game.Events.Board.LastCheckerMovedToHome.Subscribe(
                          [this](OwnerTypes winner) { FinishByGameRules(winner == m_game.Data.UserColor); }),
          game.Events.Cube.DoubleScoreDeclined.Subscribe([this, &players](const auto&)
              { FinishByGameRules(players.ActivePlayer()->OwnerType() == m_game.Data.UserColor); })}
{
}

void GameFinishHandler::FinishByGameRules(bool isUserWon)
{
    if (std::exchange(m_isGameFinished, true)) return;

    m_game.Events.Finish.GameOver.Raise();
    const OwnerTypes user = m_game.Data.UserColor;
    const Position board = m_game.Board.ToPosition(isUserWon ? user : GetOppositeOwnerType(user));
    m_game.Events.Finish.GameFinished.Raise(SaveResult(isUserWon, board.PointsMultiplier()));
}

void GameFinishHandler::FinishWithoutBooking()
{
    m_game.Events.Finish.GameOver.Raise();
}

void GameFinishHandler::BookPlainWin(
    bool isUserWon, const std::function<void(const GameFinishedEventData&)>& onFinished)
{
    if (std::exchange(m_isGameFinished, true)) return;

    const GameFinishedEventData result = SaveResult(isUserWon, 1);
    if (onFinished) onFinished(result);
}

GameFinishedEventData GameFinishHandler::SaveResult(bool isUserWon, int multiplier)
{
    const auto& level = m_game.Profile.LevelSettings;
    const int score = multiplier * level.Cube;
    auto& round = m_game.Profile.RoundSettings;
    m_game.Profile.BookGame(
        [&]
        {
            const auto book = [&](auto& points, auto& wins, auto& marsWins, auto& cokeWins)
            {
                wins += 1;
                points += score;
                if (multiplier == MarsPointsMultiplier) marsWins += 1;
                if (multiplier == CokePointsMultiplier) cokeWins += 1;
            };
            if (isUserWon)
                book(round.UserPoints, round.UserWins, round.UserMarsWins, round.UserCokeWins);
            else
                book(
                    round.OpponentPoints, round.OpponentWins, round.OpponentMarsWins, round.OpponentCokeWins);
        });
    return {isUserWon, score, IsMatchFinished(), round.UserPoints, round.OpponentPoints, round.GamesPlayed(),
        level.UserDoubleDiceCount, level.OpponentDoubleDiceCount};
}

/// The levels of the live modules are over after one game.
bool GameFinishHandler::IsMatchFinished() const
{
    const bool isRegular = m_game.Mode == GameModeType::Default || m_game.Mode == GameModeType::Tutorial;
    return !isRegular || m_game.Profile.RoundSettings.IsFinished();
}

} // namespace game
