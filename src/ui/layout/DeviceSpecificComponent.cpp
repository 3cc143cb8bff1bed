/*
 * Reads settings for phone and tablet from text and puts the set that fits the device onto an
 * object. The shared base applies them at creation and again when the orientation changes; each
 * settings type has its own way of writing them to a layout component or to the object's place.
 * Reading goes through one helper that deals out blank-separated words to the fields in order, so
 * the order of the arguments is the file format.
 */
#include "ui/layout/DeviceSpecificComponent.h"

#include "core/di/GlobalContext.h"
#include "engine/Type.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

void DeviceSpecificComponent::OnCreated()
{
    // Without a windows manager there is nothing to subscribe to, and the settings are applied
    // just once, below.
    if (auto* windows = core::GlobalContext::Current().GetInstance<WindowsManager>())
        m_orientationChanged =
            windows->OrientationChanged().Subscribe([this](VellScreenOrientation) { Apply(); });
    Apply();
}

// The template declares ApplyTo without a general body, so a new settings type needs a
// specialisation like this one, or the program does not link.
template <>
void DeviceSpecificSettings<LayoutElementSettings>::ApplyTo(
    engine::Object& object, const LayoutElementSettings& settings)
{
    auto* element = object.Find<engine::LayoutElement>();
    // An object without the matching component is left as it is.
    if (!element) return;

    element->SetMin(settings.Min);
    element->SetPreferred(settings.Preferred);
    element->SetFlexible(settings.Flexible);
    element->SetPriority(settings.Priority);
}

template <>
void DeviceSpecificSettings<LayoutGroupSettings>::ApplyTo(
    engine::Object& object, const LayoutGroupSettings& settings)
{
    auto* group = object.Find<engine::LineLayout>();
    if (!group) return;

    group->SetSpacing(settings.Spacing);
    group->SetEdges(settings.Edges);
    group->SetControls(settings.ControlsWidth, settings.ControlsHeight);
    group->SetExpands(settings.ExpandsWidth, settings.ExpandsHeight);
}

template <>
void DeviceSpecificSettings<GridSettings>::ApplyTo(engine::Object& object, const GridSettings& settings)
{
    auto* grid = object.Find<engine::GridLayout>();
    if (!grid) return;

    grid->SetEdges(settings.Edges);
    grid->SetCellSize(settings.CellSize);
    grid->SetSpacing(settings.Spacing);
    grid->SetColumns(settings.Columns, settings.Rows);
    grid->SetStart(settings.StartCorner, settings.StartAxis);
    grid->SetAlignment(settings.Alignment);
}

template <>
void DeviceSpecificSettings<RectTransformSettings>::ApplyTo(
    engine::Object& object, const RectTransformSettings& settings)
{
    engine::Placement& place = object.Place();
    place.SetAnchors(settings.AnchorMin, settings.AnchorMax);
    place.SetPivot(settings.Pivot);
    place.SetSizeDelta(settings.SizeDelta);
    // Last, because the offset is measured from the anchors and pivot set above.
    place.SetAnchoredPosition(settings.AnchoredPosition);
}

template <>
void DeviceSpecificSettings<TransformSettings>::ApplyTo(
    engine::Object& object, const TransformSettings& settings)
{
    engine::Placement& place = object.Place();
    if (settings.IsLocal)
        place.SetLocalPosition(settings.Position);
    else
        place.SetPosition(settings.Position);
    // Only Z is used; the X and Y angles are read from the file but have no effect here.
    place.SetRotation(settings.Rotation.Z);
    place.SetScale(settings.Scale);
}

namespace
{

// How many words a field takes from the text. A new field type of several words needs its own
// entry, or it is handed only its first word.
template <class T>
constexpr int DeviceSpecificWords = 1;
template <>
constexpr int DeviceSpecificWords<engine::Vector2> = 2;
template <>
constexpr int DeviceSpecificWords<engine::Vector3> = 3;
template <>
constexpr int DeviceSpecificWords<engine::Padding> = 4;

/// Each field takes as many words as it needs.
void ReadFields(std::string_view text, const engine::ValueScope& scope, auto&... fields)
{
    const auto read = [&]<class T>(T& field)
    {
        constexpr std::string_view Blanks = " \n\r\t";
        // A search that finds nothing gives npos, the largest value, so min turns it into the end
        // of the text.
        const std::size_t begin = std::min(text.find_first_not_of(Blanks), text.size());
        std::size_t end = begin;
        // Each round skips blanks and then one word. With " 5 0 5 0 true" and four words, the end
        // lands after the second 0 and "true" is left for the next field.
        for (int word = 0; word < DeviceSpecificWords<T>; ++word)
            end = std::min(text.find_first_of(Blanks, text.find_first_not_of(Blanks, end)), text.size());
        // No words left: the field keeps the value it came with, which is how trailing values can
        // be omitted.
        if (begin == text.size()) return;

        using engine::ReadValue;
        ReadValue(text.substr(begin, end - begin), field, scope);
        text.remove_prefix(end);
    };
    (read(fields), ...);
    // Seven words fill the layout element settings; an eighth ends up here instead of being
    // dropped silently.
    if (text.find_first_not_of(" \n\r\t") != text.npos) throw std::runtime_error("more values than fields");
}

} // namespace

void ReadValue(std::string_view text, LayoutElementSettings& value, const engine::ValueScope& scope)
{
    ReadFields(text, scope, value.Min, value.Preferred, value.Flexible, value.Priority);
}
void ReadValue(std::string_view text, LayoutGroupSettings& value, const engine::ValueScope& scope)
{
    // Nine words: one for the spacing, four for the edges, one for each flag.
    ReadFields(text, scope, value.Spacing, value.Edges, value.ControlsWidth, value.ControlsHeight,
        value.ExpandsWidth, value.ExpandsHeight);
}
void ReadValue(std::string_view text, GridSettings& value, const engine::ValueScope& scope)
{
    // Thirteen words: four edges, two pairs, then five single ones.
    ReadFields(text, scope, value.Edges, value.CellSize, value.Spacing, value.Columns, value.Rows,
        value.StartCorner, value.StartAxis, value.Alignment);
}
void ReadValue(std::string_view text, RectTransformSettings& value, const engine::ValueScope& scope)
{
    ReadFields(
        text, scope, value.AnchorMin, value.AnchorMax, value.Pivot, value.SizeDelta, value.AnchoredPosition);
}
void ReadValue(std::string_view text, TransformSettings& value, const engine::ValueScope& scope)
{
    ReadFields(text, scope, value.Position, value.Rotation, value.Scale, value.IsLocal);
}

} // namespace ui

template struct engine::Registered<ui::DeviceSpecificLayoutElement>;
template struct engine::Registered<ui::DeviceSpecificLayoutGroup>;
template struct engine::Registered<ui::DeviceSpecificGridLayout>;
template struct engine::Registered<ui::DeviceSpecificRectTransform>;
template struct engine::Registered<ui::DeviceSpecificTransform>;
