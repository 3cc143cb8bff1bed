#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "game/Sides.h"
#include "table/window/DoubleScoreWaitAnimation.h"
#include "table/window/PopupButtons.h"
#include "table/window/UiActiveDisabledButton.h"
#include "ui/windows/AbstractWindowView.h"

namespace table
{

/// The doubling cube, and either the question to the user or the answer of the computer.
class DoubleScoreWindowView final : public ui::AbstractWindowView, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("AboveBar", &DoubleScoreWindowView::m_aboveBar);
        type("Cube", &DoubleScoreWindowView::m_cube);
        type("Description", &DoubleScoreWindowView::m_description);
        type("Question", &DoubleScoreWindowView::m_question);
        type("Answer", &DoubleScoreWindowView::m_answer);
        type("AnswerSign", &DoubleScoreWindowView::m_answerSign);
        type("ContinueLook", &DoubleScoreWindowView::m_continueLook);
    }

    void SetOffer(game::PlayerTypes offering, int multiplier);
    void SubscribeQuestion(ui::Action onAccept, ui::Action onDecline);
    /// Only now the user can go on.
    void ShowAnswer(bool isAccepted, ui::Action onContinue);

    void OnSizeChanged() override { PutAboveBar(); }

protected:
    void OnCreated() override { PutAboveBar(); }
    void OnUnsubscribe() override;

private:
    /// The buttons end where the phone's own bar begins.
    void PutAboveBar();

    engine::ObjectRef<engine::Object> m_aboveBar;
    engine::ObjectRef<engine::Image> m_cube;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<PopupButtons> m_question;
    engine::ObjectRef<PopupButtons> m_answer;
    engine::ObjectRef<DoubleScoreWaitAnimation> m_answerSign;
    engine::ObjectRef<UiActiveDisabledButton> m_continueLook;
};

} // namespace table
