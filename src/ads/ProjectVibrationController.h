#pragma once

#include "engine/Tween.h"
#include "game/GameServices.h"
#include "profile/UserProfileManager.h"

namespace ads
{

/// Pulses that the player feels, unless they don't want them, or the computer plays for them.
class ProjectVibrationController final : public game::IVibrationController
{
public:
    explicit ProjectVibrationController(profile::UserProfileManager& profile) : m_profile(profile) {}
    ~ProjectVibrationController() override { m_secondPulse.Kill(); }

    void SetIsAutocomplete(bool isAutocomplete) { m_isAutocomplete = isAutocomplete; }
    void VibrateHaptic(game::HapticVibrationType type) override;

private:
    profile::UserProfileManager& m_profile;
    bool m_isAutocomplete = false;
    engine::Tween m_secondPulse;
};

} // namespace ads
