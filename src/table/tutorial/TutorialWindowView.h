#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "table/window/UiBoardPlace.h"
#include "ui/windows/AbstractWindowView.h"

namespace table
{

/// The board of the tutorial, what to do on it, and the way out.
class TutorialWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Content", &TutorialWindowView::m_content);
        type("Board", &TutorialWindowView::m_board);
        type("StepTitle", &TutorialWindowView::m_stepTitle);
        type("StepDescription", &TutorialWindowView::m_stepDescription);
        type("SkipButton", &TutorialWindowView::m_skipButton);
    }

    UiBoardPlace& Board() const { return *m_board; }
    engine::Button& SkipButton() const { return *m_skipButton; }

    void SetContentVisible(bool isVisible) { m_content->SetOpacity(isVisible ? 1 : 0); }
    void SetStepTexts(const std::string& title, const std::string& descriptionKey)
    {
        m_stepTitle->SetText(title);
        m_stepDescription->SetKey(descriptionKey);
    }

private:
    engine::ObjectRef<engine::CanvasGroup> m_content;
    engine::ObjectRef<UiBoardPlace> m_board;
    engine::ObjectRef<engine::Text> m_stepTitle;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_stepDescription;
    engine::ObjectRef<engine::Button> m_skipButton;
};

} // namespace table
