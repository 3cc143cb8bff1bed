#include "table/tutorial/TutorialInstaller.h"

#include "engine/Template.h"
#include "ui/SceneHelper.h"

namespace table
{

// Members are made in the order they are declared, and each needs earlier ones: Views refers to
// Buttons, Context to Data and Views, and DicesController to Context. Moving one of them up would
// hand over something not yet made.
struct TutorialInstaller::Table
{
    Table(const game::GameServices& services, engine::Component& scene, BoardView& board)
        : Views{board, board.NoPossibleTurns(), Buttons.EndTurn, Buttons.Undo, Buttons.Roll, Buttons.Cube,
              Buttons.Autocomplete},
          Context(services, scene, game::GameModeType::Tutorial, Data, Views), DicesController(Context)
    {
        // The context is made by now, so its checkers exist and can be marked as the user's by
        // colour.
        for (game::Checker& checker : Context.Board.Checkers())
            checker.IsOwnedByUser = checker.OwnerType == Data.UserColor;
        if (services.Params.IsNewOnboardingEnabled()) Homes.emplace(Context.Board, Context.Events);
    }

    game::DefaultGameData Data;
    /// For all that the tutorial's window doesn't have.
    game::TableWithoutPictures Buttons;
    game::TableViews Views;
    game::GameContext Context;
    game::DicesController DicesController;
    std::optional<HomesController> Homes;

    ITooltipController Tooltip;
    IPopoverController Popover;
    IBackgroundController Background;
    IDiceHighlightController DiceHighlight;
};

TutorialStepsController& TutorialInstaller::Run(
    const game::GameServices& services, TutorialWindowController& window, ui::IWindowsManager& windows)
{
    const UiBoardPlace& place = window.View().Board();
    BoardView& board =
        place.MakeBoard({game::OwnerTypes::White, services.Params.IsNewOnboardingEnabled(), false});
    m_table = std::make_shared<Table>(services, *this, board);
    m_steps = Owner().Add<TutorialStepsController>();
    // The window gets the steps before they run, so it is connected when the first one starts.
    window.ShowSteps(*m_steps);
    m_beforeLoadScene =
        ui::SceneHelper::Current().BeforeLoadScene.Subscribe([this](ui::ProjectScenes) { End(); });

    Table& table = *m_table;
    // Starts at step 0 each time, as nothing here resumes from a stored step.
    m_steps->Run(
        {table.Context.Board, table.Context.Events, table.DicesController, board, place.UserHomeIndicator(),
            windows, {table.Tooltip, table.Popover, table.Background, table.DiceHighlight}},
        LoadTutorialSteps("tutorial"), 0, services.Profile, profile::UserExperienceLevel::None);
    return *m_steps;
}

void TutorialInstaller::End()
{
    // Safe to repeat: m_table is moved out and so null the second time. The table is freed later,
    // because its own code may still be on the call stack.
    StopRoutines();
    if (m_steps) m_steps->Destroy();
    if (m_table) GetHost().FreeLater(std::move(m_table));
}

} // namespace table
