#include "ui/windows/DefaultBackButtonListener.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/input/Input.h"

namespace ui
{

void DefaultBackButtonListener::OnFrame()
{
    const Action backClick = m_backClick; // it may be replaced meanwhile
    if (backClick && GetHost().State<engine::Input>().IsPressed(engine::Key::Back)) backClick();
}

} // namespace ui

template struct engine::Registered<ui::DefaultBackButtonListener>;
