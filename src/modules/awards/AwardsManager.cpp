#include "modules/awards/AwardsManager.h"

#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"
#include "persistence/ParseValue.h"

namespace modules::awards
{

namespace
{

template <class Award>
std::vector<Award> CopyAwards(const std::vector<const Award*>& awards)
{
    std::vector<Award> copies;
    for (const Award* award : awards)
        copies.push_back(*award);
    return copies;
}

} // namespace

AwardsManagerSettings LoadAwardsSettings()
{
    return core::ParseJsonFull<AwardsManagerSettings>(engine::ReadAsset("settings/awards.json"));
}

AwardsManager::AwardsManager(net::VNetwork& network, native_bridge::IVellAppController& app,
    native_bridge::IVellAbController& groups, localization::LocalizationControllerBase& localization,
    persistence::IDataProvider& dataProvider, IAwardsAdapterSounds& sounds,
    IAwardsAdapterChallenges& challenges)
    : Sounds(sounds), AdapterChallenges(challenges), m_dataProvider(dataProvider), m_data(dataProvider),
      m_backend(network, groups), Catalog(m_backend, m_data, localization), m_pictures(network, Catalog),
      m_user(m_backend, m_data, app)
{
    m_subscriptions.Listen(Catalog.OnUpdated,
        [this](bool isUpToDate)
        {
            if (isUpToDate) CheckUnwatched(false);
        });
    m_subscriptions.Listen(m_user.AwardsReceived, [this] { AwardsCountChanged.Raise(); });
    m_subscriptions.Listen(app.AppStateChanged(),
        [this](native_bridge::VellAppState) { m_data.SaveUnsaved(); }); // the player may not come back
    m_subscriptions.Listen(app.SessionStateChanged(),
        [this](native_bridge::VellSessionState state)
        {
            if (state == native_bridge::VellSessionState::started) OnSessionStarted();
        });
    SetOptions(Settings.Options);
    m_migrator.Actualize(dataProvider,
        [this]
        {
            AwardsCountChanged.Raise();
            m_user.SyncAwards();
        });
}

void AwardsManager::OnSessionStarted()
{
    Catalog.AskAnew();
    if (m_data.Data.IsDataMigratedToAwardsApi)
        m_user.SyncAwards();
    else
        m_migrator.ActualizeAgain(m_dataProvider);
}

bool AwardsManager::ClaimAwards(const std::vector<ClaimAwardModel>& awards)
{
    std::vector<std::uint32_t> changed;
    for (const ClaimAwardModel& award : awards)
        if (m_data.Data.Claim(award)) changed.push_back(award.AwardId);
    if (changed.empty()) return false;

    const int unwatched = GetTotalUnwatched();
    const bool isNews = std::exchange(m_data.Data.TotalUnwatched, unwatched) != unwatched;
    m_data.Save();
    m_user.OnUserClaimedAwards(changed);
    AwardsCountChanged.Raise();
    if (isNews) UnwatchedCountChanged.Raise();
    return true;
}

void AwardsManager::SetChallengeAwardsValues(const std::vector<ChallengeAwardValueModel>& values)
{
    bool isChanged = false;
    std::vector<std::uint32_t> ids;
    for (const ChallengeAwardValueModel& value : values)
    {
        isChanged |= m_data.Data.SetProgress(value) != nullptr;
        ids.push_back(value.AwardId);
    }
    if (isChanged) m_data.Save();
    m_user.OnUserClaimedAwards(ids);
    if (isChanged) AwardsCountChanged.Raise();
}

std::vector<AwardChallengeModel> AwardsManager::GetChallengesAwards() const
{
    return CopyAwards(Catalog.HighestWeightFilter(m_data.Data.ChallengeModels));
}

std::vector<AwardEventModel> AwardsManager::GetEventsAwards() const
{
    return CopyAwards(Catalog.HighestWeightFilter(m_data.Data.EventModels));
}

Dictionary<int, std::vector<AwardEventModel>> AwardsManager::GetCollectedEventAwardsByYears() const
{
    std::vector<AwardEventModel> awards = GetEventsAwards();
    std::ranges::stable_sort(awards, std::greater(), &AwardModel::ReceivedTimestamp);
    Dictionary<int, std::vector<AwardEventModel>> years;
    for (const AwardEventModel& award : awards)
        if (award.State == AwardState::Accepted) years[award.ReceivedDate().Calendar().Year].push_back(award);
    return years;
}

bool AwardsManager::HasCollectedDailyChallengesAwards() const
{
    return std::ranges::any_of(m_data.Data.ChallengeModels,
        [this](const AwardModel& award)
        {
            const bool isShown = award.State == AwardState::Accepted || award.State == AwardState::Locked;
            return isShown && Catalog.ProvideMeta(award.AwardId);
        });
}

bool AwardsManager::HasCollectedEventAwards() const
{
    return std::ranges::any_of(m_data.Data.EventModels, [this](const AwardModel& award)
        { return award.State == AwardState::Accepted && Catalog.ProvideMeta(award.AwardId); });
}

int AwardsManager::GetUiParam(std::uint32_t award, const char* name) const
{
    const AwardsCatalogAwardMetaModel* meta = Catalog.ProvideMeta(award);
    const std::string* text = meta ? meta->uiParams.Find(name) : nullptr;
    return text ? persistence::ParseValue<int>(*text).value_or(-1) : -1;
}

std::vector<AwardsTabType> AwardsManager::GetAllTabs() const
{
    std::vector<AwardsTabType> tabs;
    for (const AwardsTabType tab : {AwardsTabType::Challenges, AwardsTabType::Events})
        if ((int(m_data.Data.Options) & int(tab)) != 0) tabs.push_back(tab); // both count alike
    return tabs;
}

void AwardsManager::SetOptions(ActiveOptions options)
{
    if (std::exchange(m_data.Data.Options, options) != options) m_data.Save();
}

int AwardsManager::GetUnwatchedCountByTab(AwardsTabType tab) const
{
    if (!Settings.ShowNewAwardsBadges) return 0;

    const auto count = [this](const auto& awards)
    { return int(std::ranges::count_if(Catalog.HighestWeightFilter(awards), &AwardModel::IsUnwatched)); };
    if (tab == AwardsTabType::Challenges) return count(m_data.Data.ChallengeModels);
    return tab == AwardsTabType::Events ? count(m_data.Data.EventModels) : 0;
}

int AwardsManager::GetTotalUnwatched() const
{
    return GetUnwatchedCountByTab(AwardsTabType::Challenges) + GetUnwatchedCountByTab(AwardsTabType::Events);
}

void AwardsManager::SetTabWatched(AwardsTabType tab)
{
    bool isChanged = false;
    const auto watch = [&](auto& awards)
    {
        for (auto* award : Catalog.HighestWeightFilter(awards))
            if (award->IsUnwatched()) isChanged = award->IsWatched = true;
    };
    if (tab == AwardsTabType::Challenges) watch(m_data.Data.ChallengeModels);
    if (tab == AwardsTabType::Events) watch(m_data.Data.EventModels);
    if (!isChanged) return;

    const int unwatched = GetTotalUnwatched();
    const bool isNews = std::exchange(m_data.Data.TotalUnwatched, unwatched) != unwatched;
    m_data.Save();
    if (isNews) UnwatchedCountChanged.Raise();
}

void AwardsManager::CheckUnwatched(bool disableNotify)
{
    const int unwatched = GetTotalUnwatched();
    if (std::exchange(m_data.Data.TotalUnwatched, unwatched) == unwatched || disableNotify) return;
    m_data.Save();
    UnwatchedCountChanged.Raise();
}

} // namespace modules::awards
