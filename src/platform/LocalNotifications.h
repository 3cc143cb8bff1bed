#pragma once

#include "engine/DateTime.h"
#include "platform/JavaBridge.h"

namespace platform
{

/// What the phone shows while the player is away.
struct LocalNotification
{
    std::string Channel;
    std::string Title;
    std::string Text;
    /// On the device's own clock.
    engine::DateTime Time;
    std::string SmallIcon;
    std::string LargeIcon;
};

/// The phone's service for notifications that the program itself has scheduled. It numbers them as it likes.
class LocalNotifications
{
public:
    static constexpr const char* ClassName = "com.vellmont.engine.LocalNotifications";

    /// The player switches each channel in the phone's settings, where it is called by this name.
    static void RegisterChannel(const std::string& id, const std::string& name);
    static void Schedule(const LocalNotification& notification);
    /// Those that are due later, and those that are seen now.
    static void CancelAll();
    /// The one by which the player came into the program, or -1.
    static int GetOpened();
};

/// 0 where it can't be told.
int AndroidApiLevel();

} // namespace platform
