/*
 * Subscribes to the button on its own object, which must have one, and opens the address at a
 * click.
 */
#include "ui/kit/WebLink.h"

#include "core/ApplicationUtils.h"
#include "engine/Type.h"
#include "engine/canvas/Button.h"

namespace ui
{

void WebLink::OnCreated()
{
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(
        [this] { core::ApplicationUtils::OpenURL({}, m_address); });
}

} // namespace ui

template struct engine::Registered<ui::WebLink>;
