#pragma once

#include <string>
#include <vector>

namespace net
{

/// Where the service for remote resources is, and how patient the program is with it.
struct KAVSServerLink
{
    /// Ends with "/".
    std::string Link;
    /// In seconds.
    int TimeOut = 30;
    /// Seconds before each further attempt; the last one repeats.
    std::vector<int> RequestDelays = {30, 60, 120, 240, 300};
};

} // namespace net
