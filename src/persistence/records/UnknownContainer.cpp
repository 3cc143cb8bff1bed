/*
 * Turns a container into JSON, or into a new copy of its bytes, without the record type it was
 * made from. Both ways hand ReadUnknownContainer a listener: one builds a JSON tree on a stack of
 * open levels, one lays the values out as bytes again, and one ignores them. The caller's output
 * is assigned only after the last read has succeeded, so a failure leaves it as it was.
 */
#include "persistence/records/UnknownContainer.h"

#include "persistence/records/Container.h"

#include <nlohmann/json.hpp>

namespace persistence
{

namespace
{

using nlohmann::ordered_json;

template <class T>
ordered_json JsonNumber(platform::BytesView value)
{
    T number;
    // Copied and not cast, because a value may begin at any address within the stored bytes.
    std::memcpy(&number, value.data(), sizeof(number));
    return number;
}

ordered_json JsonValue(TypeId type, platform::BytesView value)
{
    switch (type)
    {
    case TypeId::Bool:
        return value[0] == 1;
    case TypeId::Byte:
        return value[0];
    case TypeId::Short:
        return JsonNumber<std::int16_t>(value);
    case TypeId::UShort:
        return JsonNumber<std::uint16_t>(value);
    case TypeId::Int:
        return JsonNumber<std::int32_t>(value);
    case TypeId::UInt:
        return JsonNumber<std::uint32_t>(value);
    case TypeId::Long:
        return JsonNumber<std::int64_t>(value);
    case TypeId::ULong:
        return JsonNumber<std::uint64_t>(value);
    case TypeId::Float:
        return JsonNumber<float>(value);
    case TypeId::Text:
        return std::string(value.begin(), value.end());
    default:
        // Kinds without a case of their own, such as TwoBytes, are shown as a list of byte values.
        return std::vector<int>(value.begin(), value.end());
    }
}

// Builds the tree from the inside out: Begin opens a level, Value and Add fill the innermost one,
// and End closes it and adds it to the one around it. Root is set when the outermost level closes.
class JsonOfStoredValues final : public IStoredValues
{
public:
    explicit JsonOfStoredValues(const FieldNames& names) : m_names(names) {}

    ordered_json Root;

private:
    struct Level
    {
        TypeId Type;
        ordered_json Json;
        std::string Key; ///< of the next value; empty when a dictionary's key comes next
    };

    void Begin(TypeId type, std::size_t) override
    {
        const bool isList = type == TypeId::Array || type == TypeId::List;
        m_levels.push_back({type, isList ? ordered_json::array() : ordered_json::object(), {}});
    }
    void Field(std::uint8_t index) override
    {
        // Names are looked up by class id and field number together, since numbers repeat between
        // classes. Without a name the number becomes the key, such as "5".
        const auto name = m_names.find({std::uint8_t(m_levels.back().Type), index});
        m_levels.back().Key = name == m_names.end() ? std::to_string(index) : std::string(name->second);
    }
    void Value(TypeId type, platform::BytesView value) override { Add(JsonValue(type, value)); }
    void End(TypeId) override
    {
        // The finished JSON must be moved out and its level removed first, so that Add puts it
        // into the parent.
        ordered_json json = std::move(m_levels.back().Json);
        m_levels.pop_back();
        if (m_levels.empty())
            Root = std::move(json);
        else
            Add(std::move(json));
    }

    void Add(ordered_json json)
    {
        // Lists just grow. In an object, a value that meets an empty Key becomes the key, and the
        // next one is stored under it: for the entry 7 to -2, the first call sets Key to "7", the
        // second stores -2 and empties Key again for the next entry.
        Level& level = m_levels.back();
        if (level.Json.is_array())
            level.Json.push_back(std::move(json));
        else if (level.Key.empty())
            level.Key = json.is_string() ? json.get<std::string>() : json.dump();
        else
            level.Json[std::exchange(level.Key, {})] = std::move(json);
    }

    // Held by reference, so the names must outlive this object.
    const FieldNames& m_names;
    std::vector<Level> m_levels;
};

class NoStoredValues final : public IStoredValues
{
    void Begin(TypeId, std::size_t) override {}
    void Field(std::uint8_t) override {}
    void Value(TypeId, platform::BytesView) override {}
    void End(TypeId) override {}
};

// Writes values back in the order they are reported, adding the counts that Reader took off.
class BytesOfStoredValues final : public IStoredValues
{
public:
    platform::Bytes Content;

private:
    void Begin(TypeId type, std::size_t count) override
    {
        // Only collections store their count among the values. A record's field count belongs to
        // its class description, so it is left out here.
        if (type >= TypeId::FirstOfValues) PutCount(count);
    }
    void Field(std::uint8_t) override {}
    void Value(TypeId type, platform::BytesView value) override
    {
        if (type == TypeId::Text) PutCount(value.size());
        Content.insert(Content.end(), value.begin(), value.end());
    }
    void End(TypeId) override {}

    void PutCount(std::size_t count)
    {
        // Lowest byte first, as Reader takes it: 300 becomes 44 and 1.
        Content.push_back(std::uint8_t(count));
        Content.push_back(std::uint8_t(count >> 8));
    }
};

} // namespace

Outcome ShowContainer(platform::BytesView bytes, std::string& json,
    const std::function<FieldNames(const ContainerInfo&)>& findNames)
{
    ContainerInfo info;
    NoStoredValues unseen;
    // The first pass only fills the info, because findNames needs it before the second pass can
    // name any field.
    if (auto outcome = ReadUnknownContainer(bytes, info, unseen); !outcome) return outcome;

    const FieldNames names = findNames(info);
    JsonOfStoredValues values(names);
    if (auto outcome = ReadUnknownContainer(bytes, info, values); !outcome) return outcome;

    const ordered_json shown = {
        {"Container", info.ContainerId}, {"Class", info.ClassId}, {"Fields", std::move(values.Root)}};
    // Stored text may hold broken UTF-8, on which dump would throw by default; this way a
    // replacement character is shown.
    json = shown.dump(2, ' ', false, ordered_json::error_handler_t::replace);
    return {};
}

Outcome CopyContainer(platform::BytesView bytes, platform::Bytes& copy)
{
    ContainerInfo info;
    BytesOfStoredValues values;
    if (auto outcome = ReadUnknownContainer(bytes, info, values); !outcome) return outcome;

    copy = BeginContainer(info, values.Content.size());
    // The content fills the tail of the new container, right behind what BeginContainer has put
    // there.
    std::ranges::copy(values.Content, copy.end() - std::ptrdiff_t(values.Content.size()));
    return {};
}

} // namespace persistence
