#pragma once

#include "ui/windows/SafeAreaBorders.h"

namespace ui
{

/// Keeps its object at a share of its parent's height, above the unsafe band at the bottom.
class PercentOfParentHeight final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Percent", &PercentOfParentHeight::m_percent);
        type("PercentOnLandscape", &PercentOfParentHeight::m_percentOnLandscape);
        type("ChangeOnLandscape", &PercentOfParentHeight::m_changeOnLandscape);
        type("SafeArea", &PercentOfParentHeight::m_safeArea);
    }

    void SetPercent(float percent);
    void SetPercentOnLandscape(float percent);
    void SetChangeOnLandscape(bool isChanging);
    void Calculate();

protected:
    void OnStarted() override;

private:
    float m_percent = 0;
    float m_percentOnLandscape = 0;
    bool m_changeOnLandscape = false;
    engine::ObjectRef<SafeAreaBorders> m_safeArea;
    engine::Subscription m_applied;
    engine::Subscription m_orientationChanged;
};

} // namespace ui
