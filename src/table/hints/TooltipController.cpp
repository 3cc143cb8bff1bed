/*
 * Shows one tip at a time with at most one more in waiting, and lets parts of the table explain
 * themselves when tapped. A new tip sends the shown one away and takes the waiting place; once the
 * view has faded out, OnHidden brings it up. A tip ends by a tap, by the timer or through Hide,
 * and its callback hears of it before the fade begins.
 */
#include "table/hints/TooltipController.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/input/Input.h"
#include "profile/TutorialSettings.h"
#include "sound/PlaybackController.h"

namespace table
{

using engine::Vector2;
using enum TooltipType;

bool TooltipController::Tip::IsSameAs(const Tip& other) const
{
    const bool isOfChecker =
        Type == NoMovesForCheckerInHome || Type == NoMovesForCheckerInHomeWithNotAllCheckersInHome;
    // Place matters only for tips about a checker, where two checkers need a tip each. Two tips of
    // another type count as the same wherever they point.
    return Type == other.Type && (!isOfChecker || (Position - other.Position).Length() < 1e-5f);
}

void TooltipController::Show(Vector2 position, TooltipType type, TooltipClosing closing, OnClose onClose)
{
    Tip tip{position, type, closing, std::move(onClose)};
    if (m_isGameFinished) return;
    if (!m_shown) return ShowNow(std::move(tip));

    // There is one waiting place and the newest tip gets it. The one pushed out never appeared,
    // but its callback is still told that it closed, and not by the timer.
    if (m_next) m_next->TellClosed(false);
    m_next.reset();
    // Asking again for the tip that is up takes it away: the new one is told closed at once, and
    // nothing comes after the fade.
    if (m_shown->IsSameAs(tip))
        tip.TellClosed(false);
    else
        m_next = std::move(tip);
    Hide(false);
}

void TooltipController::ShowNow(Tip tip)
{
    m_shown = std::move(tip);
    m_view->Show(m_shown->Position, m_shown->Type);
    m_closing = StartRoutine(CloseLater(m_shown->Closing));
}

/// Real time: a computer may be playing for the user, three times as fast.
engine::Routine TooltipController::CloseLater(TooltipClosing closing)
{
    constexpr double ShowingDuration = 4; // seconds

    if (closing == TooltipClosing::ByHand) co_return;

    engine::Host& host = GetHost();
    const double end = host.GameTime().RealNow() + ShowingDuration;
    const auto isTapped = [&host] { return !host.State<engine::Input>().Presses().empty(); };
    const auto isOver = [&host, end, closing]
    { return closing == TooltipClosing::ByTapOrTimer && host.GameTime().RealNow() >= end; };
    // With ByTapOrTimer, a tip shown at real time 10 ends at the first press or at 14. The other
    // closings that get here wait for a press alone.
    co_await engine::Until([=] { return isTapped() || isOver(); });
    // A press in the same frame as the end of the time counts as a tap.
    Hide(!isTapped());
}

void TooltipController::Hide(bool isByTimer)
{
    if (!m_shown || std::exchange(m_isHiding, true)) return;

    // Otherwise the wait of a tip closed from elsewhere could run on and end the tip that comes
    // after it.
    m_closing.Stop();
    // The callback may ask for another tip: m_shown is still set and m_isHiding already true, so a
    // different tip goes into m_next and comes after the fade.
    m_shown->TellClosed(isByTimer);
    m_view->Hide([this] { OnHidden(); });
}

void TooltipController::OnHidden()
{
    m_shown.reset();
    m_isHiding = false;
    if (auto next = std::exchange(m_next, std::nullopt)) ShowNow(std::move(*next));
}

// The listeners keep references to the game, the window and the tutorial settings, so these must
// live as long as the subscriptions. Home, pips and the end of the game are listened to for
// everyone; undo, end of turn and dice only for an inexperienced player.
void TooltipController::ExplainTable(game::Game& game, BoardView& board, const GameWindowView& window,
    const profile::TutorialSettings& tutorial)
{
    const auto listen = [&](auto& event, auto explain) { m_subscriptions.Listen(event, explain); };
    const game::OwnerTypes user = game.UserColor();
    listen(board.Home(user).BeforeClick,
        [this, &game, &window, &tutorial, user]
        {
            // An open home is explained only to an inexperienced player with no checker selected;
            // one that isn't open, to everyone.
            const bool isOpen = game.Board().Home(user).IsOpen();
            if (isOpen && (game.BoardController.SelectedChecker() || !tutorial.IsInexperiencedPlayer()))
                return;
            Explain(window.Board().HomeTooltipPlace(), isOpen ? ClosedDeca : OpenedDeca);
        });
    listen(window.UserPipsLeftPanelView().OnUserPipsLeftPanelClicked,
        [this, &window] { Explain(window.PipsTooltipPlace(), PipsToWin); });
    listen(game.Events().Finish.GameFinished,
        [this](const auto&)
        {
            m_isGameFinished = true;
            if (m_next) m_next->TellClosed(false);
            // Emptied before hiding, or OnHidden would bring the waiting tip up over the finished
            // game.
            m_next.reset();
            Hide(false);
        });
    if (!tutorial.IsInexperiencedPlayer()) return;

    listen(game.Events().Undo.UndoDisabledButtonClicked,
        [this, &window] { Explain(window.UndoTooltipPlace(), UndoButton); });
    listen(game.Events().EndTurn.DisabledEndTurnButtonClicked,
        [this, &window] { Explain(window.EndTurnTooltipPlace(), DisabledEndTurnButton); });
    for (const game::Dice& dice : game.DicesController.GetDices(user))
    {
        // A cast to a reference: a view of another kind throws here, while subscribing, and not
        // later at a click.
        auto& view = dynamic_cast<DiceView&>(dice.View());
        listen(view.Clicked, [this, &game, &view, &dice] { ExplainDice(game, view.Owner(), dice); });
    }
}

void TooltipController::ExplainDice(game::Game& game, const engine::Object& place, const game::Dice& dice)
{
    const game::PlayerBase* player = game.PlayersController.ActivePlayer();
    // Dice stay silent between turns, before the active player is activated, and while
    // autocomplete plays.
    if (!player || !player->IsActivated() || game.AutocompleteController.IsActivated()) return;

    switch (dice.State())
    {
    case game::DiceStates::Active:
        return Explain(place, ActiveDice);
    case game::DiceStates::Used:
        return Explain(place, UsedDice);
    case game::DiceStates::CanNotUse:
        return Explain(place, UnusableDice);
    case game::DiceStates::Hidden:
        return;
    }
}

void TooltipController::Explain(const engine::Object& place, TooltipType type)
{
    sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
    Show(place.Place().Position().XY(), type, TooltipClosing::ByTapOrTimer);
}

} // namespace table

template struct engine::Registered<table::TooltipController>;
