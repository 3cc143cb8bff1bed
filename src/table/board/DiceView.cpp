#include "table/board/DiceView.h"

#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "engine/input/TouchBox.h"

namespace table
{

using engine::Ease;
using engine::Tween;
using game::DiceStates;
using game::Motion;

void DiceView::Init(const engine::Rect& place, bool isNewOnboardingEnabled)
{
    m_pivot = place;
    m_isNewOnboardingEnabled = isNewOnboardingEnabled;
    UpdatePosition();
    SetState(DiceStates::Hidden, Motion::Instant);
}

void DiceView::UpdatePosition()
{
    Place().SetLocalPosition(m_pivot.Centre());
    Place().SetScale(FullScale());
}

void DiceView::SetSide(int side)
{
    m_side = side;
    m_face->SetSprite(SpriteOf(side));
}

void DiceView::SetState(DiceStates state, Motion motion)
{
    // A die that can't be seen leaves the tap to the cloth.
    Owner().Find<engine::TouchBox>()->SetEnabled(state != DiceStates::Hidden);
    if (state != DiceStates::Hidden) Owner().SetActive(true);
    if (m_canNotUseOverlay && state != DiceStates::CanNotUse) m_canNotUseOverlay->Owner().SetActive(false);

    switch (state)
    {
    case DiceStates::Hidden:
        SetColour(m_hiddenColour, motion);
        if (motion == Motion::Instant) Owner().SetActive(false);
        break;
    case DiceStates::Active:
        SetColour(m_activeColour, motion);
        break;
    case DiceStates::Used:
        SetColour(m_usedColour, Motion::Animated);
        break;
    case DiceStates::CanNotUse:
        ShowCanNotUse();
        break;
    }
}

void DiceView::ShowCanNotUse()
{
    if (!m_isNewOnboardingEnabled) return SetColour(m_usedColour, Motion::Animated);
    if (!m_canNotUseOverlay) return SetColour(m_canNotUseColour, Motion::Animated);
    if (m_canNotUseOverlay->Owner().IsActiveSelf()) return;

    m_canNotUseOverlay->Owner().SetActive(true);
    m_canNotUseOverlay->SetColour(engine::Colour().WithAlpha(0));
    Tween::Fade(
        engine::ObjectRef<engine::ITinted>(m_canNotUseOverlay), 1, m_changeColourDuration, Ease::InOutQuad);
}

void DiceView::SetColour(engine::Colour colour, Motion motion)
{
    m_colourChanging.Complete();
    if (motion == Motion::Instant) return Paint(colour);

    m_colourChanging = Tween::Value(
        m_face->GetColour(), colour, m_changeColourDuration, [this](engine::Colour now) { Paint(now); },
        Ease::InOutQuad)
                           .TiedTo(*this);
}

void DiceView::Paint(engine::Colour colour)
{
    m_face->SetColour(colour);
    m_shadow->SetColour(colour);
}

Tween DiceView::Appear(float from, float to, float smallScale, float seconds, Ease ease)
{
    const auto show = [this, smallScale](float share)
    {
        Paint(m_activeColour.WithAlpha(m_activeColour.A * std::clamp(share, 0.f, 1.f)));
        Place().SetScale(FullScale() * engine::Lerp(smallScale, 1, share));
    };
    m_colourChanging.Kill();
    show(from);
    return Tween::Value(from, to, seconds, show, ease).TiedTo(*this);
}

void DiceView::PlayFirstMoveShowAnimation(std::function<void()> onFinish)
{
    Appear(0, 1, 0, m_firstMoveDuration, m_firstMoveShowEase)
        .After(m_firstMoveDelay)
        .OnComplete(std::move(onFinish));
}

void DiceView::PlayFirstMoveHideAnimation(std::function<void()> onFinish)
{
    Appear(1, 0, 0, m_firstMoveDuration, m_firstMoveHideEase)
        .After(m_firstMoveDelay)
        .OnComplete(
            [this, onFinish = std::move(onFinish)]
            {
                Place().SetScale(FullScale());
                onFinish();
            });
}

} // namespace table

template struct engine::Registered<table::DiceView>;
