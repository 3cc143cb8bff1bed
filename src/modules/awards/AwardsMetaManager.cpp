#include "modules/awards/AwardsMetaManager.h"

namespace modules::awards
{

AwardsMetaManager::AwardsMetaManager(AwardsBackendController& backend, AwardsDataManager& data,
    localization::LocalizationControllerBase& localization)
    : m_backend(backend), m_data(data), m_localization(localization),
      m_languageChanged(localization.OnLanguageChange.Subscribe(
          [this]
          {
              if (!m_isUpdating) AskInActualLanguage();
          }))
{
    if (auto stored = data.GetSavedCatalogFile())
    {
        Apply(std::move(*stored));
        m_etag = data.GetSavedCatalogEtag();
    }
    UpdateAwardsCatalog();
}

void AwardsMetaManager::UpdateAwardsCatalog()
{
    if (m_isUpdating) return OnUpdated.Raise(false);

    m_isUpdating = true;
    m_language = m_localization.GetActualFileCode();
    m_backend.GetAwardMetas(m_language, m_etag, [this](const AwardsAnswer& answer) { Take(answer); });
}

void AwardsMetaManager::ForceLastAttemptUpdateAwardsCatalog()
{
    if (m_isUpdating) m_backend.ForceLastAttemptGetAwardMetas();
}

void AwardsMetaManager::AskAnew()
{
    m_backend.TryAwardsServerAgain();
    if (m_isUpdating)
        ForceLastAttemptUpdateAwardsCatalog();
    else
        UpdateAwardsCatalog();
}

void AwardsMetaManager::Take(const AwardsAnswer& answer)
{
    const bool isUpToDate = answer.IsNotModified() || TryTakeCatalog(answer);
    m_isUpdating = false;
    OnUpdated.Raise(isUpToDate);
    if (!m_isUpdating) AskInActualLanguage(); // it may have changed meanwhile
}

void AwardsMetaManager::AskInActualLanguage()
{
    if (m_language != m_localization.GetActualFileCode()) UpdateAwardsCatalog();
}

bool AwardsMetaManager::TryTakeCatalog(const AwardsAnswer& answer)
{
    auto catalog = answer.Read<AwardsCatalogResponseModel>();
    if (!catalog) return false;

    m_data.SetSavedCatalogFile(answer.Content->Data, answer.ETag);
    m_etag = answer.ETag;
    Apply(std::move(*catalog));
    return true;
}

void AwardsMetaManager::Apply(AwardsCatalogResponseModel catalog)
{
    m_catalog = std::move(catalog);
    m_cachedAwards.clear();
    for (const AwardsCatalogResponseAwardModel& award : m_catalog.content)
        if (award.meta.award_id != 0) m_cachedAwards.emplace(award.meta.award_id, &award);
}

const AwardsCatalogResponseAwardModel* AwardsMetaManager::ProvideResponseAwardModel(std::uint32_t id) const
{
    const auto found = m_cachedAwards.find(id);
    return found == m_cachedAwards.end() ? nullptr : found->second;
}

std::shared_ptr<engine::Subscription> AwardsMetaManager::ProvideMetas(std::vector<std::uint32_t> ids,
    std::function<void(const Entries&)> onSuccess, std::function<void()> onInternetRequiredError)
{
    const auto find = [this, ids = std::move(ids)]
    {
        Entries entries;
        for (const std::uint32_t id : ids)
            entries.push_back(ProvideResponseAwardModel(id));
        return entries;
    };
    auto waiting = std::make_shared<engine::Subscription>();
    if (const Entries entries = find(); std::ranges::find(entries, nullptr) == entries.end())
    {
        onSuccess(entries);
        return waiting;
    }
    *waiting = OnUpdated.Subscribe(
        [find, onSuccess, onInternetRequiredError, weak = std::weak_ptr(waiting)](bool isUpToDate)
        {
            const auto kept = weak.lock(); // the caller may let go of it inside the call
            if (!kept) return;
            kept->End();
            if (!isUpToDate) return onInternetRequiredError();
            Entries entries = find();
            std::erase(entries, nullptr);
            onSuccess(entries);
        });
    UpdateAwardsCatalog();
    return waiting;
}

const AwardsCatalogAwardMetaModel* AwardsMetaManager::ProvideMeta(std::uint32_t id) const
{
    const AwardsCatalogResponseAwardModel* award = ProvideResponseAwardModel(id);
    return award ? &award->meta : nullptr;
}

} // namespace modules::awards
