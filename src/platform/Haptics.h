#pragma once

#include "engine/EnumNames.h"
#include "platform/JavaBridge.h"

namespace platform
{

enum class HapticPattern
{
    Selection,
    Light,
    Medium,
    Heavy,
    Warning,
    Success,
    Failure,
};

inline constexpr const char* HapticsClass = "com.vellmont.engine.Haptics";

inline bool HasHaptics()
{
    return JavaBridge::HasClass(HapticsClass);
}

/// A short pulse that the player feels. Where the phone has none, nothing.
inline void PlayHaptic(HapticPattern pattern)
{
    if (HasHaptics())
        JavaBridge::FindClass(HapticsClass)->Call("Play", {std::string(engine::NameOf(pattern))});
}

} // namespace platform
