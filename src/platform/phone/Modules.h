#pragma once

#include "platform/phone/ScriptedPhone.h"

#include <fmt/format.h>

namespace platform
{

// What the phone's modules answer. Each adds its part to their classes.

/// Who plays, since when, and in which session; consent and privacy.
void AddPlayerModules(ScriptedPhone& phone);
/// Configuration, A/B tests, analytics, metrics, crash reports and the support desk.
void AddServiceModules(ScriptedPhone& phone);
/// Advertisements of a second, and rewarded videos of five.
void AddAdsModules(ScriptedPhone& phone);
/// Screen, storage, languages, permissions and the program's own window.
void AddDeviceModules(ScriptedPhone& phone);
/// Notifications that the program schedules. The log tells what a player who is away has seen of them.
void AddNotificationModules(ScriptedPhone& phone);

/// The remote configuration as it is now.
void SendConfig(ScriptedPhone& phone);

// Shared by them.

inline JavaValue Nothing(const JavaArguments&)
{
    return {};
}
inline PhoneClass::Method Always(JavaValue answer)
{
    return [answer = std::move(answer)](const JavaArguments&) { return answer; };
}
inline std::string StateMessage(std::string_view state)
{
    return fmt::format(R"({{"state":"{}"}})", state);
}
/// A page that says that there is no such thing on a desktop.
JavaValue OpenPhoneOnlyPage(const JavaArguments&);

} // namespace platform
