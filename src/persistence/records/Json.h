#pragma once

#include "engine/EnumNames.h"
#include "engine/Strings.h"
#include "persistence/Outcome.h"
#include "persistence/ParseValue.h"
#include "persistence/records/Edition.h"
#include "persistence/records/Fields.h"

#include <nlohmann/json_fwd.hpp>

#include <functional>

namespace persistence
{

namespace detail
{

class JsonWriter
{
public:
    template <class T>
    void Put(const T& value)
    {
        if constexpr (Record<T>)
        {
            Text += '{';
            ForEachField<T>(
                [&](auto field)
                {
                    PutKey(field.Name);
                    Put(field.Of(value));
                });
            Text += '}';
        }
        else if constexpr (IsDictionary<T>)
        {
            Text += '{';
            for (const auto& [key, element] : value)
            {
                if constexpr (std::is_integral_v<typename T::Entry::first_type>)
                    PutKey(std::to_string(key));
                else
                    PutKey(key);
                Put(element);
            }
            Text += '}';
        }
        else if constexpr (IsSequence<T>)
        {
            Text += '[';
            for (const typename T::value_type& element : value)
            {
                PutComma();
                Put(element);
            }
            Text += ']';
        }
        else if constexpr (IsOptional<T>)
        {
            if (value)
                Put(*value);
            else
                Text += "null";
        }
        else if constexpr (std::is_enum_v<T>)
            Put(std::underlying_type_t<T>(value));
        else if constexpr (std::is_same_v<T, bool>)
            Text += value ? "true" : "false";
        else if constexpr (std::is_integral_v<T>)
            Text += std::to_string(value);
        else
            PutScalar(value);
    }

    std::string Text;

private:
    void PutComma()
    {
        if (Text.back() != '{' && Text.back() != '[') Text += ',';
    }
    void PutKey(std::string_view key);
    void PutScalar(float number);
    void PutScalar(double number);
    void PutScalar(std::string_view text);
};

template <class Name, class Value, class Less, class Allocator>
struct JsonMembers;
using Json = nlohmann::basic_json<JsonMembers>;

/// A value inside a JSON text.
class JsonNode
{
public:
    explicit JsonNode(const Json& value) : m_value(value) {}

    template <class T>
    void TakeInto(T& value) const
    {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        {
            if (!IsNull()) value = TakeScalar<T>();
        }
        else if (IsNull())
            value = T();
        else if constexpr (IsOptional<T>)
        {
            if (!value) value.emplace();
            TakeInto(*value);
        }
        else if constexpr (Record<T>)
            ForEachMember([&](std::string_view name, JsonNode node) { TakeMember(value, name, node); });
        else if constexpr (IsDictionary<T>)
        {
            value.Clear();
            ForEachMember([&](const std::string& name, JsonNode node)
                { node.TakeInto(value[KeyFrom<typename T::Entry::first_type>(name)]); });
        }
        else if constexpr (requires { value.LeftOut; })
            TakeTolerantly(value);
        else if constexpr (IsSequence<T>)
        {
            value.clear();
            ForEachElement(
                [&](JsonNode node)
                {
                    typename T::value_type element{};
                    node.TakeInto(element);
                    value.push_back(std::move(element));
                });
        }
        else
            value = TakeText();
    }

private:
    template <Record T>
    void TakeTolerantly(TolerantList<T>& list) const
    {
        list = {};
        ForEachElement(
            [&](JsonNode node)
            {
                T element{};
                if (auto member = node.TakeMembers(element))
                    list.LeftOut.push_back({std::move(element), std::move(*member)});
                else
                    list.push_back(std::move(element));
            });
    }
    /// Answers the first one that can't be read.
    template <Record T>
    std::optional<std::string> TakeMembers(T& record) const
    {
        std::optional<std::string> unread;
        const auto attempt = [&](const std::string& name, const auto& take)
        {
            try
            {
                take();
            }
            catch (const SerializationError&)
            {
                if (!unread) unread = name;
            }
        };
        const auto takeMember = [&](const std::string& name, JsonNode node)
        { attempt(name, [&] { TakeMember(record, name, node); }); };
        attempt("", [&] { ForEachMember(takeMember); });
        return unread;
    }

    /// The field of this name; without one, that of the same letters whatever their case.
    template <Record T>
    static std::string_view FieldFor(std::string_view name)
    {
        std::string_view found;
        AnyField<T>(
            [&](auto field)
            {
                if (engine::EqualsIgnoringCase(field.Name, name)) found = field.Name;
                return field.Name == name;
            });
        return found;
    }

    template <Record T>
    static void TakeMember(T& record, std::string_view name, JsonNode node)
    {
        const std::string_view meant = FieldFor<T>(name);
        AnyField<T>(
            [&](auto field)
            {
                if (field.Name != meant) return false;
                if constexpr (!field.IsReadOnly) node.TakeInto(field.Of(record));
                return true;
            });
    }

    template <class Key>
    static Key KeyFrom(const std::string& name)
    {
        if constexpr (std::is_same_v<Key, std::string>)
            return name;
        else if (const auto key = ParseValue<Key>(name))
            return *key;
        else
            throw SerializationError("The key \"" + name + "\" is no number");
    }

    /// A number may stand in a text, and an enumeration's member may be named.
    template <class T>
    T TakeScalar() const
    {
        const std::string text = ScalarText();
        if constexpr (std::is_enum_v<T>)
        {
            if (const auto member = engine::EnumFrom<T>(text)) return *member;
            if (const auto number = ParseValue<std::underlying_type_t<T>>(text)) return T(*number);
        }
        else if (const auto parsed = ParseValue<T>(text))
            return *parsed;
        throw SerializationError(
            "Can't convert " + text + " to " + (std::is_same_v<T, bool> ? "a flag" : "a number"));
    }

    bool IsNull() const;
    std::string TakeText() const;
    /// Empty for an object or array.
    std::string ScalarText() const;
    void ForEachMember(const std::function<void(const std::string&, JsonNode)>& call) const;
    void ForEachElement(const std::function<void(JsonNode)>& call) const;

    const Json& m_value;
};

Outcome ReadJson(std::string_view text, const std::function<void(JsonNode)>& take);

} // namespace detail

/// For a text from outside, before anybody parses it. Throws when its values would fill the memory, or nest
/// so deep that they exhaust the stack of who reads them: a package of a few KB may hold millions of
/// brackets.
void CheckJsonRoom(std::string_view text);

/// Compact, with all that the record lists in its order. Enumerations are numbers, what is absent is null.
template <class T>
std::string ToJson(const T& value)
{
    detail::JsonWriter writer;
    writer.Put(value);
    return std::move(writer.Text);
}

/// Fills a fresh value. A record keeps what the text has no member for; so does a number or flag that is null
/// there. After a failure the value is of no use.
template <class T>
Outcome FromJson(std::string_view text, T& value)
{
    return detail::ReadJson(text, [&](detail::JsonNode node) { node.TakeInto(value); });
}

} // namespace persistence
