#pragma once

#include "ui/controls/BadgeButton.h"

namespace ui
{

struct VellBoosterButtonData
{
    enum class ButtonLayout
    {
        Normal = 0,
        AdBackground = 1, ///< without any left, the whole button offers an advertisement
    };

    ButtonLayout Layout = ButtonLayout::Normal;
    int Amount = 0;
    bool ShowAdOnZero = false;
    int AdIncreaseAmount = 0; ///< what an advertisement brings
};

/// Says how many of something are left, or how to get more.
class VellBoosterButton final : public BadgeButton
{
public:
    static void Describe(auto& type)
    {
        BadgeButton::Describe(type);
        type("BackgroundAd", &VellBoosterButton::m_backgroundAd);
        type("IconAd", &VellBoosterButton::m_iconAd);
    }

    void SetData(const VellBoosterButtonData& data);
    void UpdateAmount(int newAmount, bool moveUp);

protected:
    void SetColours(const Colours& colours) override;

private:
    std::string BadgeText() const;
    bool IsAd() const;
    void FadeBackgrounds(double duration);

    VellBoosterButtonData m_data;
    engine::ObjectRef<engine::Image> m_backgroundAd;
    engine::ObjectRef<engine::Image> m_iconAd;
    engine::Tween m_fading;
};

} // namespace ui
