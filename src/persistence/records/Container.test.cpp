/*
 * Checks containers against fixed bytes, by random records that go out and come back, and against
 * bytes made by hand for other shapes and for damage. `Stored` and `ReadBack` are the way out and
 * back and check that neither fails; `ReadError` returns the text of a failure. The last test
 * covers the first edition, which replaces and reports where the second fails.
 */
#include "persistence/records/Container.h"

#include "engine/TestHost.h"
#include "persistence/records/RandomRecord.h"

#include <fmt/format.h>

namespace persistence
{

namespace
{

using platform::Bytes;

struct FlagRecord
{
    bool IsOn = false;

    bool operator==(const FlagRecord&) const = default;

    // There is no container id: reading asks for the class id alone, while `SerializeContainer`
    // needs both.
    static constexpr std::uint8_t ClassId = 8;
    using Fields = std::tuple<Field<0, &FlagRecord::IsOn>>;
};

struct PlainRecord
{
    std::int32_t Number = 0;
    std::string Text;

    bool operator==(const PlainRecord&) const = default;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<0, &PlainRecord::Number>, Field<1, &PlainRecord::Text>>;
};

struct OuterRecord
{
    std::vector<std::int32_t> Numbers;
    FlagRecord Flag;

    bool operator==(const OuterRecord&) const = default;

    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 7;
    using Fields = std::tuple<Field<0, &OuterRecord::Numbers>, Field<1, &OuterRecord::Flag>>;
};

enum class RecordColour : std::uint8_t
{
    White,
    Black,
};

struct FullRecord
{
    std::uint8_t Byte = 0;
    std::int16_t Short = 0;
    std::uint16_t UShort = 0;
    std::uint32_t UInt = 0;
    std::int64_t Long = 0;
    std::uint64_t ULong = 0;
    float Fraction = 0;
    RecordColour Colour = RecordColour::White;
    std::optional<std::string> MaybeText;
    Array<std::uint8_t> Blob;
    std::vector<std::uint8_t> ByteList;
    std::vector<bool> Flags;
    std::vector<PlainRecord> Plain;
    std::optional<Array<OuterRecord>> MaybeOuter;
    Dictionary<std::string, std::uint32_t> Counts;
    Dictionary<std::uint8_t, std::vector<std::vector<std::uint8_t>>> Sets;
    // Present from the start, because an absent record makes the writing fail in this edition.
    std::optional<FlagRecord> Last = FlagRecord();

    bool operator==(const FullRecord&) const = default;

