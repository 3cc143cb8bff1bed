#pragma once

#include "persistence/ParseValue.h"
#include "persistence/records/Json.h"

namespace persistence
{

/// Numbers, flags and texts as plain text, the same on every device; all other types, enumerations among
/// them, as JSON.
template <class T>
std::string ToValueText(const T& value)
{
    if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_convertible_v<T, std::string_view>)
        return std::string(value);
    else
        return ToJson(value);
}

/// None when the text is no such value.
template <class T>
std::optional<T> FromValueText(const std::string& text)
{
    if constexpr (std::is_same_v<T, std::string>)
        return text;
    else if constexpr (std::is_arithmetic_v<T>)
        return ParseValue<T>(text);
    else
    {
        std::optional<T> value(std::in_place);
        return FromJson(text, *value) ? value : std::nullopt;
    }
}

/// Values under text keys. The type of the call decides how a value is written and read.
class IDataProvider
{
public:
    virtual ~IDataProvider() = default;

    template <class T>
    void SetValue(const std::string& key, const T& value)
    {
        SetText(key, ToValueText(value));
    }
    /// The default stands for what is absent, empty or damaged.
    template <class T>
    T GetValue(const std::string& key, T defaultValue) const
    {
        const auto text = GetText(key);
        if (!text || text->empty()) return defaultValue;

        auto value = FromValueText<T>(*text);
        return value ? std::move(*value) : defaultValue;
    }

    virtual void Delete(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual bool HasKey(const std::string& key) const = 0;
    /// Returns when all is on the disk.
    virtual void ForceSave() = 0;

protected:
    virtual void SetText(const std::string& key, std::string text) = 0;
    virtual std::optional<std::string> GetText(const std::string& key) const = 0;
};

} // namespace persistence
