/*
 * Declares the popover component: a box with a localized text and, if wanted, a button, along with
 * the text that is up and the queue behind it. Both public ways to show build a Content and go
 * through Show, which either displays it at once or queues it.
 */
#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "table/hints/IPopoverController.h"

#include <deque>
#include <optional>

namespace table
{

/// The box grows upwards with its text.
class PopoverController final : public engine::Component, public IPopoverController
{
public:
    static void Describe(auto& type)
    {
        type("Box", &PopoverController::m_box);
        type("Text", &PopoverController::m_text);
        type("Button", &PopoverController::m_button);
        type("ButtonText", &PopoverController::m_buttonText);
    }

    // Still true while the box fades out.
    bool IsShown() const override { return m_shown.has_value(); }
    void ShowWithButton(const std::string& textKey, const std::string& buttonTextKey,
        std::function<void()> onButtonClick, std::function<void()> onClose) override;
    void ShowWithoutButton(const std::string& textKey, std::function<void()> onClose) override;
    /// Only one that is there, and hasn't begun to go.
    void Hide() override;
    // Lasts for the text that is up now: ShowNow puts back the size found at creation, so a size
    // set before showing is lost.
    void SetTextSize(float size) override { m_text->Owner().Find<engine::Text>()->SetFontSize(size); }

protected:
    void OnCreated() override;

private:
    struct Content
    {
        std::string TextKey;
        std::string ButtonTextKey; ///< none: no button
        std::function<void()> OnButtonClick;
        // Called after the fade-out, whether a click, Hide or a newer text ended this one.
        std::function<void()> OnClose;
    };

    void Show(Content content);
    void ShowNow(Content content);
    void OnHidden();

    engine::ObjectRef<engine::CanvasGroup> m_box;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_text;
    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_buttonText;
    std::optional<Content> m_shown;
    std::deque<Content> m_waiting;
    // From the start of a fade-out until OnHidden; further calls to Hide are ignored meanwhile.
    bool m_isHiding = false;
    float m_restingY = 0;
    float m_textSize = 0;
    engine::Tween m_moving;
    engine::Subscription m_clicked;
};

} // namespace table
