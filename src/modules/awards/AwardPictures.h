#pragma once

#include "engine/draw/Sprite.h"
#include "modules/awards/AwardsMetaManager.h"
#include "net/trvs/TRVSContentProvider.h"

namespace modules::awards
{

enum class AwardResourceType
{
    Thumbnail = 0,
    Fullscreen = 1,
};

/// In use as long as anybody holds it: with the last copy it goes out of memory.
using AwardPicture = std::shared_ptr<const engine::Sprite>;

/// The awards' pictures, each of them once, from the disk or from the first mirror that has it.
class AwardPictures
{
public:
    AwardPictures(net::VNetwork& network, const AwardsMetaManager& catalog);

    /// Calls back once, with null when there is no picture to be had; inside the call when that is known.
    void ProvideSprite(
        std::uint32_t award, AwardResourceType type, std::function<void(const AwardPicture&)> callback);
    /// Onto the disk, ahead of time.
    void CacheSprite(std::uint32_t award, AwardResourceType type);

private:
    /// Null, and the cached file is forgotten, when there is no picture in it.
    AwardPicture Take(const std::string& path, core::ContentBundle& bundle);

    const AwardsMetaManager& m_catalog;
    std::unordered_map<std::string, std::weak_ptr<const engine::Sprite>> m_living; ///< by their paths
    net::TRVSContentProvider m_content; // last member: its callbacks use all others
};

} // namespace modules::awards
