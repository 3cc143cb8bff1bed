#pragma once

#include "persistence/records/Fields.h"

namespace net
{

struct QpxContentCategory
{
    std::string category; ///< the folder's path; empty for the package's own
    int count = 0;

    using Fields = std::tuple<persistence::Member<&QpxContentCategory::category>,
        persistence::Member<&QpxContentCategory::count>>;
};

struct QpxContentResource
{
    std::string name;
    std::string path; ///< begins with "/"

    using Fields = std::tuple<persistence::Member<&QpxContentResource::name>,
        persistence::Member<&QpxContentResource::path>>;
};

/// What a package is made of: a JSON file beside its other files, and usually its first resource.
struct QpxContentData
{
    static constexpr std::string_view ContentFile = "qpx_content.json";
    static constexpr std::string_view ContentResource = "qpx_content";

    std::string package_name;
    bool compress = true;
    std::vector<QpxContentCategory> categories;
    std::vector<QpxContentResource> resources;

    using Fields = std::tuple<persistence::Member<&QpxContentData::package_name>,
        persistence::Member<&QpxContentData::compress>, persistence::Member<&QpxContentData::categories>,
        persistence::Member<&QpxContentData::resources>>;
};

} // namespace net
