#pragma once

#include "core/di/IVInitialize.h"
#include "engine/DateTime.h"

#include <functional>
#include <string>

namespace native_bridge
{

enum class VellAppState
{
    background = 0,
    foreground = 1,
};

enum class VellSessionState
{
    started = 0,
    merged = 1,
    may_stop = 2,
    stopped = 3,
};

enum class VellRegion
{
    Other = 0,
    EU = 1,
    US_CA = 2,
    Brazil = 3,
};

/// What the modules ask about the running program.
class IVellAppInfo
{
public:
    virtual ~IVellAppInfo() = default;

    /// 1 in the first session after the installation.
    virtual int SessionNumber() const = 0;
    /// Of this installation.
    virtual std::string Vaid() const = 0;
    /// In UTC.
    virtual engine::DateTime InstallDate() const = 0;
    virtual engine::EventSource<VellSessionState>& SessionStateChanged() = 0;
};

/// Consent and privacy, and the program's comings and goings. Ready when the phone has told whether the
/// player consents, whatever the answer. All events come on the main thread.
class IVellAppController : public IVellAppInfo, public virtual core::IVInitialize
{
public:
    /// Who removes the player's data calls it when they are gone.
    using DataRemoved = std::function<void()>;

    /// Of the player.
    virtual std::string Vuid() const = 0;

    /// The phone may be asking the player from now on.
    virtual engine::EventSource<>& ConsentShown() = 0;
    virtual engine::EventSource<bool>& ConsentAccepted() = 0;
    virtual engine::EventSource<VellAppState>& AppStateChanged() = 0;
    virtual engine::EventSource<bool>& EngineFocusChanged() = 0;
    /// Asked for on a privacy screen.
    virtual engine::EventSource<>& ContactSupport() = 0;
    /// Asked for on a privacy screen. A request waits until somebody subscribes.
    virtual engine::EventSource<const DataRemoved&>& RemoveUserData() = 0;

    virtual void ShowPrivacyRights() = 0;
    virtual void ShowPrivacyPreferences() = 0;
    virtual bool IsPrivacyPreferencesAvailable() const = 0;
    virtual VellRegion GetRegion() const = 0;

    // For the statistics.
    virtual void AppSettingsPressed() = 0;
    virtual void AppSettingsAboutPressed() = 0;
};

} // namespace native_bridge
