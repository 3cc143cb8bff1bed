/*
 * Turns text from files into values and looks up the component types that files may name. Most
 * readers throw on text that doesn't fit, while strings are taken as they are. The lookups walk
 * one shared list, which Registered fills, and give null when nothing matches.
 */
#include "engine/Type.h"

#include <fmt/format.h>

namespace engine
{

namespace
{

template <class Number>
Number ParseTrimmed(std::string_view text)
{
    const auto number = TryParseNumber<Number>(Trim(text));
    if (!number) throw std::runtime_error("not a number");
    return *number;
}

} // namespace

void ReadNumbers(std::string_view text, std::span<float> numbers)
{
    // Counts on past the end of the span without parsing, so the message can tell the true number:
    // "1 2 3 4" for three gives "3 numbers expected, 4 given".
    std::size_t count = 0;
    for (text = Trim(text); !text.empty(); ++count)
    {
        // After the last number no blank is found; the limit keeps the second substr within the
        // text.
        const std::size_t end = std::min(text.find_first_of(" \n\r\t"), text.size());
        if (count < numbers.size()) numbers[count] = ParseTrimmed<float>(text.substr(0, end));
        text = Trim(text.substr(end));
    }
    if (count != numbers.size())
        throw std::runtime_error(fmt::format("{} numbers expected, {} given", numbers.size(), count));
}

Colour ParseColour(std::string_view text)
{
    const auto colour = TryParseColour(text);
    if (!colour) throw std::runtime_error("#RRGGBB or #RRGGBBAA expected");
    return *colour;
}

void ReadValue(std::string_view text, bool& value, const ValueScope&)
{
    // Compared untrimmed, so blanks around the word make it throw.
    if (text != "true" && text != "false") throw std::runtime_error("true or false expected");
    value = text == "true";
}

void ReadValue(std::string_view text, int& value, const ValueScope&)
{
    value = ParseTrimmed<int>(text);
}

void ReadValue(std::string_view text, float& value, const ValueScope&)
{
    value = ParseTrimmed<float>(text);
}

void ReadValue(std::string_view text, std::string& value, const ValueScope&)
{
    value = text;
}

void ReadValue(std::string_view text, Vector2& value, const ValueScope&)
{
    // Read into a local array first, so value keeps its old content when ReadNumbers throws
    // halfway.
    std::array<float, 2> numbers;
    ReadNumbers(text, numbers);
    value = {numbers[0], numbers[1]};
}

void ReadValue(std::string_view text, Vector3& value, const ValueScope&)
{
    std::array<float, 3> numbers;
    ReadNumbers(text, numbers);
    value = {numbers[0], numbers[1], numbers[2]};
}

void ReadValue(std::string_view text, Colour& value, const ValueScope&)
{
    value = ParseColour(text);
}

void ReadValue(std::string_view text, ObjectRef<Object>& value, const ValueScope& scope)
{
    value = scope.FindObject(text);
}

const ComponentType::Field* ComponentType::Find(std::string_view name) const
{
    // The last one wins, so a subclass may read a field of its base in its own way.
    const auto field = std::ranges::find(Fields.rbegin(), Fields.rend(), name, &Field::Name);
    return field == Fields.rend() ? nullptr : &*field;
}

const ComponentType* ComponentType::Named(std::string_view name)
{
    for (const auto& type : List())
        if (type->Name == name) return type.get();
    return nullptr;
}

const ComponentType* ComponentType::Of(const Component& component)
{
    // typeid gives the actual class, not Component. The match is exact: a subclass that isn't
    // registered is not found as its base.
    return Of(std::type_index(typeid(component)));
}

const ComponentType* ComponentType::Of(std::type_index id)
{
    for (const auto& type : List())
        if (type->Id == id) return type.get();
    return nullptr;
}

const std::vector<std::unique_ptr<ComponentType>>& ComponentType::All()
{
    return List();
}

std::vector<std::unique_ptr<ComponentType>>& ComponentType::List()
{
    // Made on first use, so registrations during static initialisation find it ready in whatever
    // order they run. The unique_ptr elements keep pointers to types valid while the list grows.
    static std::vector<std::unique_ptr<ComponentType>> list;
    return list;
}

} // namespace engine
