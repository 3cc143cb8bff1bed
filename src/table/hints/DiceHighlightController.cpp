#include "table/hints/DiceHighlightController.h"

#include "engine/Type.h"
#include "table/board/DiceView.h"

namespace table
{

namespace
{

constexpr float GlowFadeDuration = 0.4f; // seconds
constexpr float SizeToDice = 1.15f;

const engine::Ease GlowCurve = engine::Ease::Bezier(0.25, 0.1, 0.25, 1);

} // namespace

void DiceHighlightController::Show(const DiceView& dice)
{
    m_isShown = true;
    m_fading.Kill();
    Owner().SetParent(dice.FaceObject(), engine::Keep::LocalPlace);
    Owner().SetActive(true);
    m_glow->Place().SetSize(dice.FaceObject().Place().Size() * SizeToDice);
    m_glow->SetColour(m_glow->GetColour().WithAlpha(0));
    m_fading = engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_glow), 1, GlowFadeDuration, GlowCurve)
                   .RealTime();
}

void DiceHighlightController::Hide()
{
    if (!std::exchange(m_isShown, false)) return;

    m_fading.Kill();
    m_fading = engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_glow), 0, GlowFadeDuration, GlowCurve)
                   .RealTime()
                   .OnComplete([this] { Owner().SetActive(false); });
}

} // namespace table

template struct engine::Registered<table::DiceHighlightController>;
