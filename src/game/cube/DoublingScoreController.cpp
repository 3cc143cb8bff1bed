#include "game/cube/DoublingScoreController.h"

#include "game/turn/Bot.h"
#include "profile/LevelSettings.h"

namespace game
{

namespace
{

constexpr int MaxCube = 64;
constexpr float MinWaitDoubleScoreAnswer = 2, MaxWaitDoubleScoreAnswer = 3; // seconds

} // namespace

DoublingScoreController::DoublingScoreController(GameContext& game, PlayersController& players)
    : m_game(game), m_players(players)
{
    HideButton();
    if (!game.Profile.RoundSettings.IsCubeEnabled()) return;

    m_subscriptions.Listen(game.Views.Cube.Clicked(), [this] { OfferOfUser(); });
    m_subscriptions.Listen(game.Events.OnRollDices, [this] { HideButton(); });
    m_subscriptions.Listen(game.Events.Finish.GameFinished,
        [this](const auto&)
        {
            HideButton();
            m_isGameFinished = true;
        });
    m_subscriptions.Listen(game.Events.PipsLeftChanged,
        [this](const auto&)
        {
            if (!m_isGameFinished && m_players.ActivePlayer()) UpdateButton();
        });
    if (game.Params.IsRollButtonEnabled())
        SubscribeForRollButton();
    else
        SubscribeForThrownDices();
}

void DoublingScoreController::SubscribeForThrownDices()
{
    GameEvents& events = m_game.Events;
    m_subscriptions.Listen(events.Players.AfterTurn,
        [this]
        {
            if (m_isGameFinished || IsUserActive() || !CanBeDoubled()) return;
            HideButton();
            if (Active().CanOfferCube()) OfferOfBot();
        });
    m_subscriptions.Listen(events.Players.BeforeActivatePlayer,
        [this](PlayerBase&)
        {
            if (!CanBeDoubled()) return HideButton();
            if (IsUserActive()) ShowButton();
            UpdateButton();
        });
    m_subscriptions.Listen(events.Dices.BeforeDicesThrown, [this](const auto&) { m_wasMoveDone = false; });
    m_subscriptions.Listen(events.Board.BeforePlayerMove,
        [this](const auto&)
        {
            m_wasMoveDone = true;
            UpdateButton();
        });
    m_subscriptions.Listen(
        events.Players.StepBack, [this](const StepBackEventData& data) { m_wasMoveDone = data.HasMoves; });
    m_subscriptions.Listen(events.EndTurn.MoveFinished, [this](const auto&) { HideButton(); });
}

void DoublingScoreController::SubscribeForRollButton()
{
    m_subscriptions.Listen(m_game.Events.Players.AfterTurn,
        [this]
        {
            if (m_isGameFinished || !CanBeDoubled()) return HideButton();

            if (Active().CountsAs() == PlayerTypes::User)
                ShowButton();
            else
                HideButton();
            UpdateButton();
            if (!IsUserActive() && Active().CanOfferCube()) OfferOfBot();
        });
}

/// Not by the side whose opponent took the last double.
bool DoublingScoreController::CanBeDoubled() const
{
    const bool isTaken =
        m_game.Profile.LevelSettings.CubeOwner == int(m_players.OppositePlayer().OwnerType());
    return !isTaken && NextCube() <= MaxCube;
}

void DoublingScoreController::ShowButton()
{
    m_game.Views.Cube.SetParent(Active().OwnerType());
    m_game.Views.Cube.SetCubeMultiplier(NextCube());
    m_game.Views.Cube.Show(true);
}

void DoublingScoreController::HideButton()
{
    m_game.Views.Cube.Show(false);
    m_game.Views.Cube.Enable(false);
}

void DoublingScoreController::UpdateButton()
{
    m_game.Views.Cube.Enable(IsUserActive() && !m_wasMoveDone && CanBeDoubled() && Active().CanOfferCube());
}

void DoublingScoreController::OfferOfBot()
{
    auto* bot = dynamic_cast<Bot*>(&Active());
    if (!bot) return;

    m_game.Analytics.SendCubeAction("double_proposed_by_bot");
    m_game.Events.Cube.DoubleScoreProposed.Raise({false});
    bot->IsWaitingForUserCubeDecision = true;
    m_game.Scene.StartRoutine(AskUser(bot));
}

engine::Routine DoublingScoreController::AskUser(Bot* bot)
{
    // The board decides the answer, and the window stops the time: no checker may hang in the air.
    while (m_game.Views.Board.IsAnyCheckerMoving())
        co_await engine::NextFrame();
    m_game.Windows.OpenDoubleScore({NextCube(), PlayerTypes::Bot, m_game.Events.Cube.DoubleScoreAnswerDone},
        [this, bot](bool isAccepted)
        {
            bot->IsWaitingForUserCubeDecision = false;
            ApplyAnswer(isAccepted);
            if (!m_isGameFinished) m_players.RollDices();
        });
}

void DoublingScoreController::OfferOfUser()
{
    if (m_isGameFinished || !m_players.ActivePlayer() || !IsUserActive()) return;

    m_game.Analytics.SendCubeAction("double_proposed_by_user");
    m_game.Events.Cube.DoubleScoreProposed.Raise({true});
    HideButton();
    if (const auto* bot = dynamic_cast<const Bot*>(&m_players.OppositePlayer()))
        m_game.Scene.StartRoutine(AnswerOfBot(bot->CanAcceptCube()));
    m_game.Windows.OpenDoubleScore({NextCube(), PlayerTypes::User, m_game.Events.Cube.DoubleScoreAnswerDone},
        [this](bool isAccepted) { ApplyAnswer(isAccepted); });
}

engine::Routine DoublingScoreController::AnswerOfBot(bool isAccepted)
{
    co_await engine::RealSeconds(
        engine::Host::Current().ShowChance().Range(MinWaitDoubleScoreAnswer, MaxWaitDoubleScoreAnswer));
    m_game.Events.Cube.DoubleScoreAnswerDone.Raise(isAccepted);
}

void DoublingScoreController::ApplyAnswer(bool isAccepted)
{
    const PlayerBase& answering = m_players.OppositePlayer();
    const bool isUser = answering.PlayedBy() == PlayerTypes::User;
    m_game.Analytics.SendCubeAction(
        fmt::format("double_{}_by_{}", isAccepted ? "accepted" : "declined", isUser ? "user" : "bot"));
    if (!isAccepted) return m_game.Events.Cube.DoubleScoreDeclined.Raise({isUser});

    m_game.Events.Cube.DoubleScoreAccepted.Raise({isUser});
    m_game.Profile.LevelSettings.Cube = NextCube();
    m_game.Profile.LevelSettings.CubeOwner = int(answering.OwnerType());
}

} // namespace game
