#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Event.h"
#include "game/bot/BotVersions.h"
#include "profile/RemoteParam.h"
#include "profile/SmartDiceParams.h"

#include <limits>

namespace profile
{

enum class CubeVersions
{
    RandomEveryTime = 0,
    ConstantPerRound = 1,
};

/// The game's remote parameters. Each has a value of its own until the remote configuration has come, which
/// is taken once a run.
class ExtendedParams final : public core::VInitializeBase
{
    std::vector<IRemoteParam*> m_all;

    template <int Min, int Max = std::numeric_limits<int>::max()>
    static bool IsWithin(int value)
    {
        return value >= Min && value <= Max;
    }

public:
    explicit ExtendedParams(native_bridge::IConfigController& config) : m_config(config), m_smartDice(config)
    {
    }

    std::vector<core::TypeId> WaitsFor() const override
    {
        return core::TypesOf<native_bridge::IConfigController>();
    }

    RemoteParam<std::string> GameConfigId{
        m_all, "game_config_id", "gc_default_6", [](std::string id) { return !id.empty(); }};
    RemoteParam<int> CubeVersion{m_all, "cube_version", int(CubeVersions::RandomEveryTime), IsWithin<0, 1>};
    RemoteParam<int> BotVersion{m_all, "bot_version", int(game::DefaultBotVersion), game::IsBotVersionValid};
    RemoteParam<bool> IsNewOnboardingEnabled{m_all, "is_new_onboarding_enabled", false};
    /// Seconds.
    RemoteParam<int> GameInterDelay{m_all, "game_inter_delay", 150, IsWithin<60>};
    RemoteParam<bool> GsAnimationsEnabled{m_all, "gs_animations_enabled", true};
    RemoteParam<int> RoundsWithInactivityPrompt{
        m_all, "rounds_with_inactivity_prompt", 2, IsWithin<0, 10'000>};
    RemoteParam<bool> IsTournamentsEnabled{m_all, "tournaments_enabled", true};
    RemoteParam<bool> IsRollButtonEnabled{m_all, "roll_button_enabled", false};
    /// Once there is a configuration, only its plain no switches it off.
    RemoteParam<bool> IsNoOnePointGameEnabled{m_all, "no_one_point_game_enabled", false};
    RemoteParam<bool> IsHolidaysEnabled{m_all, "events_preparation_enabled", true};
    RemoteParam<bool> IsAllDifficultiesUnlocked{m_all, "all_difficulties_unlocked", true};
    RemoteParam<bool> IsUndoRewardedEnabled{m_all, "undo_rewarded_enabled", false};
    RemoteParam<int> UndoStartCount{m_all, "undo_start_count", 3, IsWithin<0>};
    RemoteParam<int> UndoRewardCount{m_all, "undo_reward_count", 3, IsWithin<0>};
    RemoteParam<bool> IsAutoCompleteRewardedEnabled{m_all, "auto_complete_rewarded_enabled", false};
    RemoteParam<int> AutoCompleteStartCount{m_all, "auto_complete_start_count", 2, IsWithin<0>};
    RemoteParam<int> AutoCompleteRewardCount{m_all, "auto_complete_reward_count", 2, IsWithin<0>};
    RemoteParam<bool> IsBotDcLoPfhEnabled{m_all, "bot_dc_lo_pfh_enabled", false};
    RemoteParam<int> BotDcLoPfhStartsNeed{m_all, "bot_dc_lo_pfh_starts_need", 3, IsWithin<0>};
    RemoteParam<bool> IsDoubleDiceStatEnabled{m_all, "double_dice_stat_enabled", true};
    RemoteParam<bool> IsUnlimDoublingEnabled{m_all, "unlim_doubling_enabled", false};

    const SmartDiceParams& SmartDice() const { return m_smartDice; }
    SmartDiceParams& SmartDice() { return m_smartDice; }

    /// What a match is played to in place of `points`, where short ones aren't offered.
    int OfferedPoints(int points) const;

    // Overrides, which hold from the call on.
    void SetCubeVersion(int version) { CubeVersion.Set(version); }
    void SetBotVersion(int version) { BotVersion.Set(version); }
    void SetNewOnboardingEnabled(bool isEnabled) { IsNewOnboardingEnabled.Set(isEnabled); }
    void SetGameInterDelay(int seconds)
    {
        if (IsWithin<60>(seconds)) GameInterDelay.Set(seconds);
    }
    void SetGsAnimationsEnabled(bool isEnabled) { GsAnimationsEnabled.Set(isEnabled); }
    void SetRollButtonEnabled(bool isEnabled) { IsRollButtonEnabled.Set(isEnabled); }
    void SetNoOnePointGameEnabled(bool isEnabled) { IsNoOnePointGameEnabled.Set(isEnabled); }
    void SetUndoRewardedEnabled(bool isEnabled) { IsUndoRewardedEnabled.Set(isEnabled); }
    void SetAutoCompleteRewardedEnabled(bool isEnabled) { IsAutoCompleteRewardedEnabled.Set(isEnabled); }
    void SetBotDcLoPfhEnabled(bool isEnabled) { IsBotDcLoPfhEnabled.Set(isEnabled); }
    void SetDoubleDiceStatEnabled(bool isEnabled) { IsDoubleDiceStatEnabled.Set(isEnabled); }
    void SetUnlimDoublingEnabled(bool isEnabled) { IsUnlimDoublingEnabled.Set(isEnabled); }
    /// From then on the configuration doesn't change it.
    void SetBotVersionByGroup(int version);
    void SetIsNewOnboardingEnabledByGroup(bool isEnabled);

protected:
    void OnInitialize() override;

private:
    void ApplyConfig();

    native_bridge::IConfigController& m_config;
    SmartDiceParams m_smartDice;
    bool m_isNewOnboardingByGroup = false;
    engine::Subscription m_configUpdated;
};

} // namespace profile
