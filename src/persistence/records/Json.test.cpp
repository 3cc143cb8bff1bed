/*
 * Checks the JSON form of records from both sides: the exact text written, and what reading
 * accepts, fills in or refuses. JsonEvent gathers the kinds of fields that the templates tell
 * apart, with defaults unlike the empty value, so that a kept default can be told from a cleared
 * one. The later cases cover the limits on size and the lists that survive odd elements.
 */
#include "persistence/records/Json.h"

#include "persistence/records/RandomRecord.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

namespace persistence
{

namespace
{

enum class JsonKind
{
    map,
    postcard,
};

struct JsonEntry
{
    std::int32_t id = 0;

    bool operator==(const JsonEntry&) const = default;

    using Fields = std::tuple<Member<&JsonEntry::id>>;
};

struct JsonEvent : JsonEntry
{
    std::string Title = "untitled";
    JsonKind Kind = JsonKind::map;
    bool IsSilent = false;
    std::vector<float> _days = {9};
    Dictionary<std::string, std::optional<std::string>> Texts;
    Dictionary<std::uint16_t, std::int64_t> Numbers;
    std::optional<JsonEntry> Info;
    std::vector<JsonEntry> Awards;
    double Share = 0.5;

    // Listed among the fields as a function, so it appears in the text and is skipped when read.
    std::size_t Count() const { return _days.size(); }
    bool operator==(const JsonEvent&) const = default;

    using Fields = MoreFields<JsonEntry::Fields, Member<&JsonEvent::Title>, Member<&JsonEvent::Kind>,
        Member<&JsonEvent::IsSilent>, Member<&JsonEvent::_days>, Member<&JsonEvent::Count>,
        Member<&JsonEvent::Texts>, Member<&JsonEvent::Numbers>, Member<&JsonEvent::Info>,
        Member<&JsonEvent::Awards>, Member<&JsonEvent::Share>>;
};

} // namespace

TEST_CASE("Json: the text of a record")
{
    // "z" stands before "a" to show that a dictionary keeps its order, and the large negative
    // number needs more than 32 bits.
    JsonEvent event{{7}, "J\u00FCrg \"J\"\n", JsonKind::postcard, true, {0.1f, 1, 1e-9f},
        {{"z", "1"}, {"a", {}}}, {{300, -5'000'000'000}}, JsonEntry{1}, {{2}, {3}}, 0.1};
    CHECK(
        ToJson(event) ==
        "{\"id\":7,\"Title\":\"J\u00FCrg \\\"J\\\"\\n\",\"Kind\":1,\"IsSilent\":true,\"_days\":[0.1,1,1e-09],"
        "\"Count\":3,\"Texts\":{\"z\":\"1\",\"a\":null},\"Numbers\":{\"300\":-5000000000},\"Info\":{\"id\":1}"
        ","
        "\"Awards\":[{\"id\":2},{\"id\":3}],\"Share\":0.1}");
    JsonEvent copy;
    CHECK(FromJson(ToJson(event), copy));
    CHECK(copy == event);

    CHECK(ToJson(std::vector<std::string>{"a", "b\xFF"}) == "[\"a\",\"b\uFFFD\"]");
    CHECK(ToJson(std::optional<JsonEntry>()) == "null");
    CHECK(ToJson(std::numeric_limits<float>::infinity()) == "null");
}

TEST_CASE("Json: what a text may lack or say otherwise")
{
    const JsonEvent fresh;
    struct Case
    {
        std::string_view Text;
        JsonEvent Read;
    };
    const Case cases[] = {
        {"{}", fresh},
        {R"({"unknown":[{}],"Count":8,"Title":"x"})", {.Title = "x"}},
        {R"({"Title":null,"id":null,"Info":null,"_days":null})", {.Title = "", ._days = {}}},
        {R"({"Kind":"postcard","IsSilent":"true","Share":" 2.5 "})",
            {.Kind = JsonKind::postcard, .IsSilent = true, .Share = 2.5}},
        {R"({"id":"12"})", {{12}}},
        {R"({"TITLE":"in any letters"})", {.Title = "in any letters"}},
        {R"({"Title":5,"_days":[1],"Info":{}})", {.Title = "5", ._days = {1}, .Info = JsonEntry()}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Text);
        JsonEvent read;
        // Compared as a text, so that a failing case shows its message.
        CHECK(FromJson(c.Text, read).Error() == "");
        CHECK(read == c.Read);
    }
}

TEST_CASE("Json: a text that does not fit is an ordinary failure")
{
    // Far beyond the 64 levels allowed, so CheckJsonRoom refuses it before the parser or any
    // recursive reading starts.
    std::string deep(100'000, '[');
    deep += std::string(100'000, ']');
    // Among these, 3000000000 exceeds std::int32_t, a flag doesn't accept 1, and "Map" fails
    // because the names of enumeration members, unlike those of fields, must match in case.
    const std::string texts[] = {"", "{", R"({"id":1.5})", R"({"id":3000000000})", R"({"id":"x"})",
        R"({"id":[]})", R"({"IsSilent":1})", R"({"Title":{}})", R"({"Awards":{}})", "[]",
        R"({"Numbers":{"x":1}})", R"({"Kind":"Map"})", "{\"Title\":\"\xFF\"}", R"({"Info":)" + deep + "}"};
    for (const std::string& text : texts)
    {
        // Shortened because the deep text has over 200,000 letters.
        CAPTURE(text.substr(0, 40));
        JsonEvent read;
        CHECK(FromJson(text, read).Error() != "");
    }
}

TEST_CASE("Json: many members take no time, and endless ones no memory")
{
    const auto read = [](int count)
    {
        // This first member lets each later one begin with a comma, and makes the total count + 1.
        std::string text = "{\"-1\":0";
        for (int i = 0; i < count; ++i)
            text += fmt::format(",\"{}\":{}", i, i);
        Dictionary<std::string, int> members;
        // The brace and the commas add up to count + 1 values. For 1'000'000 that is one above the
        // limit, so nothing is parsed and the dictionary stays empty.
        CHECK(bool(FromJson(text + '}', members)) == (count < 1'000'000));
        return members.Count();
    };
    CHECK(read(100'000) == 100'001);
    CHECK(read(1'000'000) == 0);
}

TEST_CASE("Json: an odd element of a tolerant list doesn't cost the others")
{
    TolerantList<JsonEvent> list;
    // In the second element both Share and Kind are unreadable, yet id after them is still taken.
    // "x" is no object at all.
    REQUIRE(FromJson(R"([{"id":1},{"Share":[],"Kind":"Map","id":2},"x",{"id":4}])", list));
    REQUIRE(list.size() == 2);
    CHECK(list[1].id == 4);
    REQUIRE(list.LeftOut.size() == 2);
    // Only the first unreadable member is named.
    CHECK(list.LeftOut[0].Member == "Share");
    CHECK(list.LeftOut[0].Element.id == 2);
    // No member is to blame when the element itself isn't an object.
    CHECK(list.LeftOut[1].Member.empty());
    // Tolerance covers the elements only; the list itself must be an array.
    CHECK_FALSE(FromJson("{}", list));
}

} // namespace persistence
