#include "shell/menu/AboutWindowView.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "platform/Application.h"

namespace shell
{

void AboutWindowView::ShowVersion()
{
    m_version->SetText(localization::TextOf("about_app_version", platform::Application::Version));
}

} // namespace shell

template struct engine::Registered<shell::AboutWindowView>;
