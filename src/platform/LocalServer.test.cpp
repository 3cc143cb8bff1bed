#include "platform/LocalServer.h"

#include <doctest/doctest.h>

namespace platform
{

TEST_CASE("LocalServer: a port belongs to one of them")
{
    const LocalServer first;
    const std::string url = first.At("");
    const int port = std::stoi(url.substr(url.rfind(':') + 1));
    CHECK_THROWS(LocalServer(port));
}

} // namespace platform
