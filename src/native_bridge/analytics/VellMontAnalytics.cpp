/*
 * Builds an event as JSON text, piece by piece, and passes it to the target of the running host.
 * The text starts with an open brace, each parameter is appended at once, and Send adds the
 * closing brace. The target lives in the host's state behind a mutex and is the log until another
 * one is set. An empty key or event id is itself reported as an event through the same path.
 */
#include "native_bridge/analytics/VellMontAnalytics.h"

#include "engine/Host.h"
#include "native_bridge/analytics/IAnalytics.h"

#include <fmt/format.h>

namespace native_bridge
{

namespace
{

class AnalyticsToLog final : public IAnalytics
{
public:
    void SendEvent(std::string_view eventId, std::string_view json, bool) override
    {
        engine::LogInfo(fmt::format("[analytics] {} {}", eventId, json));
    }
};

struct AnalyticsInUse
{
    std::mutex Mutex;
    std::shared_ptr<IAnalytics> Target = std::make_shared<AnalyticsToLog>();
};

// Returns a shared pointer so that the event is sent after the lock is released, and the target
// stays alive even if another thread replaces it meanwhile. Without a host, the event goes to the
// log.
std::shared_ptr<IAnalytics> CurrentAnalytics()
{
    engine::Host* host = engine::Host::TryCurrent();
    if (!host) return std::make_shared<AnalyticsToLog>();

    auto& inUse = host->State<AnalyticsInUse>();
    std::lock_guard lock(inUse.Mutex);
    return inUse.Target;
}

// This can't go round in circles: the report has a fixed id and fixed keys, none of them empty.
void ReportEmpty(std::string_view param, std::string_view caller)
{
    VellMontAnalytics::WrappersException("analytic", HandledExceptionReason::invalid_value, {},
        fmt::format("{} is empty, caller: {}", param, caller));
}

} // namespace

void SetAnalytics(std::shared_ptr<IAnalytics> analytics)
{
    auto& inUse = engine::Host::Current().State<AnalyticsInUse>();
    std::lock_guard lock(inUse.Mutex);
    inUse.Target = std::move(analytics);
}

VellMontAnalytics::VellMontAnalytics(std::string_view eventId) : m_eventId(eventId)
{
    m_json.reserve(1024);
}

// The value goes in as it stands, so it must already be JSON. A length of 1 means just the opening
// brace, hence no comma: {"a":1 and then ,"b":2. An empty key is reported and left out, and the
// chain goes on.
VellMontAnalytics& VellMontAnalytics::AddRaw(std::string_view key, std::string_view value)
{
    if (key.empty())
        ReportEmpty("key", "AddParam");
    else
        fmt::format_to(std::back_inserter(m_json), "{}\"{}\":{}", m_json.size() > 1 ? "," : "", key, value);
    return *this;
}

VellMontAnalytics& VellMontAnalytics::AddParam(std::string_view key, std::string_view value)
{
    std::string quoted = "\"";
    for (const char letter : value)
        switch (letter)
        {
        case '\t':
            quoted += "\\t";
            break;
        case '\n':
            quoted += "\\n";
            break;
        case '\r':
            quoted += "\\r";
            break;
        case '"':
        case '\\':
            // Puts the backslash first and falls through to add the character itself, so a quote
            // becomes \".
            quoted += '\\';
            [[fallthrough]];
        default:
            quoted += letter;
        }
    return AddRaw(key, quoted + '"');
}

VellMontAnalytics& VellMontAnalytics::AddParam(std::string_view key, float value)
{
    return AddRaw(key, fmt::format("{:.7G}", value));
}

VellMontAnalytics& VellMontAnalytics::AddParam(std::string_view key, double value)
{
    // Fifteen digits hide the binary rounding: 0.1 is sent as 0.1, where 17 digits would give
    // 0.10000000000000001.
    return AddRaw(key, fmt::format("{:.15G}", value));
}

VellMontAnalytics& VellMontAnalytics::AddParam(std::string_view key, engine::DateTime value)
{
    const auto fields = value.Calendar();
    // The month comes first: 7 March 2024 is sent as 03/07/2024.
    return AddParam(key, fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", fields.Month, fields.Day,
                             fields.Year, fields.Hour, fields.Minute, fields.Second));
}

VellMontAnalytics& VellMontAnalytics::AddParamIfNotNull(
    std::string_view key, const std::optional<std::string>& value)
{
    return value ? AddParam(key, *value) : *this;
}

VellMontAnalytics& VellMontAnalytics::AddParamWithValidation(std::string_view key, std::string_view value)
{
    // Quotes and backslashes are removed before AddParam could escape them, so a"b arrives as ab.
    return AddParam(key, RemoveInvalidJsonFieldSymbols(value));
}

// An event without an id is replaced by a report that names the caller, such as
// "SendGameException/SendEvent". The brace goes on a copy, so the event's own text stays open.
void VellMontAnalytics::Send(bool withConsentParams, std::string_view callerName)
{
    if (m_eventId.empty())
        return ReportEmpty(
            "event_id", fmt::format("{}{}SendEvent", callerName, callerName.empty() ? "" : "/"));

    CurrentAnalytics()->SendEvent(m_eventId, m_json + '}', withConsentParams);
}

void VellMontAnalytics::HandledException(std::string_view module, std::string_view source,
    std::string_view reason, const std::optional<std::string>& version,
    const std::optional<std::string>& object, const std::optional<std::string>& message)
{
    Create("game_handled_exception")
        .AddParam("module", module)
        .AddParam("source", source)
        .AddParam("reason", reason)
        .AddParamIfNotNull("object", object)
        .AddParamIfNotNull("message", message)
        .AddParamIfNotNull("version", version)
        .Send(false, "HandledException");
}

// The characters are dropped, with no space in their place.
std::string VellMontAnalytics::RemoveInvalidJsonFieldSymbols(std::string_view text)
{
    std::string kept(text);
    std::erase_if(kept,
        [](char letter) { return std::string_view("\b\t\n\r\"\\").find(letter) != std::string_view::npos; });
    return kept;
}

} // namespace native_bridge
