#pragma once

#include "engine/Event.h"
#include "profile/StoredRecord.h"
#include "profile/records/GameData.h"

namespace profile
{

class ExtendedParams;

/// The player's options and long-lived counters.
class GameSettings
{
    StoredRecord<GameData> m_record;

public:
    static constexpr int TargetPointForFirstGame = 5;
    /// Of players' faces, from 1 on.
    static constexpr int MaxAvatarId = 36;

    explicit GameSettings(const ExtendedParams& params) : m_params(params) {}

    engine::Event<GameSettings, bool> AdsEnabledValueChanged;
    engine::Event<GameSettings, int> LevelAttemptsValueChanged;
    engine::Event<GameSettings> TutorialCompleted;
    engine::Event<GameSettings, bool> VibrationValueChanged;
    engine::Event<GameSettings, int> UndoCountValueChanged;
    engine::Event<GameSettings, int> AutoCompleteCountValueChanged;

    Setting<&GameData::IsAdsEnabled> IsAdsEnabled{
        m_record, [this](bool isEnabled) { AdsEnabledValueChanged.Raise(isEnabled); }};
    /// Games started or resumed.
    Setting<&GameData::TotalLevelAttempts> TotalLevelAttempts{
        m_record, [this](int count) { LevelAttemptsValueChanged.Raise(count); }};
    Setting<&GameData::IsTutorialCompleted> IsTutorialCompleted{m_record, [this](bool isCompleted)
        {
            if (isCompleted) TutorialCompleted.Raise();
        }};
    Setting<&GameData::IsAutoLockActivated> IsAutoLockActivated{m_record};
    /// Below 0 until one is chosen.
    Setting<&GameData::AvatarId> AvatarId{m_record};
    Setting<&GameData::IsSoundsEnabled> IsSoundsEnabled{m_record};
    Setting<&GameData::IsVibrationsEnabled> IsVibrationsEnabled{
        m_record, [this](bool isEnabled) { VibrationValueChanged.Raise(isEnabled); }};
    Setting<&GameData::IsHadZendeskTicket> IsHadZendeskTicket{m_record};
    Setting<&GameData::CountOpenIntro> CountOpenIntro{m_record};
    Setting<&GameData::BotDifficulty> BotDifficulty{m_record};
    /// New games started.
    Setting<&GameData::LevelsCounter> LevelsCounter{m_record};
    Setting<&GameData::UndoCount> UndoCount{
        m_record, [this](int count) { UndoCountValueChanged.Raise(count); }};
    Setting<&GameData::AutoCompleteCount> AutoCompleteCount{
        m_record, [this](int count) { AutoCompleteCountValueChanged.Raise(count); }};
    Setting<&GameData::BotDifficultyForModulesLevels> BotDifficultyForModulesLevels{m_record};
    Setting<&GameData::TargetPointsRegular> TargetPointsRegular{m_record};
    Setting<&GameData::IsCubeActivatedRegular> IsCubeActivatedRegular{m_record};

    /// Of a mode, by its number: the levels of live modules may have one of their own.
    int GetBotDifficulty(int gameModeType) const;
    /// A regular game was started from the options: the difficulty of the modules' levels follows the
    /// player's choice, a step at a time.
    void OnNewGameStarted();
    void Save() { m_record.Write(); }

private:
    friend class UserProfileManager;

    void StepModulesDifficulty(const std::vector<std::int32_t>& latest);

    const ExtendedParams& m_params;
};

} // namespace profile
