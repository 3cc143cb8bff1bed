/*
 * Turns what happens to the rating question into analytics events, each built as a chain of
 * parameters and then sent. Displays, refusals and answers carry the win counter, type and
 * placement. The one state kept is the reason of the last display, which the feedback window's
 * display reuses. Trouble with texts and fonts goes through one shared sender.
 */
#include "modules/rateus/RateUsAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>

namespace modules::rateus
{

using native_bridge::VellMontAnalytics;

void RateUsAnalytics::SendDisplay(
    int successCounter, RateType type, RatePlacement placement, RateReason reason)
{
    // Kept for SendFeedbackDisplay, whose caller doesn't know why the question was asked.
    m_reason = reason;
    VellMontAnalytics::Create("rate_us_display")
        .AddParam("game_number_complete", std::to_string(successCounter))
        .AddParam("type", type)
        .AddParam("placement", placement)
        .AddParam("module_ver", ModuleVersion)
        .AddParam("reason", reason)
        .Send();
}

void RateUsAnalytics::SendFailed(
    int successCounter, RateType type, RatePlacement placement, std::vector<RateFailedReason> reasons)
{
    // Sorted in the order of the enum, so the same set gives the same text: crash and level_failed
    // are sent as "[level_failed,crash]". The vector is a copy, and the caller's order stays as it
    // was.
    std::ranges::sort(reasons);
    const auto names = reasons | std::views::transform([](auto reason) { return engine::NameOf(reason); });
    VellMontAnalytics::Create("rate_us_failed")
        .AddParam("game_number_complete", std::to_string(successCounter))
        .AddParam("reason", fmt::format("[{}]", fmt::join(names, ",")))
        .AddParam("type", type)
        .AddParam("placement", placement)
        .AddParam("module_ver", ModuleVersion)
        .Send();
}

void RateUsAnalytics::SendAction(
    int successCounter, RateType type, RatePlacement placement, RateAction action)
{
    // Few stars count as feedback whatever window they came from: stars1 in a filtred window is
    // sent as "1-4 stars" with the scenario added.
    const bool isFeedback = type == RateType::feedback || action == RateAction::stars1;
    const std::string_view name = action == RateAction::stars1   ? "1-4 stars"
                                  : action == RateAction::stars5 ? "5 stars"
                                                                 : engine::NameOf(action);
    // Held in a variable because the scenario is added only for feedback, and must be there before
    // Send.
    auto event = VellMontAnalytics::Create("rate_us_action");
    event.AddParam("game_number_complete", std::to_string(successCounter))
        .AddParam("type", type)
        .AddParam("action", name)
        .AddParam("placement", placement)
        .AddParam("module_ver", ModuleVersion);
    if (isFeedback) event.AddParam("scenario", "feedback");
    event.Send();
}

void RateUsAnalytics::SendLocalizationFailed(const std::string& source, bool hasCome)
{
    SendResourceFailed(source, hasCome,
        hasCome ? "Failed to read RateUs localization file " + source
                : "Failed to download RateUs localization file");
}

void RateUsAnalytics::SendFontFailed(const std::string& source, bool hasCome)
{
    // Unlike the message for texts, this one names the source in both cases.
    SendResourceFailed(source, hasCome,
        (hasCome ? "Failed to read RateUs font file from " : "Failed to download RateUs font file ") +
            source);
}

void RateUsAnalytics::SendResourceFailed(const std::string& source, bool hasCome, const std::string& message)
{
    // hasCome parts a file that arrived but couldn't be read from one that never arrived; it
    // changes both the event's name and its reason.
    VellMontAnalytics::Create(hasCome ? "game_handled_exception" : "download_error")
        .AddParam("module", ModuleName)
        .AddParam("version", ModuleVersion)
        .AddParam("source", source)
        .AddParam("reason", hasCome ? "read_exception" : "download_error")
        .AddParam("message", message)
        .Send();
}

void RateUsAnalytics::SendFeedbackDisplay(int successCounter)
{
    // Before the first display the reason is `planned`, the field's initial value.
    SendDisplay(successCounter, RateType::feedback, RatePlacement::filter, m_reason);
}

} // namespace modules::rateus
