/*
 * Declares the controller that shows tips for other code and for the table itself. Its state is
 * the tip that is up, the one waiting, and whether a fade is running or the game is over. Init has
 * to come before the first Show, because the view measures the board when it lays out a tip.
 */
#pragma once

#include "engine/Subscriptions.h"
#include "game/Game.h"
#include "profile/TutorialSettings.h"
#include "table/board/BoardView.h"
#include "table/hints/TooltipView.h"
#include "table/window/GameWindowView.h"

#include <optional>

namespace table
{

/// Shows the tips of others, and some of its own: what can be tapped on the table explains itself.
class TooltipController final : public engine::Component, public ITooltipController
{
public:
    static void Describe(auto& type) { type("View", &TooltipController::m_view); }

    void Init(const BoardView& board) { m_view->Init(board.Owner()); }
    /// Once nothing else explains the table any more.
    void ExplainTable(game::Game& game, BoardView& board, const GameWindowView& window,
        const profile::TutorialSettings& tutorial);

    bool IsShown() const override { return m_shown.has_value(); }
    void Show(
        engine::Vector2 position, TooltipType type, TooltipClosing closing, OnClose onClose = {}) override;
    // For callers, who thereby report an end that wasn't the timer's.
    void Hide() override { Hide(false); }

private:
    struct Tip
    {
        engine::Vector2 Position;
        TooltipType Type;
        TooltipClosing Closing;
        ITooltipController::OnClose OnClose;

        bool IsSameAs(const Tip& other) const;
        void TellClosed(bool isByTimer)
        {
            // Taken out before it is called, so it runs once at most, even if the callback leads
            // back here. A tip without one is closed silently.
            if (const auto onClose = std::exchange(OnClose, nullptr)) onClose(isByTimer);
        }
    };

    void ShowNow(Tip tip);
    void Hide(bool isByTimer);
    void OnHidden();
    engine::Routine CloseLater(TooltipClosing closing);
    void Explain(const engine::Object& place, TooltipType type);
    void ExplainDice(game::Game& game, const engine::Object& place, const game::Dice& dice);

    engine::ObjectRef<TooltipView> m_view;
    // Set until the view has faded out, and so longer than the tip's callback, which is used up
    // when hiding starts.
    std::optional<Tip> m_shown;
    std::optional<Tip> m_next;
    bool m_isHiding = false;
    // Never goes back to false; from then on Show brings up nothing.
    bool m_isGameFinished = false;
    engine::RoutineHandle m_closing;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
