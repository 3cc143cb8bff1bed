#include "shell/menu/AboutWindowView.h"

#include "engine/Type.h"
#include "platform/Application.h"
#include "table/KeyText.h"

namespace shell
{

void AboutWindowView::ShowVersion()
{
    m_version->SetText(table::TextOf("about_app_version", platform::Application::Version));
}

} // namespace shell

template struct engine::Registered<shell::AboutWindowView>;
