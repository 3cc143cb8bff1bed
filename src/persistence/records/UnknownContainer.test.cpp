/*
 * Tests that a container can be shown and copied by its bytes alone. One record with known values
 * checks the JSON, first with field numbers and then with names; after that, random records must
 * come back from CopyContainer with the same bytes.
 */
#include "persistence/records/UnknownContainer.h"

#include "persistence/records/Container.h"
#include "persistence/records/RandomRecord.h"

#include <doctest/doctest.h>

namespace persistence
{

namespace
{

struct UnknownInner
{
    std::int64_t Long = 0;
    bool Flag = false;

    static constexpr std::uint8_t ClassId = 9;
    using Fields = std::tuple<Field<1, &UnknownInner::Long>, Field<2, &UnknownInner::Flag>>;
};

struct UnknownOuter
{
    std::string Text;
    Array<float> Fractions;
    Dictionary<std::string, std::vector<UnknownInner>> Inner;
    Dictionary<std::uint8_t, std::int16_t> Numbers;

    static constexpr std::uint16_t ContainerId = 300;
    // Differs from the inner record's id, as both classes are described in one container. The
    // field numbers below leave a gap after 1, so the JSON keys show the stored number and not the
    // position.
    static constexpr std::uint8_t ClassId = 8;
    using Fields = std::tuple<Field<0, &UnknownOuter::Text>, Field<1, &UnknownOuter::Fractions>,
        Field<5, &UnknownOuter::Inner>, Field<6, &UnknownOuter::Numbers>>;
};

} // namespace

TEST_CASE("UnknownContainer: shown and copied without its record")
{
    platform::Bytes bytes, copy;
    std::string json;
    CHECK(SerializeContainer(UnknownOuter{"a", {0.5f}, {{"k", {{-1, true}}}}, {{7, -2}}}, bytes));
    CHECK(ShowContainer(bytes, json));
    // Drops the layout so that the comparison sees content only; no text in this record holds a
    // space or a line break.
    std::erase_if(json, [](char letter) { return letter == ' ' || letter == '\n'; });
    CHECK(
        json ==
        R"({"Container":300,"Class":8,"Fields":{"0":"a","1":[0.5],"5":{"k":[{"1":-1,"2":true}]},"6":{"7":-2}}})");

    CHECK(ShowContainer(bytes, json, FindFieldNames<UnknownOuter>));
    CHECK(json.find(R"("Text": "a")") != json.npos);
    // Long belongs to the inner record, so names must be found for nested classes too.
    CHECK(json.find(R"("Long": -1)") != json.npos);
    CHECK(json.find(R"("7": -2)") != json.npos); // a dictionary's own key

    engine::Random random(1);
    for (int i = 0; i < 100; ++i)
    {
        UnknownOuter record;
        FillAtRandom(record, random);
        CHECK(SerializeContainer(record, bytes));
        CHECK(CopyContainer(bytes, copy));
        REQUIRE(copy == bytes);
    }
    // The last field is a dictionary, so the lost byte belongs to its last value or, if it is
    // empty, to its count. Either way the walk runs out of bytes.
    bytes.pop_back();
    CHECK(CopyContainer(bytes, copy).Error() == "[Serializer] The bytes end too early");
}

} // namespace persistence
