/*
 * Makes the button on its own object open the stored address when clicked; the object must have
 * such a button when it is created.
 */
#include "shell/menu/WebLink.h"

#include "core/ApplicationUtils.h"
#include "engine/Type.h"
#include "engine/canvas/Button.h"

namespace shell
{

void WebLink::OnCreated()
{
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(
        [this] { core::ApplicationUtils::OpenURL({}, m_address); });
}

} // namespace shell

template struct engine::Registered<shell::WebLink>;
