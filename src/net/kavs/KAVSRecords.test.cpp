#include "net/kavs/KAVSRecords.h"

#include "persistence/records/Container.h"

#include <doctest/doctest.h>

namespace net
{

namespace
{

using platform::Bytes;

template <class T>
Bytes StoredKavsRecord(const T& record)
{
    Bytes bytes;
    REQUIRE(persistence::SerializeContainer(record, bytes));
    return bytes;
}

} // namespace

TEST_CASE("KAVS records: the bytes that are sent and stored")
{
    CHECK(StoredKavsRecord(CachedResourceMetaV2()) == Bytes{1, 1, 0, 1, 0, 19, 0, 0, 0, 10, 0, 29, 0, 0, 0,
                                                          12, 0, 0, 0, 1, 4, 1, 208, 2, 204, 3, 208, 4, 205,
                                                          1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    CHECK(StoredKavsRecord(ResourcesRequest{{{"a", ""}, {"b", "7"}}}) ==
          Bytes{1, 5, 0, 1, 0, 19, 0, 0, 0, 6, 0, 25, 0, 0, 0, 13, 0, 0, 0, 6, 1, 1, 211, 208, 208, 6, 2, 0,
              1, 0, 'a', 0, 0, 1, 0, 'b', 1, 0, '7'});

    const auto descriptionOf = [](const Bytes& stored)
    { return Bytes(&stored[19], &stored[19] + stored[9]); };
    CHECK(descriptionOf(StoredKavsRecord(CoordResponseModelV2())) ==
          Bytes{2, 3, 1, 209, 208, 2, 200, 3, 3, 3, 1, 1, 209, 208});
    CHECK(descriptionOf(StoredKavsRecord(ResourcesResponseModelV2())) ==
          Bytes{4, 1, 1, 209, 5, 5, 5, 1, 208, 2, 208, 3, 208, 4, 204, 5, 205});
}

TEST_CASE("KAVS records: the time of the last access")
{
    CachedResourceMetaV2 meta;
    CHECK_FALSE(meta.LastAccess());
    const auto time = *engine::DateTime::From({2026, 2, 9, 4, 31, 6});
    meta.SetLastAccess(time);
    CHECK(meta.LastAccessTimeUtc == "02/09/2026 04:31:06");
    CHECK(meta.LastAccess() == time);
    meta.LastAccessTimeUtc = "13/09/2026 04:31:06";
    CHECK_FALSE(meta.LastAccess());
}

} // namespace net
