#pragma once

#include "engine/DateTime.h"
#include "persistence/records/Fields.h"

namespace net
{

using persistence::Field;

/// What is kept beside a cached resource.
struct CachedResourceMetaV2
{
    std::string ETag;
    std::int32_t ExpirationSeconds = 0; ///< after its last use; it stays for ever at 0 or less
    std::string LastAccessTimeUtc;      ///< "12/20/2026 14:31:26"
    std::uint32_t Crc = 0;              ///< 0 is no check

    void SetLastAccess(engine::DateTime utc);
    std::optional<engine::DateTime> LastAccess() const;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields =
        std::tuple<Field<1, &CachedResourceMetaV2::ETag>, Field<2, &CachedResourceMetaV2::ExpirationSeconds>,
            Field<3, &CachedResourceMetaV2::LastAccessTimeUtc>, Field<4, &CachedResourceMetaV2::Crc>>;
};

/// The hosts that resources are downloaded from.
struct CoordContentResponseModelV2
{
    persistence::Array<std::string> Cdns;

    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 3;
    using Fields = std::tuple<Field<1, &CoordContentResponseModelV2::Cdns>>;
};

/// The answer to "coord".
struct CoordResponseModelV2
{
    persistence::Array<std::string> Errors;
    bool Success = false;
    CoordContentResponseModelV2 Content;

    static constexpr std::uint16_t ContainerId = 2;
    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<1, &CoordResponseModelV2::Errors>,
        Field<2, &CoordResponseModelV2::Success>, Field<3, &CoordResponseModelV2::Content>>;
};

/// A resource that has to be downloaded.
struct ResourceResponseModel
{
    std::string ResourceId;
    std::string Etag;
    std::string Url; ///< on each of the hosts, behind a "/"
    std::int32_t ExpirationTime = 0;
    std::uint32_t Crc = 0;

    static constexpr std::uint8_t ClassId = 5;
    using Fields = std::tuple<Field<1, &ResourceResponseModel::ResourceId>,
        Field<2, &ResourceResponseModel::Etag>, Field<3, &ResourceResponseModel::Url>,
        Field<4, &ResourceResponseModel::ExpirationTime>, Field<5, &ResourceResponseModel::Crc>>;
};

/// The answer to "content": what it leaves out is current.
struct ResourcesResponseModelV2
{
    persistence::Array<ResourceResponseModel> Value;

    static constexpr std::uint16_t ContainerId = 4;
    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<Field<1, &ResourcesResponseModelV2::Value>>;
};

/// Sent to "content": ids with the tags of the copies that are there.
struct ResourcesRequest
{
    persistence::Dictionary<std::string, std::string> Resources;

    static constexpr std::uint16_t ContainerId = 5;
    static constexpr std::uint8_t ClassId = 6;
    using Fields = std::tuple<Field<1, &ResourcesRequest::Resources>>;
};

} // namespace net
