#pragma once

#include "table/hints/BackgroundController.h"
#include "table/hints/DiceHighlightController.h"
#include "table/hints/ExplainingGameSituationsController.h"
#include "table/hints/HintServices.h"
#include "table/hints/PopoverController.h"
#include "table/hints/TooltipController.h"
#include "table/window/HomesController.h"

namespace table
{

/// What helps new players in a game. Where that is switched off, nothing of it is made, and all of it is
/// idle.
class NewOnboardingController
{
public:
    /// The game has it from its beginning.
    table::ExplainingGameSituationsController ExplainingGameSituationsController;

    /// The game has been made, and hasn't begun.
    void Init(game::Game& game, BoardView& board, const GameWindowView& window,
        const profile::ExtendedParams& params);
    /// No lesson explains the table any more, and the game begins.
    void Begin(const GameSituationsSharedData& shared, const profile::ExtendedParams& params);

    HintServices Services();

private:
    engine::ObjectRef<TooltipController> m_tooltip;
    engine::ObjectRef<PopoverController> m_popover;
    engine::ObjectRef<BackgroundController> m_background;
    engine::ObjectRef<DiceHighlightController> m_diceHighlight;
    ITooltipController m_idleTooltip;
    IPopoverController m_idlePopover;
    IBackgroundController m_idleBackground;
    IDiceHighlightController m_idleDiceHighlight;
    std::optional<HomesController> m_homesController;
};

} // namespace table
