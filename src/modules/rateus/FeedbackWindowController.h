/*
 * Declares the feedback window, whose parts are bound by name in Describe and whose layout is a
 * single value, Place. FindPlace computes such a value without changing anything, MoveTo is what
 * applies it, and FollowKeyboard joins the two over time through m_motion.
 */
#pragma once

#include "engine/canvas/TextField.h"
#include "modules/rateus/RateUsWindows.h"

namespace modules::rateus
{

/// The player writes to us. What is sent becomes a ticket of the support desk. The card stays above the
/// phone's keyboard; what doesn't fit there is taken from the field.
class FeedbackWindowController final : public RateWindowBase
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Card", &FeedbackWindowController::m_card);
        type("Title", &FeedbackWindowController::m_title);
        type("Field", &FeedbackWindowController::m_field);
        type("Placeholder", &FeedbackWindowController::m_placeholder);
        type("SendButton", &FeedbackWindowController::m_sendButton);
        type("CancelButton", &FeedbackWindowController::m_cancelButton);
        type("CloseButton", &FeedbackWindowController::m_closeButton);
    }

    std::string ScreenId() const override { return "rate_us_feedback"; }
    void Open(const RateUsWindowSettings& settings) override;

protected:
    void OnInit() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnSubscribe() override;
    void ShowLogic(const ui::Action& onComplete) override;

private:
    // The vertical layout of the card, in the coordinates of its parent.
    struct Place
    {
        float Middle = 0;
        float Height = 0;
        // Exact comparison is enough: an unchanged screen gives the same numbers again, and
        // FollowKeyboard then starts no glide.
        bool operator==(const Place&) const = default;
    };

    void Send();
    void UpdateSendButton();
    Place FindPlace() const;
    void MoveTo(Place place);
    engine::Routine FollowKeyboard();

    engine::ObjectRef<engine::Object> m_card;
    engine::ObjectRef<engine::Object> m_title;
    engine::ObjectRef<engine::TextField> m_field;
    engine::ObjectRef<engine::Text> m_placeholder;
    engine::ObjectRef<engine::Button> m_sendButton;
    engine::ObjectRef<engine::Button> m_cancelButton;
    engine::ObjectRef<engine::Button> m_closeButton;
    // What MoveTo applied last, in the middle of a glide too; the next glide starts from it.
    Place m_place;
    // At most one glide may run, so it is killed before the card is placed anew or another one
    // starts.
    engine::Tween m_motion;
};

} // namespace modules::rateus
