#include "shell/action_sheet/ActionSheetWindowView.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/canvas/Layout.h"

namespace shell
{

void ActionSheetButtonView::SetData(const ActionSheetButtonData& data)
{
    m_title->SetText(data.Title);
    if (m_caption) m_caption->SetText(data.Caption);
}

void ActionSheetWindowView::CreateButtons(const std::vector<ActionSheetButtonData>& data)
{
    for (const auto& button : std::exchange(m_buttonViews, {}))
    {
        button->Owner().SetActive(false); // it counts no more among the rows
        button->Owner().Destroy();
    }
    for (const ActionSheetButtonData& item : data)
    {
        const char* name = !item.Caption.empty() ? "shell/action_sheet_button_caption"
                           : item.IsQuiet        ? "shell/action_sheet_button_quiet"
                                                 : "shell/action_sheet_button";
        auto& button = *engine::MakeFromTemplate(name, *m_buttonsParent).Find<ActionSheetButtonView>();
        button.Owner().SetName(item.Name);
        button.SetData(item);
        m_buttonViews.push_back(button);
    }
    engine::RebuildLayout(*m_content);
}

} // namespace shell

template struct engine::Registered<shell::ActionSheetButtonView>;
template struct engine::Registered<shell::ActionSheetWindowView>;
