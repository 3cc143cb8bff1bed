#pragma once

#include "game/TableWithoutPictures.h"
#include "table/board/BoardView.h"
#include "table/tutorial/TutorialWindowController.h"
#include "table/window/HomesController.h"

namespace table
{

/// Lays out a board in the tutorial's window and plays the lessons on it. There is no game behind it, only
/// what all games share.
class TutorialInstaller final : public engine::Component
{
public:
    /// The steps, which begin with this call.
    TutorialStepsController& Run(
        const game::GameServices& services, TutorialWindowController& window, ui::IWindowsManager& windows);

protected:
    void OnDestroyed() override { End(); }

private:
    struct Table;

    /// The board goes with the window, before the scene does.
    void End();

    std::shared_ptr<Table> m_table;
    engine::ObjectRef<TutorialStepsController> m_steps;
    engine::Subscription m_beforeLoadScene;
};

} // namespace table
