#include "profile/UserProfileManager.h"

#include "engine/Host.h"
#include "profile/DataRemoval.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"
#include "profile/TutorialSettings.h"

#include <fmt/format.h>

namespace profile
{

struct UserProfileManager::Parts
{
    ProfileStores Stores;
    const ExtendedParams& Params;

    profile::GameSettings Game{Params};
    profile::RoundSettings Round{Stores, Params};
    profile::LevelSettings Level{Stores};
    profile::AnalyticsSettings Analytics;
    profile::TutorialSettings Tutorial;
    profile::NotificationSettings Notification;
    profile::RollButtonSettings RollButton;
    profile::NoOnePointGameSettings NoOnePointGame;
    profile::ControlledRandomSettings ControlledRandom;
    profile::MigrationSettings Migration;
};

UserProfileManager::UserProfileManager(persistence::IDataProvider& values,
    persistence::IBinaryDataProvider& binary, ExtendedParams& params, persistence::LocalStorage& storage)
    : m_parts(new Parts{{storage, binary, values}, params}), GameSettings(m_parts->Game),
      RoundSettings(m_parts->Round), LevelSettings(m_parts->Level), AnalyticsSettings(m_parts->Analytics),
      TutorialSettings(m_parts->Tutorial), NotificationSettings(m_parts->Notification),
      RollButtonSettings(m_parts->RollButton), NoOnePointGameSettings(m_parts->NoOnePointGame),
      ControlledRandomSettings(m_parts->ControlledRandom), MigrationSettings(m_parts->Migration),
      m_params(params)
{
}

UserProfileManager::~UserProfileManager() = default;

std::vector<core::TypeId> UserProfileManager::WaitsFor() const
{
    return core::TypesOf<ExtendedParams, persistence::IDataProvider, persistence::IBinaryDataProvider,
        persistence::LocalStorage>();
}

void UserProfileManager::OnInitialize()
{
    const auto open = [this](auto& record, std::string_view name)
    { record.Open(m_parts->Stores.Storage, std::string(name)); };
    open(MigrationSettings.m_record, MigrationData::FileName);
    open(AnalyticsSettings.m_record, AnalyticsData::FileName);
    open(ControlledRandomSettings.m_record, ControlledRandomData::FileName);
    GameSettings.m_record.Open(m_parts->Stores.Storage, std::string(GameData::FileName),
        [this]
        {
            return GameData({m_params.IsUndoRewardedEnabled() ? m_params.UndoStartCount() : 0,
                m_params.IsAutoCompleteRewardedEnabled() ? m_params.AutoCompleteStartCount() : 0});
        });
    open(NoOnePointGameSettings.m_record, NoOnePointGameData::FileName);
    open(NotificationSettings.m_record, NotificationData::FileName);
    open(RollButtonSettings.m_record, RollButtonData::FileName);
    open(TutorialSettings.m_record, TutorialData::FileName);
    MigrateBeforeInit();
    SetDefaultSaveKey();
    if (GameSettings.AvatarId < 0)
        GameSettings.AvatarId =
            engine::Host::Current().ShowChance().Range(1, profile::GameSettings::MaxAvatarId + 1);
    SetInitialized();
}

void UserProfileManager::MigrateBeforeInit()
{
    if (MigrationSettings.UserProfileBeforeInitMigrationVersion != 0) return;

    if (!MoveOlderFile<AnalyticsData>("Vavivodiza.AnalyticsSettings"))
        TakeOlderValue(AnalyticsSettings.m_record, "Vavivodiza.AnalyticsSettings");
    MoveOlderFile<ControlledRandomData>("Vavivodiza.ControlledRandomSettings");
    if (!MoveOlderFile<GameData>("Vavivodiza.GameSettings"))
        TakeOlderValue(GameSettings.m_record, "Vavivodiza.GameSettings");
    MoveOlderFile<NoOnePointGameData>("Vavivodiza.NoOnePointGameSettings");
    MoveOlderFile<RollButtonData>("Vavivodiza.RollButtonSettings");
    MoveOlderFile<TutorialData>("Vavivodiza.TutorialSettings");
    MigrationSettings.UserProfileBeforeInitMigrationVersion = 1;
}

template <class T>
bool UserProfileManager::MoveOlderFile(const std::string& olderKey)
{
    if (!m_parts->Stores.Binary.GetData(olderKey)) return false;

    m_parts->Stores.Storage.Migration.TryMigrate({std::string(T::FileName),
        VavivodizaDataWrapper<T>::Directory(), {m_parts->Stores.Binary.GetSaveKey(olderKey)}});
    return true;
}

template <class T>
void UserProfileManager::TakeOlderValue(StoredRecord<T>& record, const std::string& olderKey)
{
    if (!m_parts->Stores.Values.HasKey(olderKey) || record.File().IsExistsOnDisk()) return;

    record.Change() = m_parts->Stores.Values.GetValue(olderKey, T(record.Data()));
    record.Write();
}

bool UserProfileManager::HasRoundOrLevelProgress()
{
    return RoundSettings.HasProgress() || LevelSettings.HasProgress();
}

void UserProfileManager::SetSaveKey(const std::string& newKey, const std::string& keyForMigration)
{
    if (newKey != m_saveKey) // else all is in memory, and on a full disk nowhere else
    {
        RoundSettings.ChangeSaveKey(newKey, keyForMigration);
        LevelSettings.ChangeSaveKey(newKey, keyForMigration);
        m_saveKey = newKey;
    }
    // What is left of a game that can't go on would go over to the next one.
    if (!LevelSettings.HasProgress()) LevelSettings.Reset();
    // The program ended before its result was seen: there is nothing to go on with.
    if (!RoundSettings.HasProgress() || !RoundSettings.IsFinished()) return;
    if (RoundSettings.UserPoints >= RoundSettings.TargetPoints) m_keyOfUntoldWin = newKey;
    ResetRoundProgress();
}

void UserProfileManager::SetDefaultSaveKey()
{
    SetSaveKey("Regular", "");
}

void UserProfileManager::SetDcSaveKey(const std::string& date)
{
    SetSaveKey("DC_" + date, "DcSaveLevelProgress" + date);
}

void UserProfileManager::SetLiveOpsSaveKey(const std::string& level)
{
    SetSaveKey("LiveOps_" + level, "live_ops_levels_progress" + level);
}

void UserProfileManager::SetEventsCoreSaveKey(std::uint32_t eventId, std::int32_t levelId)
{
    SetSaveKey(fmt::format("EventsCore_{}_{}", eventId, levelId),
        fmt::format("events_core_levels_progress_{}_{}", eventId, levelId));
}

void UserProfileManager::ResetLevelProgress()
{
    LevelSettings.Reset();
}

void UserProfileManager::ResetRoundProgress()
{
    LevelSettings.Reset(); // first: an end in between must not leave a game without its match
    RoundSettings.Reset();
}

void UserProfileManager::BookGame(const std::function<void()>& book)
{
    LevelSettings.Save();
    RoundSettings.m_isBooking = true;
    book();
    RoundSettings.m_isBooking = false;
    m_parts->Stores.Storage.IO.WriteTogether(
        {RoundSettings.m_record.File().ToStore(), LevelSettings.EmptyBoardToStore()});
}

void UserProfileManager::ClearData()
{
    RemoveStoredData();
    DataCleared.Raise();
}

} // namespace profile
