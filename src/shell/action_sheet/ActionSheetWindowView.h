#pragma once

#include "engine/canvas/Text.h"
#include "ui/controls/VellButton.h"
#include "ui/windows/AbstractWindowView.h"

namespace shell
{

struct ActionSheetButtonData
{
    std::string Title;
    ui::Action OnClick;
    /// The soft way out.
    bool IsQuiet = false;
    /// A smaller line below the title.
    std::string Caption;
    std::string Name = "Choice"; ///< of the button
};

class ActionSheetButtonView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Button", &ActionSheetButtonView::m_button);
        type("Title", &ActionSheetButtonView::m_title);
        type.Optional("Caption", &ActionSheetButtonView::m_caption);
    }

    void SetData(const ActionSheetButtonData& data);
    engine::Button& Button() const { return *m_button; }

private:
    engine::ObjectRef<ui::VellButton> m_button;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Text> m_caption;
};

class ActionSheetWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Content", &ActionSheetWindowView::m_content);
        type("ButtonsParent", &ActionSheetWindowView::m_buttonsParent);
        type("CancelButton", &ActionSheetWindowView::m_cancelButton);
    }

    /// In place of the last ones.
    void CreateButtons(const std::vector<ActionSheetButtonData>& data);
    const std::vector<engine::ObjectRef<ActionSheetButtonView>>& Buttons() const { return m_buttonViews; }
    /// All around the sheet.
    engine::Button& CancelButton() const { return *m_cancelButton; }
    /// What the sheet belongs to. Phones have it at their lower edge all the same.
    void SetTargetRect(engine::ObjectRef<engine::Object> target) { m_targetRect = target; }
    engine::Object* TargetRect() const { return m_targetRect.Get(); }

private:
    engine::ObjectRef<engine::Object> m_content;
    engine::ObjectRef<engine::Object> m_buttonsParent;
    engine::ObjectRef<engine::Button> m_cancelButton;
    std::vector<engine::ObjectRef<ActionSheetButtonView>> m_buttonViews;
    engine::ObjectRef<engine::Object> m_targetRect;
};

} // namespace shell
