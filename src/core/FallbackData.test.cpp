#include "core/FallbackData.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("FallbackData: the texts for the log")
{
    StorageFallbackData storage;
    storage.RequiredStorageSpace = 5'000'000'000;
    storage.AvailableSpace = 7;
    CHECK(storage.ToString() == R"({"Code": 10001,"Available":7,"Required":5000000000})");
    CHECK(NetworkFallbackData().ToString() == R"({"Code": 10002})");
    CHECK(ExceptionFallbackData("no \"luck\"").ToString() == R"({"Code": 10003,"Message":"no "luck""})");
    CHECK(MessageFallbackData("m").ToString() == R"({"Code": 10004,"Message":"m"})");

    ServerFallbackData server;
    server.Url = "u";
    server.ServerCode = 404;
    server.Message = "gone";
    server.Time1s = 9;
    CHECK(server.ToString() == R"({"Code": 10005,"Message":"gone","ServerCode":404,"Url":"u"})");
}

} // namespace core
