#pragma once

#include <string>
#include <string_view>

namespace net
{

/// Where the maker's web services are: `settings/services.json` has a link for each.
struct ServiceLinks
{
    /// Of the server that "{services}" stands for in the links; without "/" at its end.
    static void SetAddress(std::string address);
    /// Throws when there is none of this name.
    static std::string Find(std::string_view service);
};

} // namespace net
