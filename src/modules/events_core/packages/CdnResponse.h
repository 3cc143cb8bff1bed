#pragma once

#include "persistence/records/Fields.h"

namespace modules::events_core
{

/// The mirrors that packages are downloaded from.
struct CdnContent
{
    persistence::Array<std::string> Api; ///< asked in this order

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<persistence::Field<1, &CdnContent::Api>>;
};

struct CdnResponse
{
    bool Success = false;
    CdnContent Content;
    persistence::Array<std::string> Errors;

    static constexpr std::uint16_t ContainerId = 2;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<persistence::Field<1, &CdnResponse::Success>,
        persistence::Field<2, &CdnResponse::Content>, persistence::Field<3, &CdnResponse::Errors>>;
};

} // namespace modules::events_core
