#include "localization/LocalizationTextFileProvider.h"

#include "core/bundles/ContentBundle.h"
#include "core/bundles/PackBundle.h"
#include "engine/TestHost.h"
#include "localization/AdditionalLocalizationTextFileProvider.h"
#include "localization/CultureNumberFormatter.h"
#include "localization/TestFiles.h"

namespace localization
{

TEST_CASE("LocalizationTextFileProvider: which of the game's languages a player gets")
{
    struct Case
    {
        std::string_view Name;
        std::vector<LocalizationLanguage> Device;
        std::string Code;
    };
    const Case cases[] = {
        {"the first one that is there", {{"fr"}, {"de", "at"}, {"en", "us"}}, "de"},
        {"none", {{"fr"}}, "en"},
        {"a country of its own", {{"pt", "br"}}, "ptbr"},
        {"another country", {{"pt", "pt"}}, "ptbr"},
        {"by the script", {{"zh", "cn", "hans"}}, "zhhans"},
        {"by the country", {{"zh", "sg"}}, "zhhans"},
        {"by the language", {{"zh", "tw", "hant"}}, "zhhans"},
    };
    engine::TestHost host;
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        LocalizationTextFileProvider provider(LoadGameLanguages(), {}, LoadFontSettings());
        provider.Initialize(c.Device);
        CHECK(provider.GetActualCode() == c.Code);
        CHECK(provider.TryGetValue("common_ok"));
    }
    CHECK(host.TakeTexts().empty()); // nothing was reported
}

TEST_CASE("SelectPreferredFile: the closest one, and the last among equals")
{
    const auto withLanguages = [](std::vector<LocalizationLanguage> languages)
    {
        LocalizationFile file;
        file.Languages = std::move(languages);
        return file;
    };
    const std::vector<LocalizationFile> files{withLanguages({{"es", "mx"}}), withLanguages({{"es"}}),
        withLanguages({{"es"}, {"sr", "", "latn"}}), withLanguages({{"sr", "rs"}}),
        withLanguages({{"en", "us"}})};
    const auto indexFor = [&](const LocalizationLanguage& language)
    {
        const LocalizationFile* file = SelectPreferredFile(language, files);
        return file ? file - files.data() : -1;
    };
    CHECK(indexFor({"es", "mx"}) == 0);
    CHECK(indexFor({"es", "ar"}) == 2);
    CHECK(indexFor({"sr", "rs", "latn"}) == 2);
    CHECK(indexFor({"en", "gb"}) == 4);
    CHECK(indexFor({"fr"}) == -1);
}

TEST_CASE("LocalizationTextFileProvider: a language by any form of its code")
{
    engine::TestHost host;
    LocalizationFiles files{{MakeTextFile("en", {{"a", "English"}}), MakeTextFile("broken", {}),
        MakeTextFile("ptbr, pt", {{"a", "Portuguese"}}), MakeTextFile("xx", {{"a", "without fonts"}}),
        MakeTextFile("", {{"a", "without a code"}})}};
    files.Files[0].IsDefault = true;
    files.Files[1].Read = []() -> std::string { throw std::runtime_error("It is gone"); };
    LocalizationTextFileProvider provider(std::move(files), {}, {{}, {{{"en", "broken", "ptbr"}}}});
    provider.Initialize({});

    const std::pair<std::string, std::string> cases[] = {{"PT_br", "ptbr"}, {"en-", "en"}, {"pt-PT", "ptbr"},
        {"", "ptbr"}, {"broken", "en"}, {"pt", "ptbr"}, {"xx", "en"}};
    for (const auto& [asked, chosen] : cases)
    {
        CAPTURE(asked);
        provider.SetActualLocalization(asked);
        CHECK(provider.GetActualCode() == chosen);
    }
    const auto reports = host.TakeTexts();
    REQUIRE(reports.size() == 3);
    CHECK(
        reports[0].find(R"("reason":"parse_error","object":"LocalizationTextFile","message":"It is gone")") !=
        std::string::npos);
    CHECK(reports[1].find("The language xx has no fonts") != std::string::npos);
    CHECK(reports[2].find("HasFontForCode xx - false") != std::string::npos);
}

TEST_CASE("CultureNumberFormatter: numbers by their pattern, with the separators of the language")
{
    engine::TestHost host;
    struct Case
    {
        std::variant<std::int64_t, double> Number;
        std::string Pattern, English, German;
    };
    const Case cases[] = {
        {std::int64_t(1'234'567), "N0", "1,234,567", "1.234.567"},
        {std::int64_t(-999), "N0", "-999", "-999"},
        {std::int64_t(-1000), "N0", "-1,000", "-1.000"},
        {2500.5, "N2", "2,500.50", "2.500,50"},
        {2500.5, "N0", "2,501", "2.501"},
        {-0.2, "N0", "0", "0"},
        {2500.5, "F1", "2500.5", "2500,5"},
        {std::int64_t(7), "D3", "007", "007"},
        {0.123, "P1", "12.3%", "12,3%"},
        {12345.6, "E2", "1.23E+004", "1,23E+004"},
        {1234.5, "#,##0.##", "1,234.5", "1.234,5"},
        {1234.5, "#,0.0", "1,234.5", "1.234,5"},
        {1234.5, "n", "1,234.50", "1.234,50"},
        {1234.5, "G", "1234.5", "1234,5"},
        {std::int64_t(5), "+0;-0", "+5", "+5"},
        {std::int64_t(-5), "+0;-0", "-5", "-5"},
    };
    for (const auto& [code, expected] : {std::pair("en", &Case::English), {"de", &Case::German}})
    {
        LocalizationTextFileProvider provider(LoadGameLanguages(), LoadCultures(), LoadFontSettings());
        provider.Initialize({{code}});
        const CultureNumberFormatter formatter(provider);
        for (const Case& c : cases)
        {
            CAPTURE(c.Pattern);
            CHECK(std::visit([&](auto number) { return formatter.FormatNumber(number, c.Pattern); },
                      c.Number) == c.*expected);
        }
        for (const char* nonsense : {"Q2", "Nx", "#0.0.0"})
            CHECK_THROWS_AS(formatter.FormatNumber(1, nonsense), std::invalid_argument);
    }
    const CultureInfoConfig config{{{{"fr"}, {{SeparatorType::NumberDecimalSeparator, ","}}},
        {{"fr"}, {{SeparatorType::NumberGroupSeparator, " "}}}}};
    CHECK(config.GetSeparator("fr", SeparatorType::NumberGroupSeparator) == " ");
    CHECK(config.GetSeparator("en", SeparatorType::NumberGroupSeparator) == "");
}

TEST_CASE("LoadLanguages: texts out of a bundle outlive it")
{
    engine::TestHost test;
    auto bundle = core::ContentBundle::OpenBytes(core::PackBundle({
        {"Languages.json", R"({"files": [{"file": "texts/de", "languages": [{"code": "de"}]}]})"},
        {"texts/de.json", R"({"LocalizationList": [{"Key": "title", "Value": "Frühling"}]})"},
    }));
    auto files = LoadLanguages(*bundle, "Languages");
    bundle.reset();
    REQUIRE(files);
    AdditionalLocalizationTextFileProvider provider("event", "main", *files, 0);
    provider.Initialize("de");
    REQUIRE(provider.TryGetValue("title"));
    CHECK(*provider.TryGetValue("title") == "Frühling");
}

} // namespace localization
