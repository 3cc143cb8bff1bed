#pragma once

#include "core/di/VInitializeBase.h"
#include "profile/ExtendedParams.h"

#include <memory>

namespace persistence
{
class IBinaryDataProvider;
class IDataProvider;
class LocalStorage;
} // namespace persistence

namespace profile
{

class AnalyticsSettings;
class ControlledRandomSettings;
class GameSettings;
class LevelSettings;
class MigrationSettings;
class NoOnePointGameSettings;
class NotificationSettings;
class RollButtonSettings;
class RoundSettings;
class TutorialSettings;
template <class T>
class StoredRecord;

/// The player's profile: options, and the match and game in progress, of which there is one for each save
/// key. Who uses a part of it includes that part's header, so that a new setting rebuilds few others.
class UserProfileManager final : public core::VInitializeBase
{
    struct Parts;
    std::unique_ptr<Parts> m_parts;

public:
    UserProfileManager(persistence::IDataProvider& values, persistence::IBinaryDataProvider& binary,
        ExtendedParams& params, persistence::LocalStorage& storage);
    ~UserProfileManager() override;

    std::vector<core::TypeId> WaitsFor() const override;

    engine::Event<UserProfileManager> DataCleared;

    profile::GameSettings& GameSettings;
    profile::RoundSettings& RoundSettings;
    profile::LevelSettings& LevelSettings;
    profile::AnalyticsSettings& AnalyticsSettings;
    profile::TutorialSettings& TutorialSettings;
    profile::NotificationSettings& NotificationSettings;
    profile::RollButtonSettings& RollButtonSettings;
    profile::NoOnePointGameSettings& NoOnePointGameSettings;
    profile::ControlledRandomSettings& ControlledRandomSettings;
    profile::MigrationSettings& MigrationSettings;

    /// A match has begun, or a game is stored.
    bool HasRoundOrLevelProgress();

    // Each selects the records of one match; what an older version kept for it is taken over.
    void SetDefaultSaveKey();
    void SetDcSaveKey(const std::string& date);
    void SetLiveOpsSaveKey(const std::string& level);
    void SetEventsCoreSaveKey(std::uint32_t eventId, std::int32_t levelId);

    /// True once when the user had won the present match, and the program ended before anybody heard of it.
    bool TakeUntoldWin() { return std::exchange(m_keyOfUntoldWin, {}) == m_saveKey; }

    void ResetLevelProgress();
    void ResetRoundProgress();

    /// Writes what `book` changes in the match as one with an empty board: a game is never there twice, in
    /// the points and on the board. The records in memory stay as they are.
    void BookGame(const std::function<void()>& book);

    /// Deletes all that is stored of the player. The program has to start anew afterwards.
    void ClearData();

protected:
    void OnInitialize() override;

private:
    void SetSaveKey(const std::string& newKey, const std::string& keyForMigration);
    void MigrateBeforeInit();
    template <class T>
    bool MoveOlderFile(const std::string& olderKey);
    template <class T>
    void TakeOlderValue(StoredRecord<T>& record, const std::string& olderKey);

    ExtendedParams& m_params;
    std::string m_saveKey;
    std::optional<std::string> m_keyOfUntoldWin;
};

} // namespace profile
