#pragma once

#include "engine/Host.h"
#include "profile/RoundSettings.h"

namespace profile
{

/// The game in progress of the present save key: its board, last throw, cube and counters. What a frame
/// changes is written as one, so that a later start finds a board with its own throw.
class LevelSettings
{
    StoredRecord<LevelData> m_level{[this] { m_isLevelChanged = true; }};
    StoredRecord<profile::BoardData> m_board{[this] { m_isBoardChanged = true; }};
    StoredRecord<profile::ThrownDicesData> m_throw{[this] { m_isThrowChanged = true; }};
    StoredRecord<SmartDiceData> m_smartDice{[this] { m_isSmartDiceChanged = true; }};

public:
    explicit LevelSettings(const ProfileStores& stores);

    engine::Event<LevelSettings> CubeOwnerChanged;

    const profile::BoardData& BoardData() const { return m_board.Data(); }
    void SetBoardData(const profile::BoardData& board);
    const profile::ThrownDicesData& ThrownDicesData() const { return m_throw.Data(); }
    void SetThrownDicesData(const profile::ThrownDicesData& thrown);

    Setting<&LevelData::Cube> Cube{m_level};
    /// A side's number, or -1 while the cube lies in the middle.
    Setting<&LevelData::CubeOwner> CubeOwner{m_level, [this](int) { CubeOwnerChanged.Raise(); }};
    /// Throws made.
    Setting<&LevelData::MoveNumber> MoveNumber{m_level};
    Setting<&LevelData::BotOfferCubeMoves> BotOfferCubeMoves{m_level};
    Setting<&LevelData::BotAcceptCubeMoves> BotAcceptCubeMoves{m_level};
    Setting<&LevelData::AutocompleteUsed> AutocompleteUsed{m_level};
    Setting<&LevelData::AutocompletePauseUsed, bool> AutocompletePauseUsed{m_level};
    Setting<&LevelData::Time1s> Time1S{m_level};
    Setting<&LevelData::UserDoubleDiceCount> UserDoubleDiceCount{m_level};
    Setting<&LevelData::OpponentDoubleDiceCount> OpponentDoubleDiceCount{m_level};
    Setting<&LevelData::UndoUsed> UndoUsed{m_level};
    Setting<&LevelData::UserCubePointsCount> UserCubePointsCount{m_level};
    Setting<&LevelData::BotCubePointsCount> BotCubePointsCount{m_level};

    Setting<&SmartDiceData::SmartDicePlayerSet> SmartDicePlayerSet{m_smartDice};
    Setting<&SmartDiceData::SmartDiceBotSet> SmartDiceBotSet{m_smartDice};
    Setting<&SmartDiceData::SmartDicePlayerLastIndexOfSet> SmartDicePlayerLastIndexOfSet{m_smartDice};
    Setting<&SmartDiceData::SmartDiceBotLastIndexOfSet> SmartDiceBotLastIndexOfSet{m_smartDice};

    /// A board and a throw are stored that a game can go on from.
    bool HasProgress();
    /// Forgets the game, on the disk too.
    void Reset();
    /// All changes so far are on their way to the disk.
    void Save();

private:
    friend class UserProfileManager;

    void ChangeSaveKey(const std::string& newKey, const std::string& oldKeyForMigration);
    void TakeOver(const std::string& olderName);
    /// Written as one with the match, in whose result this game has gone up.
    persistence::StoredFile EmptyBoardToStore() const;

    ProfileStores m_stores;
    bool m_isLevelChanged = false;
    bool m_isBoardChanged = false;
    bool m_isThrowChanged = false;
    bool m_isSmartDiceChanged = false;
    /// In this run. From then on it may have an older game, of which no part may be replaced alone.
    std::shared_ptr<bool> m_hasDiskRefused = std::make_shared<bool>(false);
    engine::Subscription m_frameEnds;
};

} // namespace profile
