/*
 * Reports serializer trouble to analytics as one kind of event, in which only the source and the
 * object differ between the two public functions.
 */
#include "persistence/records/Reports.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>

namespace persistence
{

namespace
{

/// One reason stands for both directions.
void SendSerializerReport(std::string_view source, const std::optional<std::string>& object)
{
    native_bridge::VellMontAnalytics::Create("game_handled_exception")
        .AddParam("module", "serializer")
        .AddParam("version", "1.4.0")
        .AddParam("source", source)
        .AddParam("reason", "serialize_error")
        .AddParamIfNotNull("object", object)
        .Send(false, "SendGameHandledException");
}

} // namespace

void LogNullRef(std::string_view typeName)
{
    // The type name goes into the source, and the object is left out of the event.
    SendSerializerReport(fmt::format("[VellSerializer] NullRef type: {}", typeName), {});
}

void LogException(std::string_view error)
{
    // Here the source is a fixed text and the error itself travels as the object.
    SendSerializerReport("[VellSerializer] Exception:", std::string(error));
}

} // namespace persistence
