#pragma once

#include "engine/canvas/LayoutGroup.h"
#include "ui/layout/DeviceSpecificValue.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Applies values that depend on the device: when it is made, and whenever the device is turned.
class DeviceSpecificComponent : public engine::Component
{
protected:
    virtual void Apply() = 0;
    void OnCreated() override;

private:
    engine::Subscription m_orientationChanged;
};

// What a file gives for each of the three cases: the fields in this order, parted by blanks. Those at the end
// may be missing.

struct LayoutElementSettings
{
    engine::Vector2 Min{-1, -1}, Preferred{-1, -1}, Flexible{-1, -1};
    int Priority = 0;
};
struct LayoutGroupSettings
{
    float Spacing = 0;
    engine::Padding Edges;
    bool ControlsWidth = false, ControlsHeight = false, ExpandsWidth = false, ExpandsHeight = false;
};
struct GridSettings
{
    engine::Padding Edges;
    engine::Vector2 CellSize, Spacing;
    int Columns = 0, Rows = 0;
    engine::GridCorner StartCorner = engine::GridCorner::UpperLeft;
    engine::Axis StartAxis = engine::Axis::Horizontal;
    engine::ChildAlignment Alignment = engine::ChildAlignment::UpperLeft;
};
struct RectTransformSettings
{
    engine::Vector2 AnchorMin{0.5f, 0.5f}, AnchorMax{0.5f, 0.5f}, Pivot{0.5f, 0.5f}, SizeDelta,
        AnchoredPosition;
};

/// Angles and scale about all axes; flat things turn about the last one only.
struct TransformSettings
{
    engine::Vector3 Position, Rotation, Scale{1, 1, 1};
    bool IsLocal = true;
};

/// Gives one of its object's components, or its place, the settings of the device.
template <class Settings>
class DeviceSpecificSettings : public DeviceSpecificComponent
{
public:
    static void Describe(auto& type)
    {
        type("Phone", &DeviceSpecificSettings::m_phone);
        type("TabletPortrait", &DeviceSpecificSettings::m_tabletPortrait);
        type("TabletLandscape", &DeviceSpecificSettings::m_tabletLandscape);
    }

protected:
    void Apply() override
    {
        ApplyTo(Owner(), DeviceSpecificValue<Settings>{m_phone, m_tabletPortrait, m_tabletLandscape}.Value());
    }

private:
    static void ApplyTo(engine::Object& object, const Settings& settings);

    Settings m_phone, m_tabletPortrait, m_tabletLandscape;
};

class DeviceSpecificLayoutElement final : public DeviceSpecificSettings<LayoutElementSettings>
{
};
class DeviceSpecificLayoutGroup final : public DeviceSpecificSettings<LayoutGroupSettings>
{
};
class DeviceSpecificGridLayout final : public DeviceSpecificSettings<GridSettings>
{
};
class DeviceSpecificRectTransform final : public DeviceSpecificSettings<RectTransformSettings>
{
};
class DeviceSpecificTransform final : public DeviceSpecificSettings<TransformSettings>
{
};

} // namespace ui
