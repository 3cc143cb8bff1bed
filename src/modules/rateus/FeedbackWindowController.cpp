/*
 * Runs the window where the player types a message, and keeps its card clear of the phone's
 * keyboard. FindPlace works out the middle and height the card should have now, and MoveTo applies
 * them. ShowLogic does both at once when the window appears; after that FollowKeyboard repeats the
 * measurement and glides to each new result. The send button follows the field's text, and both
 * sending and cancelling are reported before the window goes back.
 */
#include "modules/rateus/FeedbackWindowController.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"

namespace modules::rateus
{

namespace
{

constexpr float MaxHeight = 395;
constexpr float MinHeight = 200;
constexpr float HeightWithTitle = 250; // a lower card needs the room for what is typed
constexpr float FieldBelowTitle = 84;
constexpr float FieldBelowCross = 48;
constexpr float FreeSpace = 16; // above the keyboard, and below the upper edge
constexpr float MoveSeconds = 0.2f;
constexpr double KeyboardCheckSeconds = 0.1;

/// The maker's support desk can't read these scripts.
bool IsReadByUs(char32_t letter)
{
    // Both ends of a range are refused too: U+0E00 and U+0E7F are stopped, U+0E80 passes.
    constexpr std::pair<char32_t, char32_t> Refused[] = {
        {0x600, 0x6FF}, {0x750, 0x77F}, {0x8A0, 0x8FF}, {0xE00, 0xE7F}, {0xFB50, 0xFDFF}, {0xFE70, 0xFEFF}};
    return std::ranges::none_of(
        Refused, [letter](const auto& range) { return letter >= range.first && letter <= range.second; });
}

} // namespace

void FeedbackWindowController::OnInit()
{
    RateWindowBase::OnInit();
    m_field->SetFilter(IsReadByUs);
}

void FeedbackWindowController::Open(const RateUsWindowSettings& settings)
{
    RateWindowBase::Open(settings);
    Controller().Analytics.SendFeedbackDisplay(Controller().Logic.SuccessCounter());
}

void FeedbackWindowController::ApplyLocalization(const std::string& languageCode)
{
    RateWindowBase::ApplyLocalization(languageCode);
    m_placeholder->SetEnabled(languageCode != "th"); // nobody is asked for what the field refuses
}

void FeedbackWindowController::ShowLogic(const ui::Action& onComplete)
{
    RateWindowBase::ShowLogic(onComplete);
    // A glide left running would overwrite the place set on the next line.
    m_motion.Kill();
    MoveTo(FindPlace());
    // Changed tells only of later edits, so the button's first state must be set here.
    UpdateSendButton();
}

void FeedbackWindowController::OnSubscribe()
{
    RateWindowBase::OnSubscribe();
    // The cancel button and the cross share this, so both are reported as cancel. The typed text
    // stays in the field, unlike after Send.
    const auto cancel = [this]
    {
        Controller().SendAction(RateType::feedback, RatePlacement::filter, RateAction::cancel);
        Manager().Back();
    };
    m_clicked.Listen(m_cancelButton->Clicked, cancel);
    m_clicked.Listen(m_closeButton->Clicked, cancel);
    m_clicked.Listen(m_sendButton->Clicked, [this] { Send(); });
    m_clicked.Listen(m_field->Changed, [this] { UpdateSendButton(); });
    StartRoutine(FollowKeyboard());
}

void FeedbackWindowController::UpdateSendButton()
{
    m_sendButton->SetIsInteractable(!m_field->GetText().empty());
}

void FeedbackWindowController::Send()
{
    // A copy, because the field is emptied below. Each line break becomes one space, so two lines
    // arrive as one.
    std::string text = m_field->GetText();
    std::ranges::replace(text, '\n', ' ');
    Controller().SendAction(RateType::feedback, RatePlacement::filter, RateAction::send);
    Controller().Zendesk().SendTicketWithoutUI(
        text, {{native_bridge::VellZendesk::RateUsFeedbackKey, "true"}});
    m_field->SetText({}); // the next letter is another one
    Manager().Back();
}

/// In the coordinates of what holds the card.
FeedbackWindowController::Place FeedbackWindowController::FindPlace() const
{
    const auto& screen = GetHost().State<engine::Screen>();
    const engine::Rect seen = core::ScreenUtils::SafeAreaWithoutKeyboard();
    // The safe area is in pixels of the screen, the card's place in units of its parent, so
    // heights go through world coordinates.
    const engine::Matrix fromWorld = m_card->Parent()->Place().FromWorld();
    const auto heightOf = [&](float pixels) {
        return (fromWorld * screen.ToWorld({screen.Width() / 2, pixels})).Y;
    };
    const float bottom = heightOf(seen.Y), top = heightOf(seen.Top());
    // A visible height of 300 leaves 268 after both gaps; 600 would give 568, cut to 395, and 220
    // would give 188, raised to 200, which then eats into the upper gap.
    const float height = std::clamp(top - bottom - 2 * FreeSpace, MinHeight, MaxHeight);
    const bool isAboveKeyboard = seen.Y > 0 && !core::ScreenUtils::IsTablet();
    return {isAboveKeyboard ? bottom + FreeSpace + height / 2 : (bottom + top) / 2, height};
}

void FeedbackWindowController::MoveTo(Place place)
{
    m_place = place;
    m_card->Place().SetSize(engine::Axis::Vertical, place.Height);
    const bool hasTitle = place.Height >= HeightWithTitle;
    // Below 250 the title goes and the field's upper offset shrinks from 84 to 48, which gives the
    // field 36 units more.
    m_title->SetActive(hasTitle);
    engine::Placement& field = m_field->Place();
    field.SetOffsets(
        field.OffsetMin(), {field.OffsetMax().X, hasTitle ? -FieldBelowTitle : -FieldBelowCross});
    m_card->Place().SetLocalPosition(engine::Vector2{m_card->Place().LocalPosition().X, place.Middle});
}

engine::Routine FeedbackWindowController::FollowKeyboard()
{
    // The wait stands in the loop's step, so `continue` waits as well, and the first check comes
    // at once.
    for (Place last = m_place;; co_await engine::RealSeconds(KeyboardCheckSeconds))
    {
        const Place next = FindPlace();
        if (next == last) continue;

        // Holds the goal, not the card's present place; otherwise a glide under way would be
        // started anew at each check.
        last = next;
        m_motion.Kill();
        // A glide lasts 0.2 s and checks come every 0.1 s, so one may be replaced halfway. MoveTo
        // keeps m_place up to date during the glide, so the new one starts where the card stands
        // and doesn't jump.
        m_motion = engine::Tween::Value(
            0.f, 1.f, MoveSeconds,
            [this, from = m_place, next](float share)
            {
                MoveTo({from.Middle + (next.Middle - from.Middle) * share,
                    from.Height + (next.Height - from.Height) * share});
            },
            engine::Ease::OutCubic)
                       .RealTime()
                       .TiedTo(*this);
    }
}

} // namespace modules::rateus

template struct engine::Registered<modules::rateus::FeedbackWindowController>;
