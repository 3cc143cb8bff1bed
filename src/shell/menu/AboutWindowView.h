#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/windows/AbstractWindowView.h"

namespace shell
{

class AboutWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Version", &AboutWindowView::m_version);
        type("BackButton", &AboutWindowView::m_backButton);
        type("DoneButton", &AboutWindowView::m_doneButton);
    }

    engine::Button& BackButton() const { return *m_backButton; }
    engine::Button& DoneButton() const { return *m_doneButton; }
    void ShowVersion();

private:
    engine::ObjectRef<engine::Text> m_version;
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_doneButton;
};

} // namespace shell
