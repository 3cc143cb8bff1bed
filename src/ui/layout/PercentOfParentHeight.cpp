#include "ui/layout/PercentOfParentHeight.h"

#include "engine/Type.h"
#include "ui/windows/IWindowsManager.h"

namespace ui
{

void PercentOfParentHeight::SetPercent(float percent)
{
    m_percent = percent;
    Calculate();
}

void PercentOfParentHeight::SetPercentOnLandscape(float percent)
{
    m_percentOnLandscape = percent;
    Calculate();
}

void PercentOfParentHeight::SetChangeOnLandscape(bool isChanging)
{
    m_changeOnLandscape = isChanging;
    Calculate();
}

void PercentOfParentHeight::OnStarted()
{
    if (m_safeArea) m_applied = m_safeArea->Applied.Subscribe([this] { Calculate(); });
    if (auto* windows = Owner().FindAbove<IWindowsManager>())
        m_orientationChanged =
            windows->OrientationChanged().Subscribe([this](VellScreenOrientation) { Calculate(); });
    Calculate();
}

void PercentOfParentHeight::Calculate()
{
    const engine::Object* parent = Owner().Parent();
    if (!parent) return;

    const auto* windows = Owner().FindAbove<IWindowsManager>();
    const bool isLandscape =
        windows && (int(windows->Orientation()) & int(VellScreenOrientation::Portrait)) == 0;
    const float percent = m_changeOnLandscape && isLandscape ? m_percentOnLandscape : m_percent;
    const float height = parent->Place().Size().Y;
    float y = height * percent / 100 - height * Place().AnchorMin().Y;
    if (m_safeArea && m_safeArea->IsApplied() && m_safeArea->Bottom())
        y += m_safeArea->Bottom()->Place().Size().Y;
    Place().SetAnchoredPosition({Place().AnchoredPosition().X, y});
}

} // namespace ui

template struct engine::Registered<ui::PercentOfParentHeight>;
