#pragma once

#include "engine/Subscriptions.h"
#include "modules/awards/AwardPictures.h"
#include "modules/awards/AwardsAdapters.h"
#include "modules/awards/AwardsManagerSettings.h"
#include "modules/awards/AwardsMigrator.h"
#include "modules/awards/UserAwardsManager.h"

#include <map>

namespace modules::awards
{

/// The player's awards. Whoever gives one claims it here: from then on it is stored, and the server gets it
/// as soon as it can.
///
///     awards.ClaimAward({.AwardId = id, .Type = AwardType::Event,
///         .AdditionalParams = {{CrownTypeKey, std::uint32_t(MedalSubType::Gold)}, {RankKey, 1}}});
///     awards.ProvideSprite(id, AwardResourceType::Thumbnail, [](const AwardPicture& picture) { ... });
class AwardsManager
{
public:
    AwardsManager(net::VNetwork& network, native_bridge::IVellAppController& app,
        native_bridge::IVellAbController& groups, localization::LocalizationControllerBase& localization,
        persistence::IDataProvider& dataProvider, IAwardsAdapterSounds& sounds,
        IAwardsAdapterChallenges& challenges);
    AwardsManager(const AwardsManager&) = delete;
    AwardsManager& operator=(const AwardsManager&) = delete;

    /// Awards have come or changed.
    engine::Event<AwardsManager> AwardsCountChanged;
    engine::Event<AwardsManager> UnwatchedCountChanged;
    /// The player asks for cups while there is no catalogue.
    engine::Event<AwardsManager> OnShowChallengesAwardsRetry;
    void ShowChallengesAwardsRetry() { OnShowChallengesAwardsRetry.Raise(); }

    /// An award is won once; a medal may get more parameters later.
    void ClaimAward(const ClaimAwardModel& award) { ClaimAwards({award}); }
    /// True when any is new or has changed.
    bool ClaimAwards(const std::vector<ClaimAwardModel>& awards);
    // The cup has been claimed before.
    void SetChallengeAwardValues(const ChallengeAwardValueModel& values)
    {
        SetChallengeAwardsValues({values});
    }
    void SetChallengeAwardsValues(const std::vector<ChallengeAwardValueModel>& values);

    // What is shown: the catalogue knows them.
    std::vector<AwardChallengeModel> GetChallengesAwards() const;
    std::vector<AwardEventModel> GetEventsAwards() const;
    /// Newest first, both the years and the awards of each.
    Dictionary<int, std::vector<AwardEventModel>> GetCollectedEventAwardsByYears() const;
    bool HasCollectedDailyChallengesAwards() const;
    bool HasCollectedEventAwards() const;
    // Of a cup; -1 when the catalogue doesn't say.
    int GetMonthParam(std::uint32_t award) const { return GetUiParam(award, "dc_month"); }
    int GetYearParam(std::uint32_t award) const { return GetUiParam(award, "dc_year"); }

    // Tabs of the screen, and how many awards of each the player hasn't seen yet.
    std::vector<AwardsTabType> GetAllTabs() const;
    ActiveOptions GetOptions() const { return m_data.Data.Options; }
    void SetOptions(ActiveOptions options);
    int GetUnwatchedCountByTab(AwardsTabType tab) const;
    int GetTotalUnwatched() const;
    void SetTabWatched(AwardsTabType tab);
    /// Compares with what was known last. Without `disableNotify` others hear of a change.
    void CheckUnwatched(bool disableNotify);

    /// Calls back once, with null when there is no picture to be had; inside the call when that is known.
    void ProvideSprite(
        std::uint32_t award, AwardResourceType type, std::function<void(const AwardPicture&)> callback)
    {
        m_pictures.ProvideSprite(award, type, std::move(callback));
    }
    /// Gets it onto the disk, ahead of time.
    void CacheSprite(std::uint32_t award, AwardResourceType type) { m_pictures.CacheSprite(award, type); }

    /// Of those that are won; the type is the catalogue's.
    int GetAwardsCountByType(std::string_view type) const;
    int GetAwardsCountByType(AwardBackendType type) const
    {
        return GetAwardsCountByType(engine::NameOf(type));
    }
    /// Forgets all awards on this device.
    void Clear();
    void RemoveAwards(const std::function<void()>& onDone)
    {
        Clear();
        if (onDone) onDone();
    }

    // What a player has won, for another device. Empty when it can't be written.
    platform::Bytes GetSyncData() const;
    /// False when nothing can be taken yet, or it is no such data.
    bool SetSyncData(platform::BytesView bytes);

    // Medals as versions before 2.0.0 stored them.
    static std::vector<AwardEvent> GetLegacyAwards(const persistence::IDataProvider& dataProvider);
    /// Only where such versions have stored any.
    static void SetLegacyAwards(persistence::IDataProvider& dataProvider, std::vector<AwardEvent> awards);
    /// For a game that keeps cups by their months instead of claiming them: so many days of one are played.
    /// A whole cup joins the others as soon as the server has said which it is. True when that is news.
    bool ChallengeAwardProgressChangedForCustomChallengeAwards(int year, int month, int progress);
    /// Takes over those that are new; the server says which they are.
    void MigrateSyncEventAwardsData(const std::vector<AwardEvent>& awards);
    /// When each was won, in seconds since 1970.
    void MigrateSyncEventAwardsData(const std::map<std::string, std::uint64_t>& awards);

    const AwardsManagerSettings Settings = LoadAwardsSettings();
    IAwardsAdapterSounds& Sounds;
    IAwardsAdapterChallenges& AdapterChallenges;

private:
    void OnSessionStarted();
    int GetUiParam(std::uint32_t award, const char* name) const;
    /// The legacy awards have changed.
    void TakeOver(const AwardsManagerData& legacy);

    persistence::IDataProvider& m_dataProvider;
    AwardsDataManager m_data;
    AwardsBackendController m_backend;

public:
    /// The catalogue. `Catalog.OnUpdated` tells when a newer one has come.
    AwardsMetaManager Catalog;

private:
    AwardPictures m_pictures;
    UserAwardsManager m_user;
    AwardsMigrator m_migrator{m_data, m_backend};
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::awards
