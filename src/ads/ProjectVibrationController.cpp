#include "ads/ProjectVibrationController.h"

#include "platform/Haptics.h"
#include "profile/GameSettings.h"

namespace ads
{

using game::HapticVibrationType;
using platform::HapticPattern;

namespace
{

constexpr double SecondPulseDelay = 0.25; // seconds

HapticPattern PatternOf(HapticVibrationType type)
{
    switch (type)
    {
    case HapticVibrationType::Selection:
        return HapticPattern::Selection;
    case HapticVibrationType::Light:
        return HapticPattern::Light;
    case HapticVibrationType::Medium:
        return HapticPattern::Medium;
    case HapticVibrationType::Heavy:
        return HapticPattern::Heavy;
    case HapticVibrationType::Warning:
        return HapticPattern::Warning;
    case HapticVibrationType::Failure:
        return HapticPattern::Failure;
    default:
        return HapticPattern::Success;
    }
}

} // namespace

void ProjectVibrationController::VibrateHaptic(HapticVibrationType type)
{
    if (m_isAutocomplete || !m_profile.GameSettings.IsVibrationsEnabled) return;

    PlayHaptic(PatternOf(type));
    if (type != HapticVibrationType::DoubleSuccess) return;

    m_secondPulse.Kill();
    m_secondPulse =
        engine::Tween::Delay(SecondPulseDelay, [] { PlayHaptic(HapticPattern::Success); }).RealTime();
}

} // namespace ads
