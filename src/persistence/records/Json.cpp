/*
 * Holds the parts of JSON writing and reading that need the full nlohmann library, so that the
 * templates in the header get by with its forward declarations. A text is first scanned for its
 * size and depth, then parsed into a tree, and the caller's function walks that tree through
 * JsonNode, which only refers to it. Exceptions thrown on the way end in ReadJson as a failed
 * Outcome.
 */
#include "persistence/records/Json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace persistence
{

/// In the order of the text. Whoever reads a record goes through them all and looks for none.
template <class Name, class Value, class Less, class Allocator>
struct detail::JsonMembers : nlohmann::ordered_map<Name, Value, Less, Allocator>
{
    using nlohmann::ordered_map<Name, Value, Less, Allocator>::ordered_map;

    /// The parser's. To look for an earlier member of that name takes longer with each.
    Value& operator[](const Name& name) { return this->emplace_back(name, Value()).second; }
};

void CheckJsonRoom(std::string_view text)
{
    constexpr int MostLevels = 64, MostValues = 1'000'000;
    int level = 0, values = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        const char letter = text[i];
        if (letter == '"') isInText = !isInText;
        if (isInText)
        {
            // Skips the escaped letter, so that \" doesn't end the text.
            if (letter == '\\') ++i;
            continue;
        }
        const bool begins = letter == '[' || letter == '{';
        level += begins;
        level -= letter == ']' || letter == '}';
        // A filled list has one comma fewer than elements, and its bracket makes up for that:
        // [1,2,3] counts as 3.
        values += begins || letter == ',';
        if (level > MostLevels) throw SerializationError("The JSON text has too many levels");
        if (values > MostValues) throw SerializationError("The JSON text has too many values");
    }
}

} // namespace persistence

namespace persistence::detail
{

void JsonWriter::PutKey(std::string_view key)
{
    PutComma();
    PutScalar(key);
    Text += ':';
}

// Apart from double, so that 0.1f is written as 0.1 and not with the digits that widening adds.
// JSON has no infinity or NaN, hence null.
void JsonWriter::PutScalar(float number)
{
    Text += std::isfinite(number) ? fmt::format("{}", number) : "null";
}

void JsonWriter::PutScalar(double number)
{
    Text += std::isfinite(number) ? fmt::format("{}", number) : "null";
}

void JsonWriter::PutScalar(std::string_view text)
{
    // With replace, bytes that aren't UTF-8 become U+FFFD; by default dump would throw on them.
    Text += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

bool JsonNode::IsNull() const
{
    return m_value.is_null();
}

std::string JsonNode::TakeText() const
{
    // Checked here because ScalarText answers an empty text for these, which would pass for a real
    // one.
    if (m_value.is_structured()) throw SerializationError("Can't convert an object or array to a text");
    return ScalarText();
}

std::string JsonNode::ScalarText() const
{
    if (m_value.is_structured()) return {};
    return m_value.is_string() ? m_value.get<std::string>() : m_value.dump();
}

void JsonNode::ForEachMember(const std::function<void(const std::string&, JsonNode)>& call) const
{
    if (!m_value.is_object())
        throw SerializationError(fmt::format("An object is expected, not {}", m_value.type_name()));
    for (const auto& [name, member] : m_value.items())
        call(name, JsonNode(member));
}

void JsonNode::ForEachElement(const std::function<void(JsonNode)>& call) const
{
    if (!m_value.is_array())
        throw SerializationError(fmt::format("An array is expected, not {}", m_value.type_name()));
    for (const auto& element : m_value)
        call(JsonNode(element));
}

Outcome ReadJson(std::string_view text, const std::function<void(JsonNode)>& take)
{
    try
    {
        // Has to precede the parser, which would already build the whole tree in memory.
        CheckJsonRoom(text);
        const auto parsed = Json::parse(text);
        // The nodes refer into parsed and must not be kept beyond this call.
        take(JsonNode(parsed));
        return {};
    }
    catch (const std::exception& error)
    {
        return Outcome::Failed(error.what());
    }
}

} // namespace persistence::detail
