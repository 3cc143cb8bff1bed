#include "game/match/GameScreenActionManager.h"

#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"

namespace game
{

namespace
{

constexpr int LevelsCountToTrack = 15;

} // namespace

GameScreenActionManager::GameScreenActionManager(
    GameContext& game, PlayersContainer& players, const PipsLeft& pipsLeft)
    : m_game(game), m_players(players), m_pipsLeft(pipsLeft)
{
    m_info.MoveNumber = game.Profile.LevelSettings.MoveNumber;
    if (game.Profile.AnalyticsSettings.LevelNum > LevelsCountToTrack) return;

    GameEvents& events = game.Events;

    m_subscriptions.Listen(events.FirstMove.PlayerSelected,
        [this](const PlayerSelectedEventData& data)
        {
            if (data.IsGameContinued) return;
            CountCheckers();
            Send(IsUsers(data.OwnerType) ? "user_first" : "bot_first");
        });
    m_subscriptions.Listen(
        events.Players.BeforeActivatePlayer, [this](PlayerBase& player) { m_current = player.OwnerType(); });
    m_subscriptions.Listen(events.Board.BeforePlayerMove,
        [this](const BeforePlayerMoveEventData& data)
        {
            m_info.NumberOfMoves = int(m_players.GetPlayer(data.OwnerType).DroppedDices.Dices.size());
            m_info.CouldLock = CanHit();
        });
    m_subscriptions.Listen(events.Board.AfterPlayerMove,
        [this]
        {
            CountCheckers();
            Send(IsUsers(m_current) ? "user_move" : "bot_move");
        });
    m_subscriptions.Listen(events.Undo.StepBack, [this](const auto&) { Send("undo"); });
    m_subscriptions.Listen(events.EndTurn.MoveFinished,
        [this](const MoveFinishedEventData& data)
        {
            m_info.NumberOfMoves = m_info.CouldLock = 0;
            if (IsUsers(data.OwnerType) && !data.IsAutoMove) Send("accept");
        });
    m_subscriptions.Listen(events.Dices.DicesThrown,
        [this](const profile::ThrownDicesData& thrown)
        {
            m_info.MoveNumber = m_game.Profile.LevelSettings.MoveNumber;
            m_info.DoubleDice = thrown.IsDoublet();
        });
    m_subscriptions.Listen(events.Finish.GameOver, [this] { Send("round_finish"); });
    m_subscriptions.Listen(events.Autocomplete.OnAutocompleteChanged,
        [this](bool isActive) { Send(isActive ? "autocomplete_used" : "pause_used"); });
}

void GameScreenActionManager::CountCheckers()
{
    const Board& board = m_game.Board;
    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
    {
        const bool isUser = IsUsers(owner);
        (isUser ? m_info.CountOutUser : m_info.CountOutOpponent) = board.Home(owner).CheckersCount();
        (isUser ? m_info.CountHomeUser : m_info.CountHomeOpponent) = board.GetHomeCheckersCount(owner);
        (isUser ? m_info.CountBarUser : m_info.CountBarOpponent) = board.Bar(owner).CheckersCount();
    }
}

bool GameScreenActionManager::CanHit() const
{
    const OwnerTypes opponent = GetOppositeOwnerType(m_current);
    for (const Move& move : m_players.GetPlayer(m_current).Moves)
        for (const Step& step : move.To)
            if (step.Holder->HasOnly(opponent)) return true;
    return false;
}

void GameScreenActionManager::Send(std::string_view action)
{
    m_info.UserPipsCount = m_pipsLeft.WhiteMoves();
    m_info.OpponentPipsCount = m_pipsLeft.BlackMoves();
    m_game.Analytics.SendGGameScreenAction(action, m_info);
}

} // namespace game
