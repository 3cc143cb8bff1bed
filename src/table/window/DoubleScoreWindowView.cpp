#include "table/window/DoubleScoreWindowView.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "table/buttons/CubeSprite.h"

namespace table
{

namespace
{

constexpr float ActiveDelay = 0.25f; // seconds

} // namespace

void DoubleScoreWindowView::SetOffer(game::PlayerTypes offering, int multiplier)
{
    const bool isQuestion = offering == game::PlayerTypes::Bot;
    m_question->Owner().SetActive(isQuestion);
    m_answer->Owner().SetActive(!isQuestion);
    m_cube->SetSprite(CubeSprite(multiplier));
    m_description->SetText(localization::TextOf(
        isQuestion ? "double_score_description_format" : "double_score_opponent_description", multiplier,
        multiplier / 2));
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
