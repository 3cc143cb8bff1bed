/*
 * Turns the place attributes of a tag into anchors, offsets and sizes of a Placement. A
 * TemplatePlace carries the layout, the box of the object around and the corner from which boxes
 * count, and it changes as tags are applied from the outside in. Boxes count y downwards from the
 * upper left, a Placement counts it upwards, and ApplyBox converts between the two.
 */
#include "engine/TemplatePlace.h"

#include "engine/Type.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

namespace engine
{

namespace
{

// Anchors along one axis as parts of the parent, from 0 at the left or bottom to 1 at the right or
// top. With Min and Max apart, the object grows with its parent.
struct HoldChoice
{
    std::string_view Name;
    Axis Along;
    float Min, Max;
};

constexpr HoldChoice HoldChoices[] = {
    {"Left", Axis::Horizontal, 0, 0},
    {"Centre", Axis::Horizontal, 0.5f, 0.5f},
    {"Right", Axis::Horizontal, 1, 1},
    {"Wide", Axis::Horizontal, 0, 1},
    {"Bottom", Axis::Vertical, 0, 0},
    {"Middle", Axis::Vertical, 0.5f, 0.5f},
    {"Top", Axis::Vertical, 1, 1},
    {"High", Axis::Vertical, 0, 1},
};

struct HeldAnchors
{
    Vector2 Min{0.5f, 0.5f};
    Vector2 Max{0.5f, 0.5f};
};

// Each word sets one axis, and an axis without a word stays in the middle. "Right High" gives Min
// 1, 0 and Max 1, 1. Words are parted by exactly one blank; an empty word between two blanks
// throws.
HeldAnchors ReadHold(std::string_view words)
{
    HeldAnchors anchors;
    while (!words.empty())
    {
        const std::size_t end = std::min(words.find(' '), words.size());
        const auto choice = std::ranges::find(HoldChoices, words.substr(0, end), &HoldChoice::Name);
        if (choice == std::end(HoldChoices)) throw std::runtime_error("Hold: no such choice");

        float Vector2::*const along = choice->Along == Axis::Horizontal ? &Vector2::X : &Vector2::Y;
        anchors.Min.*along = choice->Min;
        anchors.Max.*along = choice->Max;
        // The last word has no blank behind it, and remove_prefix must not go beyond the end.
        words.remove_prefix(std::min(end + 1, words.size()));
    }
    return anchors;
}

Vector2 ReadPair(const pugi::xml_attribute& attribute, Vector2 other)
{
    if (!attribute) return other;

    std::array<float, 2> numbers;
    ReadNumbers(attribute.value(), numbers);
    return {numbers[0], numbers[1]};
}

/// Names and indices with '/' between them.
const nlohmann::json& FindInLayout(const nlohmann::json& layout, std::string_view path)
{
    const nlohmann::json* found = &layout;
    while (!path.empty())
    {
        const std::size_t end = std::min(path.find('/'), path.size());
        const std::string step(path.substr(0, end));
        const auto index = TryParseNumber<std::size_t>(step);
        // A number counts as an index in arrays alone; in an object "0" is looked up as a key.
        if (found->is_array() && index && *index < found->size())
            found = &(*found)[*index];
        else if (found->is_object() && found->contains(step))
            found = &(*found)[step];
        else
            throw std::runtime_error(fmt::format("the layout has no {}", step));
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return *found;
}

} // namespace

bool TemplatePlace::Knows(std::string_view attribute)
{
    constexpr std::string_view Attributes[] = {"Box", "Size", "Position", "Hold", "Corner"};
    return std::ranges::find(Attributes, attribute) != std::end(Attributes);
}

void TemplatePlace::TakeLayout(const nlohmann::json& layout, std::string_view path)
{
    // Keeps a pointer, so the layout must outlive this place and its copies.
    m_layout = &FindInLayout(layout, path);
    // The canvas becomes the box around, against which the next Box is measured.
    if (const auto canvas = m_layout->find("canvas"); canvas != m_layout->end())
        m_box = {0, 0, canvas->at(0), canvas->at(1)};
}

void TemplatePlace::Apply(const pugi::xml_node& tag, Placement& target)
{
    // Size or Position goes before Box. With none of them the target stays as it is.
    if (tag.attribute("Size") || tag.attribute("Position"))
        ApplySize(tag, target);
    else if (tag.attribute("Box"))
        ApplyBox(tag, target);
    // Comes last, when m_box is this object's own box.
    if (std::string_view(tag.attribute("Corner").value()) == "own") m_corner = m_box.Min();
}

void TemplatePlace::ApplySize(const pugi::xml_node& tag, Placement& target)
{
    const Vector2 size = ReadPair(tag.attribute("Size"), target.SizeDelta());
    // Takes Min for both anchors, so the object keeps its size even with Wide or High.
    target.SetAnchors(ReadHold(tag.attribute("Hold").value()).Min);
    target.SetSizeDelta(size);
    target.SetAnchoredPosition(ReadPair(tag.attribute("Position"), {}));
    // The object's place on the layout is unknown here, so boxes below count from its own upper
    // left corner.
    m_box = {0, 0, size.X, size.Y};
    m_corner = {};
}

void TemplatePlace::ApplyBox(const pugi::xml_node& tag, Placement& target)
{
    // ReadBox runs before the exchange; parent is then the box around, and m_box the new one for
    // the tags inside.
    const Rect parent = std::exchange(m_box, ReadBox(tag.attribute("Box").value()));
    const HeldAnchors anchors = ReadHold(tag.attribute("Hold").value());
    // Measured from the parent's lower left corner. The box "50 0 50 40" in 100 by 200 gives lower
    // 50, 160 and upper 100, 200. With "Right High" the offsets are -50, 160 and 0, 0.
    const Vector2 lower{m_box.X - parent.X, parent.Top() - m_box.Top()};
    const Vector2 upper = lower + m_box.Size();
    target.SetAnchors(anchors.Min, anchors.Max);
    target.SetOffsets(lower - parent.Size() * anchors.Min, upper - parent.Size() * anchors.Max);
}

Rect TemplatePlace::ReadBox(std::string_view text) const
{
    std::array<float, 4> numbers;
    // Text of digits, dots, minus signs and blanks is read as four numbers; anything else is a
    // path in the layout. Both count from m_corner.
    if (text.find_first_not_of("0123456789.- ") == text.npos)
        ReadNumbers(text, numbers);
    else
    {
        if (!m_layout) throw std::runtime_error("there is no layout here");
        numbers = FindInLayout(*m_layout, text).get<std::array<float, 4>>();
    }
    return {numbers[0] + m_corner.X, numbers[1] + m_corner.Y, numbers[2], numbers[3]};
}

} // namespace engine
