#pragma once

#include "modules/awards/AwardModels.h"
#include "persistence/records/Edition.h"

namespace modules::awards
{

using persistence::Array;
using persistence::Dictionary;
using persistence::Field;

// What the awards server says of each award.

/// Written by their names.
enum class AwardBackendType
{
    liveops,
    tournaments,
    dc,
};

struct AwardsCatalogAwardMetaModel
{
    std::uint32_t award_id = 0;
    /// Of awards that stand for the same one; 0 is none.
    std::uint32_t set_id = 0;
    /// The highest one of a set is shown.
    std::int16_t weight = 0;
    /// An `AwardBackendType`.
    std::string type;
    Dictionary<std::string, std::string> localization; ///< "title" is the award's name
    Dictionary<std::string, std::string> uiParams;     ///< a cup's "dc_month" and "dc_year"

    static constexpr std::uint8_t ClassId = 5;
    using Fields = std::tuple<Field<1, &AwardsCatalogAwardMetaModel::award_id>,
        Field<2, &AwardsCatalogAwardMetaModel::set_id>, Field<3, &AwardsCatalogAwardMetaModel::weight>,
        Field<4, &AwardsCatalogAwardMetaModel::type>, Field<5, &AwardsCatalogAwardMetaModel::localization>,
        Field<6, &AwardsCatalogAwardMetaModel::uiParams>>;
};

struct AwardsCatalogResponseAwardModel
{
    std::string res;          ///< the folder of its pictures on each of the mirrors
    Array<std::uint32_t> crc; ///< of the pictures, by `AwardResourceType`
    std::uint8_t version = 0;
    AwardsCatalogAwardMetaModel meta;

    /// 0, which is no check, when there is none.
    std::uint32_t GetCrc(std::size_t index) const { return index < crc.size() ? crc[index] : 0; }

    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<Field<1, &AwardsCatalogResponseAwardModel::res>,
        Field<2, &AwardsCatalogResponseAwardModel::crc>, Field<3, &AwardsCatalogResponseAwardModel::version>,
        Field<4, &AwardsCatalogResponseAwardModel::meta>>;
};

struct AwardsCatalogResponseModel
{
    Array<std::string> cdn; ///< mirrors that have the pictures; each ends with "/"
    Array<AwardsCatalogResponseAwardModel> content;

    static constexpr std::uint16_t ContainerId = 2;
    static constexpr std::uint8_t ClassId = 3;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<Field<1, &AwardsCatalogResponseModel::cdn>,
        Field<2, &AwardsCatalogResponseModel::content>>;
};

struct AwardsCatalogRequestModel
{
    Array<std::string> ab; ///< the player's test groups
    Array<std::string> content;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields =
        std::tuple<Field<1, &AwardsCatalogRequestModel::ab>, Field<2, &AwardsCatalogRequestModel::content>>;
};

} // namespace modules::awards
