#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Event.h"
#include "native_bridge/IConfigController.h"
#include "profile/SmartDiceParams.h"

#include <string>

namespace profile
{

enum class CubeVersions
{
    RandomEveryTime = 0,
    ConstantPerRound = 1,
};

/// The game's remote parameters. Each has a value of its own until the remote configuration has come, which
/// is taken once a run; what makes no sense there is reported and left out.
class ExtendedParams final : public core::VInitializeBase
{
public:
    explicit ExtendedParams(native_bridge::IConfigController& config) : m_config(config), m_smartDice(config)
    {
    }

    std::vector<core::TypeId> WaitsFor() const override
    {
        return core::TypesOf<native_bridge::IConfigController>();
    }

    const std::string& GameConfigId() const { return m_gameConfigId; }
    int CubeVersion() const { return m_cubeVersion; }
    int BotVersion() const { return m_botVersion; }
    bool IsNewOnboardingEnabled() const { return m_isNewOnboardingEnabled; }
    /// Seconds.
    int GameInterDelay() const { return m_gameInterDelay; }
    bool GsAnimationsEnabled() const { return m_gsAnimationsEnabled; }
    int RoundsWithInactivityPrompt() const { return m_roundsWithInactivityPrompt; }
    bool IsTournamentsEnabled() const { return m_isTournamentsEnabled; }
    bool IsRollButtonEnabled() const { return m_isRollButtonEnabled; }
    bool IsNoOnePointGameEnabled() const { return m_isNoOnePointGameEnabled; }
    /// What a match is played to in place of `points`, where short ones aren't offered.
    int OfferedPoints(int points) const;
    bool IsHolidaysEnabled() const { return m_isHolidaysEnabled; }
    bool IsAllDifficultiesUnlocked() const { return m_isAllDifficultiesUnlocked; }
    bool IsUndoRewardedEnabled() const { return m_isUndoRewardedEnabled; }
    int UndoStartCount() const { return m_undoStartCount; }
    int UndoRewardCount() const { return m_undoRewardCount; }
    bool IsAutoCompleteRewardedEnabled() const { return m_isAutoCompleteRewardedEnabled; }
    int AutoCompleteStartCount() const { return m_autoCompleteStartCount; }
    int AutoCompleteRewardCount() const { return m_autoCompleteRewardCount; }
    bool IsBotDcLoPfhEnabled() const { return m_isBotDcLoPfhEnabled; }
    int BotDcLoPfhStartsNeed() const { return m_botDcLoPfhStartsNeed; }
    bool IsDoubleDiceStatEnabled() const { return m_isDoubleDiceStatEnabled; }
    bool IsUnlimDoublingEnabled() const { return m_isUnlimDoublingEnabled; }
    const SmartDiceParams& SmartDice() const { return m_smartDice; }
    SmartDiceParams& SmartDice() { return m_smartDice; }

    // Overrides, which hold from the call on.
    void SetCubeVersion(int version) { m_cubeVersion = version; }
    void SetBotVersion(int version) { m_botVersion = version; }
    void SetNewOnboardingEnabled(bool isEnabled) { m_isNewOnboardingEnabled = isEnabled; }
    void SetGameInterDelay(int seconds);
    void SetGsAnimationsEnabled(bool isEnabled) { m_gsAnimationsEnabled = isEnabled; }
    void SetRollButtonEnabled(bool isEnabled) { m_isRollButtonEnabled = isEnabled; }
    void SetNoOnePointGameEnabled(bool isEnabled) { m_isNoOnePointGameEnabled = isEnabled; }
    void SetUndoRewardedEnabled(bool isEnabled) { m_isUndoRewardedEnabled = isEnabled; }
    void SetAutoCompleteRewardedEnabled(bool isEnabled) { m_isAutoCompleteRewardedEnabled = isEnabled; }
    void SetBotDcLoPfhEnabled(bool isEnabled) { m_isBotDcLoPfhEnabled = isEnabled; }
    void SetDoubleDiceStatEnabled(bool isEnabled) { m_isDoubleDiceStatEnabled = isEnabled; }
    void SetUnlimDoublingEnabled(bool isEnabled) { m_isUnlimDoublingEnabled = isEnabled; }
    /// From then on the configuration doesn't change it.
    void SetBotVersionByGroup(int version);
    void SetIsNewOnboardingEnabledByGroup(bool isEnabled);

protected:
    void OnInitialize() override;

private:
    void ApplyConfig();
    template <class T, class IsValid>
    std::optional<T> Read(std::string_view key, IsValid isValid) const;
    void ReadFlag(std::string_view key, bool& flag) const;
    void ReadNumber(
        std::string_view key, int& number, int min, int max = std::numeric_limits<int>::max()) const;

    native_bridge::IConfigController& m_config;
    SmartDiceParams m_smartDice;
    std::string m_gameConfigId = "gc_default_6";
    int m_cubeVersion = 0;
    int m_botVersion = 1;
    bool m_isBotVersionByGroup = false;
    bool m_isNewOnboardingEnabled = false;
    bool m_isNewOnboardingByGroup = false;
    int m_gameInterDelay = 150;
    bool m_gsAnimationsEnabled = true;
    int m_roundsWithInactivityPrompt = 2;
    bool m_isTournamentsEnabled = true;
    bool m_isRollButtonEnabled = false;
    bool m_isNoOnePointGameEnabled = false;
    bool m_isHolidaysEnabled = true;
    bool m_isAllDifficultiesUnlocked = true;
    bool m_isUndoRewardedEnabled = false;
    int m_undoStartCount = 3;
    int m_undoRewardCount = 3;
    bool m_isAutoCompleteRewardedEnabled = false;
    int m_autoCompleteStartCount = 2;
    int m_autoCompleteRewardCount = 2;
    bool m_isBotDcLoPfhEnabled = false;
    int m_botDcLoPfhStartsNeed = 3;
    bool m_isDoubleDiceStatEnabled = true;
    bool m_isUnlimDoublingEnabled = false;
    engine::Subscription m_configUpdated;
};

} // namespace profile