    static constexpr std::uint16_t ContainerId = 4;
    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<Field<0, &FullRecord::Byte>, Field<1, &FullRecord::Short>,
        Field<2, &FullRecord::UShort>, Field<3, &FullRecord::UInt>, Field<4, &FullRecord::Long>,
        Field<5, &FullRecord::ULong>, Field<6, &FullRecord::Fraction>, Field<7, &FullRecord::Colour>,
        Field<8, &FullRecord::MaybeText>, Field<9, &FullRecord::Blob>, Field<10, &FullRecord::ByteList>,
        Field<11, &FullRecord::Flags>, Field<12, &FullRecord::Plain>, Field<13, &FullRecord::MaybeOuter>,
        Field<14, &FullRecord::Counts>, Field<15, &FullRecord::Sets>, Field<16, &FullRecord::Last>>;
};

/// A container of the given classes and content, marker included.
Bytes ContainerOf(const Bytes& description, const Bytes& content)
{
    // Readers need just the version in byte 0 and the description's length in bytes 9 and 10, low
    // byte first. The rest of the 19 bytes may stay zero.
    Bytes bytes = {1, 0, 0, 0, 0, 0, 0, 0, 0, std::uint8_t(description.size()),
        std::uint8_t(description.size() >> 8), 0, 0, 0, 0, 0, 0, 0, 0};
    bytes.insert(bytes.end(), description.begin(), description.end());
    bytes.insert(bytes.end(), content.begin(), content.end());
    return bytes;
}

template <Record T>
Bytes Stored(const T& record)
{
    Bytes bytes;
    CHECK(SerializeContainer(record, bytes));
    return bytes;
}

// The record passed in is what the bytes are read into, so a test can see which of its values were
// left alone.
template <Record T>
T ReadBack(const Bytes& bytes, T record = T())
{
    CHECK(DeserializeContainer(bytes, record).Error() == "");
    return record;
}

template <Record T>
std::string ReadError(const Bytes& bytes)
{
    T record;
    return DeserializeContainer(bytes, record).Error();
}

} // namespace

TEST_CASE("Container: records keep the bytes in which players have them stored")
{
    // The description starts at 19 and has 6 bytes, so the content starts at 19 + 6 = 25. Its
    // length is 9: four bytes for the number, two for the text's length and three letters. The
    // class id at 25 isn't counted.
    CHECK(Stored(PlainRecord{5, "abc"}) == Bytes{1, 1, 0, 1, 0, 19, 0, 0, 0, 6, 0, 25, 0, 0, 0, 9, 0, 0,
                                               0,                    // header
                                               1, 2, 0, 204, 1, 208, // class 1: an int and a text
                                               1, 5, 0, 0, 0, 3, 0, 'a', 'b', 'c'});
    // The inner record adds just its flag to the values, without a class id: the description
    // already names class 8 for field 1. So the length is 2 + 2 * 4 + 1 = 11.
    CHECK(Stored(OuterRecord{{1, 2}, {true}}) ==
          Bytes{1, 3, 0, 1, 0, 19, 0, 0, 0, 11, 0, 30, 0, 0, 0, 11, 0, 0, 0, // header
              7, 2, 0, 210, 204, 1, 8, 8, 1, 0, 200, // class 7: a list of ints and a record of class 8
              7, 2, 0, 1, 0, 0, 0, 2, 0, 0, 0, 1});

    const auto full = DescriptionOf<FullRecord>;
    // An enumeration is described like the number beneath it: fields 0 and 7 are both 201. Being
    // optional leaves no trace either, as field 8 is a plain text, 208.
    CHECK(Bytes(full.begin(), full.end()) == Bytes{4, 17, 0, 201, 1, 202, 2, 203, 3, 205, 4, 206, 5, 207, 6,
                                                 213, 7, 201, 8, 208, 9, 209, 201, 10, 210, 201, 11, 210, 200,
                                                 12, 210, 1, 13, 209, 7, 14, 211, 208, 205, 15, 211, 201, 210,
                                                 210, 201, 16, 8, 1, 2, 0, 204, 1, 208, 7, 2, 0, 210, 204, 1,
                                                 8, 8, 1, 0, 200}); // each class once, as first reached
}

TEST_CASE("Container: a thousand records come back equal")
{
    // A fixed seed, so that a failure comes again in the next run.
    engine::Random random(7);
    for (int i = 0; i < 1000; ++i)
    {
        FullRecord record;
        FillAtRandom(record, random);
        const Bytes stored = Stored(record);
        REQUIRE(ReadBack<FullRecord>(stored) == record);
        // `Last` has a value here, since a record without one can't be stored and would have ended
        // the test above.
        REQUIRE(
            ReadBack<OuterRecord>(Stored(OuterRecord{{i}, *record.Last})) == OuterRecord{{i}, *record.Last});
    }
}

TEST_CASE("Container: older and newer shapes of a record")
{
    // Differs from the defaults 0 and "", so that a value that was kept can be told from one that
    // was reset.
    const PlainRecord fresh{-1, "from the constructor"};
    struct Case
    {
        std::string_view Name;
        Bytes Description;
        Bytes Content;
        PlainRecord Read;
    };
    // A description is a class id, the number of fields, and an id and a kind for each field.
    // Unknown fields come before field 0, so each must be skipped by exactly its size or the 7 is
    // misread. In the collections, field 8 is a list of two lists of class 2: the first is empty,
    // the second has two records of one flag. Where the description says flag for `Number`, the
    // record's own type decides and four bytes are taken. The byte 0xFF is no UTF-8 and becomes
    // U+FFFD, while its neighbours stay.
    const Case cases[] = {
        {"missing field", {1, 1, 0, 204}, {1, 7, 0, 0, 0}, {7, fresh.Text}},
        {"no field at all", {1, 0}, {1}, fresh},
        {"other order, and bytes at the end", {1, 2, 1, 208, 0, 204}, {1, 1, 0, 'x', 7, 0, 0, 0, 99},
            {7, "x"}},
        {"twice: the later counts", {1, 2, 0, 204, 0, 204}, {1, 7, 0, 0, 0, 8, 0, 0, 0}, {8, fresh.Text}},
        {"read by today's kind", {1, 1, 0, 200}, {1, 7, 0, 0, 0}, {7, fresh.Text}},
        {"unknown numbers",
            {1, 14, 9, 200, 9, 201, 9, 202, 9, 203, 9, 212, 9, 204, 9, 205, 9, 213, 9, 206, 9, 207, 9, 214, 9,
                215, 9, 208, 0, 204},
            {1, 0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5, 5,
                5, 5, 5, 5, 5, 6, 6, 6, 6, 6, 6, 6, 6, 2, 0, 'x', 'y', 7, 0, 0, 0},
            {7, fresh.Text}},
        {"unknown collections",
            {1, 5, 5, 209, 201, 6, 210, 208, 7, 211, 208, 205, 8, 210, 210, 2, 0, 204, 2, 1, 0, 200},
            {1, 3, 0, 1, 2, 3, 2, 0, 0, 0, 1, 0, 'x', 1, 0, 1, 0, 'k', 9, 9, 9, 9, 2, 0, 0, 0, 2, 0, 1, 1, 7,
                0, 0, 0},
            {7, fresh.Text}},
        {"no text in UTF-8", {1, 1, 1, 208}, {1, 3, 0, 'a', 0xFF, '!'}, {fresh.Number, "a\uFFFD!"}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(ReadBack(ContainerOf(c.Description, c.Content), fresh) == c.Read);
    }

    CHECK_FALSE(ReadBack<FlagRecord>(ContainerOf({8, 1, 0, 200}, {8, 2})).IsOn); // only 1 is true
}

TEST_CASE("Container: damage is an ordinary failure")
{
    struct Case
    {
        std::string_view Error;
        Bytes Stored;
    };
    // After the three bytes for class 1 with one field 9 come 67 lists, one inside the other,
    // which is deeper than the reader goes.
    Bytes nestedLists(70, std::uint8_t(TypeId::List));
    std::ranges::copy(Bytes{1, 1, 9}, nestedLists.begin());
    // Where a field is described it has id 9, which `PlainRecord` lacks, so these errors come from
    // skipping what is unknown. An id such as 42 must be a known kind or a described class. In the
    // last case the list claims 65,535 elements, and one byte is left for them.
    const Case cases[] = {
        {"[Serializer] Required version not equal to supported. required 2", {2}},
        {"PlainRecordGeneratedContainer. DeserializeContent. wrong marker. has: 9, wait: 1",
            ContainerOf({1, 0}, {9})},
        {"[Serializer] Can't find deserialization description for type 'PlainRecord'", ContainerOf({}, {1})},
        {"VellSerializer.SkipCustomTypeItemV2 Try skip unknown type with id: '42'",
            ContainerOf({1, 1, 9, 42}, {1, 0})},
        {"[Serializer] Too many levels", ContainerOf({1, 1, 9, 1}, {1})}, // a class that holds itself
        {"[Serializer] Too many levels", ContainerOf(nestedLists, {1})},
        {"[Serializer] Too many values without bytes", // two bytes ask for 65,535 records without fields
            ContainerOf({1, 1, 9, 210, 210, 5, 5, 0}, {1, 2, 0, 255, 255, 255, 255})},
        {"[Serializer] The bytes end too early", ContainerOf({1, 1, 9, 210, 214}, {1, 255, 255, 0})},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Error);
        CHECK(ReadError<PlainRecord>(c.Stored) == c.Error);
    }

    engine::Random random(3);
    FullRecord record;
    FillAtRandom(record, random);
    const Bytes whole = Stored(record);
    // Cuts the container at each length from 0 to one byte less than the whole. No cut may pass
    // for a complete record.
    for (std::size_t size = 0; size < whole.size(); ++size)
    {
        CAPTURE(size);
        REQUIRE(ReadError<FullRecord>(Bytes(whole.begin(), whole.begin() + std::ptrdiff_t(size))) != "");
    }

    // Describes field 14 alone, `Counts`, as a dictionary from texts to numbers. The content then
    // has two entries, both with the key "a".
    const Bytes counts = {4, 1, 14, 211, 208, 205};
    CHECK(
        ReadError<FullRecord>(ContainerOf(counts, {4, 2, 0, 1, 0, 'a', 1, 0, 0, 0, 1, 0, 'a', 1, 0, 0, 0})) ==
        "[Serializer] A dictionary has the same key twice");
    // An empty key can be written, but it is read as an absent one and refused.
    CHECK(ReadError<FullRecord>(Stored(FullRecord{.Counts = {{"", 1}}})) ==
          "[Serializer] A dictionary has an absent key");
}

TEST_CASE("Container: what can't be written")
{
    struct Case
    {
        std::string_view Error;
        FullRecord Record;
    };
    const auto text = [](std::size_t size) { return PlainRecord{0, std::string(size, 'x')}; };
    Dictionary<std::string, std::uint32_t> counts;
    // Makes 65,536 different keys, one more than the limit; equal keys would be dropped by `Add`
    // and leave it too short.
    for (std::uint32_t i = 0; i < 65'536; ++i)
        counts.Add(std::to_string(i), i);
    // The collections and the text are one past the limit of 65,535, the largest count that fits
    // into the two bytes of a length.
    const Case cases[] = {
        {"Try serialize too long string. length (bytes): 65536. limit: 65535", {.Plain = {text(65'536)}}},
        {"Try serialize too long byte[]. length: 65536. limit: 65535", {.Blob = Array<std::uint8_t>(65'536)}},
        {"Try serialize too long list. length: 65536. limit: 65535", {.Flags = std::vector<bool>(65'536)}},
        {"Try serialize too long array. length: 65536. limit: 65535",
            {.MaybeOuter = Array<OuterRecord>(65'536)}},
        {"Try serialize too long dictionary. length: 65536. limit: 65535", {.Counts = counts}},
        {"[Serializer] Try serialize null object of type 'FlagRecord'", {.Last = std::nullopt}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Error);
        // Not empty at first, so that the check below shows that a failure clears what was there.
        Bytes bytes = {1};
        CHECK(SerializeContainer(c.Record, bytes).Error() == c.Error);
        CHECK(bytes.empty());
    }
    // The limit itself still goes through, in both directions.
    CHECK(ReadBack<PlainRecord>(Stored(text(65'535))) == text(65'535));
}

namespace
{

// `SerializedBy` picks the edition; the records above don't name one.
struct FirstEditionRecord
{
    std::optional<FlagRecord> Flag;

    static constexpr auto SerializedBy = Edition::First;
    static constexpr std::uint16_t ContainerId = 5;
    static constexpr std::uint8_t ClassId = 5;
    using Fields = std::tuple<Field<1, &FirstEditionRecord::Flag>>;
};

} // namespace

TEST_CASE("Container: the first edition reports what the second refuses")
{
    engine::TestHost host;
    // Builds the expected line of the log. The given text closes the quote of `source` itself and
    // may add further members after it.
    const auto report = [](std::string_view rest)
    {
        return fmt::format(
            R"([analytics] game_handled_exception {{"module":"serializer","version":"1.4.0","source":"[VellSerializer] {}}})",
            rest);
    };

    const Bytes replaced = Stored(FirstEditionRecord());
    // The absent record was written as a fresh one, whose flag is off, so the last byte is 0.
    CHECK(replaced.back() == 0);
    // 19 bytes of version and header, 8 for the classes 5 and 8 with one field each, the class id
    // and the flag: 19 + 8 + 1 + 1 = 29.
    CHECK(replaced.size() == 29);
    const auto absent = report(R"(NullRef type: FlagRecord","reason":"serialize_error")");
    CHECK(host.TakeTexts() == std::vector{absent, absent}); // once measured, once written

    // Field 1 names class 8, but the description has no such class. The flag then comes back
    // absent, without a failure or a report.
    CHECK_FALSE(ReadBack<FirstEditionRecord>(ContainerOf({5, 1, 1, 8}, {5})).Flag);
    CHECK(host.TakeTexts().empty());

    // Here the root's own class isn't described. The second edition has an error of its own for
    // this; in the first the fields count as absent, and `FailedContainer` reports it.
    CHECK(ReadError<FirstEditionRecord>(ContainerOf({}, {5})) == "[Serializer] The record is absent");
    CHECK(host.TakeTexts() ==
          std::vector{report(
              R"(Exception:","reason":"serialize_error","object":"[Serializer] The record is absent")")});
}

} // namespace persistence
