#pragma once

#include "engine/DateTime.h"
#include "engine/EnumNames.h"

#include <concepts>
#include <optional>
#include <string>
#include <string_view>

namespace native_bridge
{

/// Sent by their names.
enum class HandledExceptionReason
{
    no_data,
    invalid_value,
    parse_error,
    converting_exception,
    no_file,
    read_exception,
    write_exception,
    download_error,
    invalid_usage,
    threading_exception,
    logic_error,
};

/// An event for the analytics service: `VellMontAnalytics::Create("solved").AddParam("score", 3).Send();`
class VellMontAnalytics
{
public:
    static VellMontAnalytics Create(std::string_view eventId) { return VellMontAnalytics(eventId); }
    template <class E>
        requires std::is_enum_v<E>
    static VellMontAnalytics Create(E eventId)
    {
        return VellMontAnalytics(engine::NameOf(eventId));
    }
    VellMontAnalytics(const VellMontAnalytics&) = delete;
    VellMontAnalytics& operator=(const VellMontAnalytics&) = delete;

    VellMontAnalytics& AddParam(std::string_view key, std::string_view value);
    VellMontAnalytics& AddParam(std::string_view key, const char* value)
    {
        return AddParam(key, std::string_view(value));
    }
    VellMontAnalytics& AddParam(std::string_view key, std::integral auto value)
    {
        if constexpr (std::is_same_v<decltype(value), bool>)
            return AddRaw(key, value ? "true" : "false");
        else
            return AddRaw(key, std::to_string(value));
    }
    VellMontAnalytics& AddParam(std::string_view key, float value);
    VellMontAnalytics& AddParam(std::string_view key, double value);
    VellMontAnalytics& AddParam(std::string_view key, engine::DateTime value);
    template <class E>
        requires std::is_enum_v<E>
    VellMontAnalytics& AddParam(std::string_view key, E value)
    {
        return AddParam(key, engine::NameOf(value));
    }
    /// An empty text is there, an absent one is not.
    VellMontAnalytics& AddParamIfNotNull(std::string_view key, const std::optional<std::string>& value);
    VellMontAnalytics& AddParamWithValidation(std::string_view key, std::string_view value);

    /// Ends the event. The caller's name is for the message about an event without an id.
    void Send(bool withConsentParams = false, std::string_view callerName = {});

    /// The report that every part of the program sends about a failure that it could go on from.
    static void HandledException(std::string_view module, std::string_view source, std::string_view reason,
        const std::optional<std::string>& version = {}, const std::optional<std::string>& object = {},
        const std::optional<std::string>& message = {});
    static void HandledException(std::string_view module, std::string_view source,
        HandledExceptionReason reason, const std::optional<std::string>& version = {},
        const std::optional<std::string>& object = {}, const std::optional<std::string>& message = {})
    {
        HandledException(module, source, engine::NameOf(reason), version, object, message);
    }
    /// The same from the code around the native modules.
    static void WrappersException(std::string_view source, HandledExceptionReason reason,
        const std::optional<std::string>& object = {}, const std::optional<std::string>& message = {})
    {
        HandledException("wrapper", source, reason, "2.17.0", object, message);
    }

    /// Without control characters, double quotes and backslashes.
    static std::string RemoveInvalidJsonFieldSymbols(std::string_view text);

private:
    explicit VellMontAnalytics(std::string_view eventId);

    VellMontAnalytics& AddRaw(std::string_view key, std::string_view value);

    std::string m_eventId;
    std::string m_json = "{";
};

} // namespace native_bridge
