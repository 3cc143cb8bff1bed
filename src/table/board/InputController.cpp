#include "table/board/InputController.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "table/board/BoardView.h"
#include "ui/controls/NotBlockingInputObject.h"
#include "ui/windows/WindowsManager.h"

namespace table
{

namespace
{

bool IsBlocking(const engine::Object* object)
{
    const auto* marker = object->Find<ui::NotBlockingInputObject>();
    return !marker || marker->IsBlockingInput;
}

} // namespace

void InputController::OnCreated()
{
    m_windowOpened = ui::WindowsManager::OfAll().OpenWindow.Subscribe(
        [this](ui::IWindowController& window, ui::IWindowsManager&)
        { m_isAnyWindowOpened = !window.GetView() || !Owner().IsBelow(*window.GetView()); });
}

void InputController::OnFrame()
{
    if (m_isAnyWindowOpened || m_board->IsAnyCheckerMoving()) return;

    for (const engine::Pointer& press : GetHost().State<engine::Input>().Presses())
        if (press.IsFirst) Tap(press.Position);
}

void InputController::Tap(engine::Vector2 place)
{
    const auto& input = GetHost().State<engine::Input>();
    if (std::ranges::any_of(input.ObjectsAt(place), IsBlocking)) return;

    const engine::TouchBox* touched = input.BoxAt(place);
    if (!touched) return NothingClicked.Raise();
    if (auto* clickable = touched->Owner().Find<IClickable>()) clickable->Click();
}

} // namespace table

template struct engine::Registered<table::InputController>;
