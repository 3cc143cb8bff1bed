#include "profile/ExtendedParams.h"

#include "game/bot/BotVersions.h"
#include "profile/GameException.h"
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

template <class T, class IsValid>
std::optional<T> ExtendedParams::Read(std::string_view key, IsValid isValid) const
{
    auto value = m_config.TryGetValue<T>(key);
    if (!value || isValid(*value)) return value;

    SendGameException(
        {GameExceptionModuleType::game, "config", GameExceptionReasonType::invalid_value, std::string(key)});
    return {};
}

void ExtendedParams::ReadNumber(std::string_view key, int& number, int min, int max) const
{
    if (const auto value = Read<int>(key, [&](int read) { return read >= min && read <= max; }))
        number = *value;
}

void ExtendedParams::ReadFlag(std::string_view key, bool& flag) const
{
    int number = flag;
    ReadNumber(key, number, 0, 1);
    flag = number > 0;
}

void ExtendedParams::ApplyConfig()
{
    if (auto id = Read<std::string>("game_config_id", [](const std::string& text) { return !text.empty(); }))
        m_gameConfigId = std::move(*id);
    ReadNumber("cube_version", m_cubeVersion, 0, 1);
    if (!m_isBotVersionByGroup)
    {
        if (const auto version = Read<int>("bot_version", game::IsBotVersionValid)) m_botVersion = *version;
    }
    bool isNewOnboardingEnabled = m_isNewOnboardingEnabled;
    ReadFlag("is_new_onboarding_enabled", isNewOnboardingEnabled);
    if (!m_isNewOnboardingByGroup) m_isNewOnboardingEnabled = isNewOnboardingEnabled;
    ReadNumber("game_inter_delay", m_gameInterDelay, 60);
    ReadFlag("gs_animations_enabled", m_gsAnimationsEnabled);
    ReadNumber("rounds_with_inactivity_prompt", m_roundsWithInactivityPrompt, 0, 10'000);
    ReadFlag("tournaments_enabled", m_isTournamentsEnabled);
    ReadFlag("roll_button_enabled", m_isRollButtonEnabled);
    m_isNoOnePointGameEnabled = true; // only a plain no switches it off
    ReadFlag("no_one_point_game_enabled", m_isNoOnePointGameEnabled);
    ReadFlag("events_preparation_enabled", m_isHolidaysEnabled);
    ReadFlag("all_difficulties_unlocked", m_isAllDifficultiesUnlocked);
    ReadFlag("undo_rewarded_enabled", m_isUndoRewardedEnabled);
    ReadNumber("undo_start_count", m_undoStartCount, 0);
    ReadNumber("undo_reward_count", m_undoRewardCount, 0);
    ReadFlag("auto_complete_rewarded_enabled", m_isAutoCompleteRewardedEnabled);
    ReadNumber("auto_complete_start_count", m_autoCompleteStartCount, 0);
    ReadNumber("auto_complete_reward_count", m_autoCompleteRewardCount, 0);
    ReadFlag("bot_dc_lo_pfh_enabled", m_isBotDcLoPfhEnabled);
    ReadNumber("bot_dc_lo_pfh_starts_need", m_botDcLoPfhStartsNeed, 0);
    ReadFlag("double_dice_stat_enabled", m_isDoubleDiceStatEnabled);
    ReadFlag("unlim_doubling_enabled", m_isUnlimDoublingEnabled);
    m_smartDice.ApplyConfig();
}

int ExtendedParams::OfferedPoints(int points) const
{
    constexpr int LongestShortMatch = 2;
    return m_isNoOnePointGameEnabled && points <= LongestShortMatch ? GameSettings::TargetPointForFirstGame
                                                                    : points;
}

void ExtendedParams::SetGameInterDelay(int seconds)
{
    if (seconds >= 60) m_gameInterDelay = seconds;
}

void ExtendedParams::SetBotVersionByGroup(int version)
{
    m_botVersion = version;
    m_isBotVersionByGroup = true;
}

void ExtendedParams::SetIsNewOnboardingEnabledByGroup(bool isEnabled)
{
    m_isNewOnboardingEnabled = isEnabled;
    m_isNewOnboardingByGroup = true;
}

} // namespace profile
