#include "localization/LocalizationData.h"

#include "persistence/records/Container.h"

#include <doctest/doctest.h>

namespace localization
{

TEST_CASE("LocalizationData: the stored form of a language file")
{
    platform::Bytes bytes;
    REQUIRE(persistence::SerializeContainer(LocalizationData{{{"k", "v"}}}, bytes));
    const platform::Bytes expected{1, 1, 0, 1, 0, 19, 0, 0, 0, 11, 0, 30, 0, 0, 0, 8, 0, 0, 0, //
        1, 1, 1, 210, 2, 2, 2, 1, 208, 2, 208, 1, 1, 0, 1, 0, 'k', 1, 0, 'v'};
    CHECK(bytes == expected);

    LocalizationTable table;
    const std::string file(bytes.begin(), bytes.end());
    CHECK(ReadStoredTexts(file, table));
    CHECK(table == LocalizationTable{{"k", "v"}});
    for (std::size_t length = 0; length < file.size(); ++length)
    {
        LocalizationTable none;
        CHECK(ReadStoredTexts(file.substr(0, length), none).Error() ==
              "Can't deserialize bytes with vell serializer");
    }
}

TEST_CASE("LocalizationData: texts of modules")
{
    struct Case
    {
        std::string_view Name;
        std::string_view File;
        std::optional<LocalizationTable> Table;
    };
    const Case cases[] = {
        {"none", R"({"LocalizationList":[]})", LocalizationTable()},
        {"names in any letters, and members that nobody knows",
            R"({"localizationlist":[{"KEY":"a","value":"b","Note":1}],"IsArabic":true})",
            LocalizationTable{{"a", "b"}}},
        {"no text", R"({"LocalizationList":[{"Key":"a"}]})", LocalizationTable{{"a", ""}}},
        {"no key", R"({"LocalizationList":[{"Value":"a"}]})", {}},
        {"a key twice", R"({"LocalizationList":[{"Key":"a","Value":"b"},{"Key":"a","Value":"c"}]})", {}},
        {"no JSON", "LocalizationList", {}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        LocalizationTable table;
        CHECK(bool(ReadJsonTexts(c.File, table)) == c.Table.has_value());
        if (c.Table) CHECK(table == *c.Table);
    }
}

} // namespace localization
