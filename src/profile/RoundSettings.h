#pragma once

#include "persistence/providers/FileBinaryDataProvider.h"
#include "persistence/providers/IDataProvider.h"
#include "profile/StoredRecord.h"
#include "profile/records/MatchRecords.h"

namespace profile
{

class ExtendedParams;

/// Where the profile keeps its records, and where older versions kept theirs.
struct ProfileStores
{
    persistence::LocalStorage& Storage;
    persistence::IBinaryDataProvider& Binary;
    persistence::IDataProvider& Values;
};

/// The match in progress of the present save key. A change is safe when its setter returns.
class RoundSettings
{
    StoredRecord<RoundData> m_record{[this]
        {
            if (!m_isBooking) m_record.File().Write();
        }};

public:
    RoundSettings(const ProfileStores& stores, const ExtendedParams& params)
        : m_stores(stores), m_params(params)
    {
    }

    Setting<&RoundData::TargetPoints> TargetPoints{m_record};
    Setting<&RoundData::IsCubeActivated> IsCubeActivated{m_record};
    /// -1 before the match has begun.
    Setting<&RoundData::WhitePoints> UserPoints{m_record};
    Setting<&RoundData::BlackPoints> OpponentPoints{m_record};
    Setting<&RoundData::StartMovesLeftWhite> StartMovesLeftWhite{m_record};
    Setting<&RoundData::CurrentMovesLeftWhite> CurrentMovesLeftWhite{m_record};
    Setting<&RoundData::OpponentAvatarId> OpponentAvatarId{m_record};
    Setting<&RoundData::WhiteWins> UserWins{m_record};
    Setting<&RoundData::BlackWins> OpponentWins{m_record};
    Setting<&RoundData::WhiteMarsWins> UserMarsWins{m_record};
    Setting<&RoundData::BlackMarsWins> OpponentMarsWins{m_record};
    Setting<&RoundData::WhiteCokeWins> UserCokeWins{m_record};
    Setting<&RoundData::BlackCokeWins> OpponentCokeWins{m_record};
    Setting<&RoundData::AutocompleteUsed> AutocompleteUsed{m_record};
    Setting<&RoundData::AutocompletePauseUsed, bool> AutocompletePauseUsed{m_record};
    Setting<&RoundData::Time1s> Time1S{m_record};
    Setting<&RoundData::UserDoubleDiceCount> UserDoubleDiceCount{m_record};
    Setting<&RoundData::OpponentDoubleDiceCount> OpponentDoubleDiceCount{m_record};
    Setting<&RoundData::IsRandomControlled> IsRandomControlled{m_record};
    Setting<&RoundData::UndoUsedCount> UndoUsed{m_record};
    Setting<&RoundData::UserCubePointsCount> UserCubePointsCount{m_record};
    Setting<&RoundData::BotCubePointsCount> BotCubePointsCount{m_record};

    bool HasProgress() const { return UserPoints >= 0; }
    bool IsFinished() const { return UserPoints >= TargetPoints || OpponentPoints >= TargetPoints; }
    int GamesPlayed() const { return UserWins + OpponentWins; }
    bool IsCubeEnabled() const { return IsCubeActivated && TargetPoints > 1; }

    /// A match begins at nil all.
    void SetDefaultPoints();
    /// Forgets the match, on the disk too.
    void Reset();
    void Save() { m_record.Write(); }

private:
    friend class UserProfileManager;

    /// Also takes over what an older version kept for the key.
    void ChangeSaveKey(const std::string& newKey, const std::string& oldKeyForMigration);
    void TakeOver(const std::string& olderName);

    ProfileStores m_stores;
    const ExtendedParams& m_params;
    /// Changes are gathered, to be written together with others.
    bool m_isBooking = false;
};

} // namespace profile
