#include "table/window/DoubleScoreWindowView.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "table/buttons/CubeSprite.h"

namespace table
{

namespace
{

constexpr float ActiveDelay = 0.25f; // seconds
constexpr float RoomBelowButtons = 5, MoreOnTallScreen = 8;

} // namespace

void DoubleScoreWindowView::PutAboveBar()
{
    // On its side the screen shows the upright drawing smaller.
    const auto& screen = GetHost().State<engine::Screen>();
    const float scale = screen.IsLandscape() ? screen.WorldSize().Y / screen.Model().ReferenceSize.Y : 1;
    const float bar = screen.SafeArea().Y / (screen.PixelsPerUnit() * scale);
    const float more =
        std::clamp(screen.WorldSize().Y - screen.Model().ReferenceSize.Y, 0.f, MoreOnTallScreen);
    m_aboveBar->Place().SetAnchoredPosition({0, std::max(more, bar - RoomBelowButtons)});
}

void DoubleScoreWindowView::SetOffer(game::PlayerTypes offering, int multiplier)
{
    const bool isQuestion = offering == game::PlayerTypes::Bot;
    m_answerSign->SetMultiplier(multiplier);
    m_question->Owner().SetActive(isQuestion);
    m_answer->Owner().SetActive(!isQuestion);
    m_cube->SetSprite(CubeSprite(multiplier));
    if (isQuestion)
        m_description->SetText(
            localization::TextOf("double_score_description_format", multiplier, multiplier / 2));
}

void DoubleScoreWindowView::SubscribeQuestion(ui::Action onAccept, ui::Action onDecline)
{
    m_question->SubscribeOnce(std::move(onAccept), std::move(onDecline));
}

void DoubleScoreWindowView::ShowAnswer(bool isAccepted, ui::Action onContinue)
{
    using enum DoubleScoreWaitAnimation::WaitState;
    m_answerSign->SetState(isAccepted ? Accepted : Declined);
    m_continueLook->SetActiveState(true, ActiveDelay);
    m_answer->SubscribeOnce(std::move(onContinue));
}

void DoubleScoreWindowView::OnUnsubscribe()
{
    m_question->Unsubscribe();
    m_answer->Unsubscribe();
}

} // namespace table

template struct engine::Registered<table::DoubleScoreWindowView>;
