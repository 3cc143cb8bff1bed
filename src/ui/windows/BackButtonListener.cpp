#include "ui/windows/BackButtonListener.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/input/Input.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

void BackButtonListener::OnEnabled()
{
    m_windowOpened = WindowsManager::OfAll().OpenWindow.Subscribe(
        [this](IWindowController&, IWindowsManager& manager)
        {
            m_canProcessInput = false;
            StopRoutines();
            if (Owner().Find<IWindowsManager>() == &manager) StartRoutine(AllowInNextFrame());
        });
}

engine::Routine BackButtonListener::AllowInNextFrame()
{
    co_await engine::NextFrame();
    m_canProcessInput = true;
}

void BackButtonListener::OnFrame()
{
    const Action backClick = m_backClick; // it may be replaced meanwhile
    if (m_canProcessInput && backClick && GetHost().State<engine::Input>().IsPressed(engine::Key::Back))
        backClick();
}

} // namespace ui

template struct engine::Registered<ui::BackButtonListener>;
