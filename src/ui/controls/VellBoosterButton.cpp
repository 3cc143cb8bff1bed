#include "ui/controls/VellBoosterButton.h"

#include "engine/Type.h"
#include "localization/CounterText.h"
#include "ui/ControlsCurve.h"

namespace ui
{

void VellBoosterButton::SetData(const VellBoosterButtonData& data)
{
    m_data = data;
    Badge().SetText(BadgeText());
    FadeBackgrounds(0);
}

void VellBoosterButton::UpdateAmount(int newAmount, bool moveUp)
{
    m_data.Amount = newAmount;
    Badge().Slide(BadgeText(), moveUp);
    FadeBackgrounds(0.3);
}

bool VellBoosterButton::IsAd() const
{
    return m_data.Layout == VellBoosterButtonData::ButtonLayout::AdBackground && m_data.Amount == 0;
}

std::string VellBoosterButton::BadgeText() const
{
    if (IsAd()) return localization::CounterText(m_data.AdIncreaseAmount, "um_counter", 1, true);
    if (m_data.Amount == 0 && m_data.ShowAdOnZero) return "Ad";
    return localization::CounterText(m_data.Amount, "um_counter", 1, false);
}

void VellBoosterButton::FadeBackgrounds(double duration)
{
    m_fading.Complete();
    const engine::Sequence fading(*this);
    const auto fade = [&](engine::Image& image, bool isSeen)
    {
        fading.Join(engine::Tween::Fade(
            engine::ObjectRef<engine::ITinted>(image), float(isSeen), duration, ControlsCurve()));
    };
    fade(Background(), !IsAd());
    fade(*m_backgroundAd, IsAd());
    fade(*m_iconAd, IsAd());
    m_fading = fading;
    if (duration == 0) m_fading.Complete();
}

void VellBoosterButton::SetColours(const Colours& colours)
{
    BadgeButton::SetColours(colours);
    SetHue(*m_backgroundAd, colours.Background);
    SetHue(*m_iconAd, colours.Accent);
}

} // namespace ui

template struct engine::Registered<ui::VellBoosterButton>;
