#include "modules/awards/AwardPictures.h"

#include "net/GuardedCall.h"

namespace modules::awards
{

namespace
{

constexpr float PictureTimeOutSeconds = 30;

std::string PathOf(const AwardsCatalogResponseAwardModel& award, AwardResourceType type)
{
    return award.res + (type == AwardResourceType::Thumbnail ? "/thumbnail" : "/full_screen");
}

} // namespace

AwardPictures::AwardPictures(net::VNetwork& network, const AwardsMetaManager& catalog)
    : m_catalog(catalog), m_content(network, persistence::FileDataType::OpsContent, "awards")
{
}

void AwardPictures::ProvideSprite(
    std::uint32_t award, AwardResourceType type, std::function<void(const AwardPicture&)> callback)
{
    const auto* entry = m_catalog.ProvideResponseAwardModel(award);
    if (!entry) return callback(nullptr);

    const std::string path = PathOf(*entry, type);
    if (const AwardPicture living = m_living[path].lock()) return callback(living);

    m_content.RequestContent(
        path, {.OnSuccess = [this, path, callback](const std::shared_ptr<core::ContentBundle>& bundle)
                  { callback(Take(path, *bundle)); },
                  .OnFailed = [callback] { callback(nullptr); },
                  .Crc = entry->GetCrc(std::size_t(type)),
                  .CdnCollection = m_catalog.ProvideCdns(),
                  .TimeOutSeconds = PictureTimeOutSeconds,
                  .RetryDelays = {}});
    m_content.ForceUseLastAttemptRequestContent(path); // it may be on its way ahead of time
}

void AwardPictures::CacheSprite(std::uint32_t award, AwardResourceType type)
{
    const auto* entry = m_catalog.ProvideResponseAwardModel(award);
    if (!entry || m_content.CacheController.ContentCached(PathOf(*entry, type))) return;

    m_content.RequestContent(PathOf(*entry, type), {.Crc = entry->GetCrc(std::size_t(type)),
                                                       .CdnCollection = m_catalog.ProvideCdns(),
                                                       .TimeOutSeconds = PictureTimeOutSeconds});
}

AwardPicture AwardPictures::Take(const std::string& path, core::ContentBundle& bundle)
{
    auto& living = m_living[path];
    if (const AwardPicture picture = living.lock()) return picture;

    const std::vector<std::string> names = bundle.Names();
    if (names.size() != 1) return nullptr;
    const auto sprite = bundle.Load<engine::Sprite>(names.front());
    if (!sprite)
    {
        m_content.InvalidateContent(path);
        return nullptr;
    }
    const auto picture = std::make_shared<const engine::Sprite>(*sprite);
    living = picture;
    return picture;
}

} // namespace modules::awards
