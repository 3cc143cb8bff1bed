#include "table/hints/DiceHighlightController.h"

#include "engine/Type.h"
#include "table/board/DiceView.h"
#include "ui/ControlsCurve.h"

namespace table
{

namespace
{

constexpr float GlowFadeDuration = 0.4f; // seconds
constexpr float SizeToDice = 1.15f;

} // namespace

void DiceHighlightController::Show(const DiceView& dice)
{
    m_isShown = true;
    m_fading.Kill();
    Owner().SetParent(dice.FaceObject(), engine::Keep::LocalPlace);
    Owner().SetActive(true);
    m_glow->Place().SetSize(dice.FaceObject().Place().Size() * SizeToDice);
    m_glow->SetColour(m_glow->GetColour().WithAlpha(0));
    m_fading = engine::Tween::Fade(
        engine::ObjectRef<engine::ITinted>(m_glow), 1, GlowFadeDuration, ui::ControlsCurve())
                   .RealTime();
}

void DiceHighlightController::Hide()
{
    if (!std::exchange(m_isShown, false)) return;

    m_fading.Kill();
    m_fading = engine::Tween::Fade(
        engine::ObjectRef<engine::ITinted>(m_glow), 0, GlowFadeDuration, ui::ControlsCurve())
                   .RealTime()
                   .OnComplete([this] { Owner().SetActive(false); });
}

} // namespace table

template struct engine::Registered<table::DiceHighlightController>;
