#pragma once

#include "localization/LocalizationController.h"
#include "modules/awards/AwardsBackendController.h"
#include "modules/awards/AwardsDataManager.h"

namespace modules::awards
{

/// The catalogue of all awards: what isn't in it isn't shown. The last one that came is there from the start
/// on, while a newer one is asked for; another language brings another one.
class AwardsMetaManager
{
public:
    AwardsMetaManager(AwardsBackendController& backend, AwardsDataManager& data,
        localization::LocalizationControllerBase& localization);
    AwardsMetaManager(const AwardsMetaManager&) = delete;
    AwardsMetaManager& operator=(const AwardsMetaManager&) = delete;

    /// After each attempt to get it; true when the catalogue is up to date.
    engine::Event<AwardsMetaManager, bool> OnUpdated;

    bool IsUpdating() const { return m_isUpdating; }
    /// Always asks. While it is on its way already, `OnUpdated` says false at once.
    void UpdateAwardsCatalog();
    /// Somebody waits for what is on its way: the next attempt is the last one.
    void ForceLastAttemptUpdateAwardsCatalog();
    /// Asks as if nothing had failed yet; what waits for its next attempt gets it now.
    void AskAnew();

    /// Whether there is any award in it.
    bool IsCatalogDownloaded() const { return !m_cachedAwards.empty(); }
    // Null when it doesn't know the award. Valid until the next `OnUpdated`.
    const AwardsCatalogResponseAwardModel* ProvideResponseAwardModel(std::uint32_t id) const;
    const AwardsCatalogAwardMetaModel* ProvideMeta(std::uint32_t id) const;
    using Entries = std::vector<const AwardsCatalogResponseAwardModel*>;
    /// Entries of several awards, without those that nobody knows. When any is missing it asks for a newer
    /// catalogue first; `onInternetRequiredError` when none can be had. Nobody is called once the answer is
    /// destroyed.
    [[nodiscard]] std::shared_ptr<engine::Subscription> ProvideMetas(std::vector<std::uint32_t> ids,
        std::function<void(const Entries&)> onSuccess, std::function<void()> onInternetRequiredError);
    /// The mirrors that have the pictures.
    const Array<std::string>& ProvideCdns() const { return m_catalog.cdn; }

    /// Of the awards that it knows, those to show: of each set the one with the highest weight, then those
    /// that belong to none.
    template <class Awards>
    auto HighestWeightFilter(Awards& awards) const;

private:
    void Take(const AwardsAnswer& answer);
    bool TryTakeCatalog(const AwardsAnswer& answer);
    void Apply(AwardsCatalogResponseModel catalog);
    void AskInActualLanguage();

    AwardsBackendController& m_backend;
    AwardsDataManager& m_data;
    localization::LocalizationControllerBase& m_localization;
    AwardsCatalogResponseModel m_catalog;
    std::unordered_map<std::uint32_t, const AwardsCatalogResponseAwardModel*> m_cachedAwards;
    std::string m_etag;
    std::string m_language; ///< that was asked for last
    bool m_isUpdating = false;
    engine::Subscription m_languageChanged;
};

template <class Awards>
auto AwardsMetaManager::HighestWeightFilter(Awards& awards) const
{
    using Award = std::remove_reference_t<std::ranges::range_reference_t<Awards>>;
    struct Winner
    {
        Award* Shown = nullptr;
        int Weight = 0;
    };
    Dictionary<std::uint32_t, Winner> winners; // by their sets
    std::vector<Award*> others;
    for (Award& award : awards)
    {
        const AwardsCatalogAwardMetaModel* meta = ProvideMeta(award.AwardId);
        if (!meta) continue;
        if (meta->set_id == 0)
        {
            others.push_back(&award);
            continue;
        }
        Winner& winner = winners[meta->set_id];
        if (!winner.Shown || meta->weight > winner.Weight) winner = {&award, meta->weight};
    }
    std::vector<Award*> shown;
    for (const auto& [set, winner] : winners)
        shown.push_back(winner.Shown);
    shown.insert(shown.end(), others.begin(), others.end());
    return shown;
}

} // namespace modules::awards
