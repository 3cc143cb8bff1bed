#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Math.h"

namespace table
{

class BoardView;

/// Taps on the board: what no control takes goes to what can be tapped there. None is kept for later.
class InputController final : public engine::Component, public engine::IEveryFrame
{
public:
    static void Describe(auto& type) { type("Board", &InputController::m_board); }

    /// A tap beside all that can be tapped.
    engine::Event<InputController> NothingClicked;

    void OnFrame() override;

protected:
    void OnCreated() override;

private:
    void Tap(engine::Vector2 place);

    engine::ObjectRef<BoardView> m_board;
    bool m_isAnyWindowOpened = false;
    engine::Subscription m_windowOpened;
};

} // namespace table
