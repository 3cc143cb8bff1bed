#pragma once

#include "engine/Event.h"
#include "profile/StoredRecord.h"
#include "profile/records/AnalyticsData.h"
#include "profile/records/ControlledRandomData.h"
#include "profile/records/MigrationData.h"
#include "profile/records/NoOnePointGameData.h"
#include "profile/records/NotificationData.h"
#include "profile/records/RollButtonData.h"

namespace profile
{

/// Running numbers for analytics, raised by one at a time.
class AnalyticsSettings
{
    StoredRecord<AnalyticsData> m_record;

public:
    engine::Event<AnalyticsSettings> OnGameNumberCompleteValueChanged;

    Setting<&AnalyticsData::TutorialNumber> TutorialNumber{m_record};
    Setting<&AnalyticsData::LevelNum> LevelNum{m_record};
    Setting<&AnalyticsData::GameNumberComplete> GameNumberComplete{
        m_record, [this](int) { OnGameNumberCompleteValueChanged.Raise(); }};
    Setting<&AnalyticsData::MatchNumberComplete> MatchNumberComplete{m_record};
    Setting<&AnalyticsData::SettingsNumber> SettingsNumber{m_record};

    void Save() { m_record.Write(); }

private:
    friend class UserProfileManager;
};

/// The state of the controlled dice and of the first-move choice.
class ControlledRandomSettings
{
    StoredRecord<ControlledRandomData> m_record;

public:
    int FirstMoveWinner() const { return m_record.Data().FirstMoveWinner; }
    int FirstMoveWonGamesInARow() const { return m_record.Data().FirstMoveWonGamesInARow; }
    void SetFirstMoveWinnerAndGames(int firstMoveWinner, int firstMoveWonGamesInARow)
    {
        m_record.Change().FirstMoveWinner = firstMoveWinner;
        m_record.Change().FirstMoveWonGamesInARow = firstMoveWonGamesInARow;
        m_record.Write();
    }

    Setting<&ControlledRandomData::UserMoveInDoubletsCycleIndex> UserMoveInDoubletsCycleIndex{m_record};
    Setting<&ControlledRandomData::UserGrantedDoubletInCycleIndex> UserGrantedDoubletInCycleIndex{m_record};
    Setting<&ControlledRandomData::OpponentMoveInDoubletsCycleIndex> OpponentMoveInDoubletsCycleIndex{
        m_record};
    Setting<&ControlledRandomData::OpponentGrantedDoubletInCycleIndex> OpponentGrantedDoubletInCycleIndex{
        m_record};
    Setting<&ControlledRandomData::UserDoubleDiceCount> UserDoubleDiceCount{m_record};
    Setting<&ControlledRandomData::OpponentDoubleDiceCount> OpponentDoubleDiceCount{m_record};
    Setting<&ControlledRandomData::RoundsAfterFirstDoubleMoveCount> RoundsAfterFirstDoubleMoveCount{m_record};

    void Save() { m_record.Write(); }

private:
    friend class UserProfileManager;
};

class NoOnePointGameSettings
{
    StoredRecord<NoOnePointGameData> m_record;

public:
    Setting<&NoOnePointGameData::WasFirstGameStarted> WasFirstGameStarted{m_record};

private:
    friend class UserProfileManager;
};

class RollButtonSettings
{
    StoredRecord<RollButtonData> m_record;

public:
    Setting<&RollButtonData::WasTutorialCompleted> WasTutorialCompleted{m_record};

private:
    friend class UserProfileManager;
};

class MigrationSettings
{
    StoredRecord<MigrationData> m_record;

public:
    Setting<&MigrationData::UserProfileBeforeInitMigrationVersion> UserProfileBeforeInitMigrationVersion{
        m_record};

private:
    friend class UserProfileManager;
};

class NotificationSettings
{
    StoredRecord<NotificationData> m_record;

public:
    Setting<&NotificationData::EncodedIndices> EncodedIndices{m_record};

private:
    friend class UserProfileManager;
};

} // namespace profile
