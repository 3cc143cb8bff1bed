#include "ui/layout/DeviceSpecificComponent.h"

#include "core/di/GlobalContext.h"
#include "engine/Type.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

void DeviceSpecificComponent::OnCreated()
{
    if (auto* windows = core::GlobalContext::Current().GetInstance<WindowsManager>())
        m_orientationChanged =
            windows->OrientationChanged().Subscribe([this](VellScreenOrientation) { Apply(); });
    Apply();
}

template <>
void DeviceSpecificSettings<LayoutElementSettings>::ApplyTo(
    engine::Object& object, const LayoutElementSettings& settings)
{
    auto* element = object.Find<engine::LayoutElement>();
    if (!element) return;

    element->SetMin(settings.Min);
    element->SetPreferred(settings.Preferred);
    element->SetFlexible(settings.Flexible);
}

template <>
void DeviceSpecificSettings<LayoutGroupSettings>::ApplyTo(
    engine::Object& object, const LayoutGroupSettings& settings)
{
    auto* group = object.Find<engine::LineLayout>();
    if (!group) return;

    group->SetSpacing(settings.Spacing);
    group->SetEdges(settings.Edges);
}

template <>
void DeviceSpecificSettings<GridSettings>::ApplyTo(engine::Object& object, const GridSettings& settings)
{
    auto* grid = object.Find<engine::GridLayout>();
    if (!grid) return;

    grid->SetEdges(settings.Edges);
    grid->SetCellSize(settings.CellSize);
    grid->SetSpacing(settings.Spacing);
    grid->SetColumns(int(settings.Columns));
}

template <>
void DeviceSpecificSettings<RectTransformSettings>::ApplyTo(
    engine::Object& object, const RectTransformSettings& settings)
{
    engine::Placement& place = object.Place();
    place.SetAnchors(settings.AnchorMin, settings.AnchorMax);
    place.SetPivot(settings.Pivot);
    place.SetSizeDelta(settings.SizeDelta);
    place.SetAnchoredPosition(settings.AnchoredPosition);
}

template <>
void DeviceSpecificSettings<TransformSettings>::ApplyTo(
    engine::Object& object, const TransformSettings& settings)
{
    engine::Placement& place = object.Place();
    if (settings.IsLocal != 0)
        place.SetLocalPosition(settings.Position);
    else
        place.SetPosition(settings.Position);
    place.SetRotation(settings.Rotation.Z);
    place.SetScale(settings.Scale);
}

namespace
{

/// Such a record is nothing but numbers, in their order.
template <class T>
void ReadRecord(std::string_view text, T& value)
{
    static_assert(std::is_trivially_copyable_v<T> && alignof(T) == alignof(float));
    std::array<float, sizeof(T) / sizeof(float)> numbers;
    engine::ReadNumbers(text, numbers);
    value = std::bit_cast<T>(numbers);
}

} // namespace

void ReadValue(std::string_view text, LayoutElementSettings& value, const engine::ValueScope&)
{
    ReadRecord(text, value);
}
void ReadValue(std::string_view text, LayoutGroupSettings& value, const engine::ValueScope&)
{
    ReadRecord(text, value);
}
void ReadValue(std::string_view text, GridSettings& value, const engine::ValueScope&)
{
    ReadRecord(text, value);
}
void ReadValue(std::string_view text, RectTransformSettings& value, const engine::ValueScope&)
{
    ReadRecord(text, value);
}
void ReadValue(std::string_view text, TransformSettings& value, const engine::ValueScope&)
{
    ReadRecord(text, value);
}

} // namespace ui

template struct engine::Registered<ui::DeviceSpecificLayoutElement>;
template struct engine::Registered<ui::DeviceSpecificLayoutGroup>;
template struct engine::Registered<ui::DeviceSpecificGridLayout>;
template struct engine::Registered<ui::DeviceSpecificRectTransform>;
template struct engine::Registered<ui::DeviceSpecificTransform>;
