#pragma once

#include "core/di/IVInitialize.h"
#include "native_bridge/IFreeSpace.h"
#include "native_bridge/StatusBarStyle.h"
#include "persistence/records/Fields.h"

#include <string>
#include <vector>

namespace native_bridge
{

enum class RateDialogState
{
    shown = 0,
    closed = 1,
    rated = 2,
    canceled = 3,
};

/// One that the player understands.
struct Language
{
    std::string Code;
    std::string Country;
    std::string Script;

    /// As "zh_CN_Hans".
    std::string ToText() const { return Code + '_' + Country + (Script.empty() ? "" : '_' + Script); }

    using Fields = std::tuple<persistence::Member<&Language::Code>, persistence::Member<&Language::Country>,
        persistence::Member<&Language::Script>>;
};

/// What else the device offers.
class IVellUtils : public IFreeSpace, public virtual core::IVInitialize
{
public:
    virtual void ShowStatusBar() = 0;
    virtual void HideStatusBar() = 0;
    /// False before the first call.
    virtual bool IsStatusBarShowLastInvoke() const = 0;
    virtual StatusBarStyle StatusBar() const = 0;
    /// The default changes nothing.
    virtual void SetStatusBar(StatusBarStyle style) = 0;

    /// Tells the advertisements where the player is.
    virtual void SetActiveScreenToModule(const std::string& screenId) = 0;

    /// -1 when there was none.
    virtual std::int64_t SecondsFromLastAnr() const = 0;
    virtual std::int64_t SecondsFromLastCrash() const = 0;

    /// In the player's order.
    virtual std::vector<Language> GetDevicePreferredLanguages() const = 0;

    virtual void RequestPermissionForNotifications() = 0;
    virtual engine::EventSource<bool>& RequestForNotificationsResult() = 0;

    virtual engine::EventSource<RateDialogState>& RateDialogStateChanged() = 0;
};

} // namespace native_bridge
