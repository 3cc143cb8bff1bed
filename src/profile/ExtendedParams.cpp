#include "profile/ExtendedParams.h"

#include "profile/GameSettings.h"

namespace profile
{

void ExtendedParams::OnInitialize()
{
    if (m_config.IsConfigLoaded())
        ApplyConfig();
    else
        m_configUpdated = m_config.ConfigUpdated().Subscribe(
            [this]
            {
                m_configUpdated = {};
                ApplyConfig();
            });
    SetInitialized();
}

void ExtendedParams::ApplyConfig()
{
    const bool isNewOnboardingEnabled = IsNewOnboardingEnabled();
    IsNoOnePointGameEnabled.Set(true);
    for (IRemoteParam* param : m_all)
        param->Read(m_config);
    if (m_isNewOnboardingByGroup) IsNewOnboardingEnabled.Set(isNewOnboardingEnabled);
    m_smartDice.ApplyConfig();
}

int ExtendedParams::OfferedPoints(int points) const
{
    constexpr int LongestShortMatch = 2;
    return IsNoOnePointGameEnabled() && points <= LongestShortMatch ? GameSettings::TargetPointForFirstGame
                                                                    : points;
}

void ExtendedParams::SetBotVersionByGroup(int version)
{
    BotVersion.Set(version);
    std::erase(m_all, &BotVersion);
}

void ExtendedParams::SetIsNewOnboardingEnabledByGroup(bool isEnabled)
{
    IsNewOnboardingEnabled.Set(isEnabled);
    m_isNewOnboardingByGroup = true;
}

} // namespace profile
