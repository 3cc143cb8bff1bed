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
        return std::vector<int>(value.begin(), value.end());
    }
}

class JsonOfStoredValues final : public IStoredValues
{
public:
    ordered_json Root;

private:
    struct Level
    {
        ordered_json Json;
        std::string Key; ///< of the next value; empty when a dictionary's key comes next
    };

    void Begin(TypeId type, std::size_t) override
    {
        const bool isList = type == TypeId::Array || type == TypeId::List;
        m_levels.push_back({isList ? ordered_json::array() : ordered_json::object(), {}});
    }
    void Field(std::uint8_t index) override { m_levels.back().Key = std::to_string(index); }
    void Value(TypeId type, platform::BytesView value) override { Add(JsonValue(type, value)); }
    void End(TypeId) override
    {
        ordered_json json = std::move(m_levels.back().Json);
        m_levels.pop_back();
        if (m_levels.empty())
            Root = std::move(json);
        else
            Add(std::move(json));
    }

    void Add(ordered_json json)
    {
        Level& level = m_levels.back();
        if (level.Json.is_array())
            level.Json.push_back(std::move(json));
        else if (level.Key.empty())
            level.Key = json.is_string() ? json.get<std::string>() : json.dump();
        else
            level.Json[std::exchange(level.Key, {})] = std::move(json);
    }

    std::vector<Level> m_levels;
};

class BytesOfStoredValues final : public IStoredValues
{
public:
    platform::Bytes Content;

private:
    void Begin(TypeId type, std::size_t count) override
    {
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
        Content.push_back(std::uint8_t(count));
        Content.push_back(std::uint8_t(count >> 8));
    }
};

} // namespace

Outcome ShowContainer(platform::BytesView bytes, std::string& json)
{
    ContainerInfo info;
    JsonOfStoredValues values;
    if (auto outcome = ReadUnknownContainer(bytes, info, values); !outcome) return outcome;

    const ordered_json shown = {
        {"Container", info.ContainerId}, {"Class", info.ClassId}, {"Fields", std::move(values.Root)}};
    json = shown.dump(2, ' ', false, ordered_json::error_handler_t::replace);
    return {};
}

Outcome CopyContainer(platform::BytesView bytes, platform::Bytes& copy)
{
    ContainerInfo info;
    BytesOfStoredValues values;
    if (auto outcome = ReadUnknownContainer(bytes, info, values); !outcome) return outcome;

    copy = BeginContainer(info, values.Content.size());
    std::ranges::copy(values.Content, copy.end() - std::ptrdiff_t(values.Content.size()));
    return {};
}

} // namespace persistence
