#include "localization/LocalizationController.h"

#include "engine/TestHost.h"
#include "localization/CounterText.h"
#include "localization/GameTexts.h"
#include "localization/LocalizationListener.h"
#include "localization/TestFiles.h"
#include "localization/TextOf.h"

namespace localization
{

namespace
{

LocalizationControllerBase::AdditionalProvider MakeModuleTexts(
    std::string type, std::string name, int priority, LocalizationTable texts)
{
    LocalizationFiles files{{MakeTextFile("de", {{"common_ok", "German"}}), MakeTextFile("en", texts)}};
    files.Files[1].IsDefault = true;
    auto provider = std::make_shared<AdditionalLocalizationTextFileProvider>(
        std::move(type), std::move(name), std::move(files), priority);
    provider->Initialize("en");
    return provider;
}

std::unique_ptr<LocalizationTextFileProviderBase> MakeProvider(const LocalizationTable& texts)
{
    LocalizationFiles files{{MakeTextFile("en", texts)}};
    files.Files[0].Languages = {{"en"}};
    auto provider = std::make_unique<LocalizationTextFileProvider>(
        std::move(files), CultureInfoConfig(), SdfFontsControllerSettings{{}, {{{"en"}}}});
    provider->Initialize({{"en"}});
    return provider;
}

} // namespace

TEST_CASE("LocalizationController: texts of the game before those of modules")
{
    engine::TestHost host;
    const auto texts = MakeGameTexts({{"en"}});
    enum class Keys
    {
        common_ok,
    };
    CHECK(texts->TryAddAdditionalProvider(MakeModuleTexts(
        "event", "banner", 0, {{"common_ok", "module"}, {"title", "banner"}, {"first", "banner"}})));
    CHECK(texts->TryAddAdditionalProvider(MakeModuleTexts("event", "full", 5, {{"title", "full"}})));
    CHECK_FALSE(texts->TryAddAdditionalProvider(MakeModuleTexts("event", "full", 9, {{"title", "twin"}})));
    CHECK_FALSE(texts->TryAddAdditionalProvider(MakeModuleTexts("event", "", 0, {})));
    CHECK_FALSE(texts->TryAddAdditionalProvider(nullptr));

    CHECK(texts->GetValueByKey("common_ok") == "OK");
    CHECK(texts->GetValueByKey("title") == "full");
    CHECK(texts->GetValueByKey("nothing") == "");
    LocalizationControllerBase silent(MakeProvider({{"title", ""}}));
    CHECK(silent.TryAddAdditionalProvider(MakeModuleTexts("event", "full", 5, {{"title", "full"}})));
    CHECK(silent.GetValueByKey("title") == ""); // an empty text is a text
    CHECK(texts->GetValueByKey(Keys::common_ok, "event", Fallback::None) == "module");
    CHECK(texts->GetValueByKey("title", "event", Fallback::None) == "banner");
    CHECK(texts->GetValueByKey("common_done", "event", Fallback::None) == "");
    CHECK(texts->GetValueByKey("common_done", "event", Fallback::MainTexts) == "Done");

    texts->SetLanguage("de");
    CHECK(texts->GetValueByKey("common_done") == "Fertig");
    CHECK(texts->GetValueByKey("common_ok", "event", Fallback::None) == "German");
    texts->SetLanguage("th");
    CHECK(texts->GetValueByKey("title") == "full"); // in its own default language

    CHECK(texts->TryRemoveProvider("event", "full"));
    CHECK_FALSE(texts->TryRemoveProvider("event", "full"));
    CHECK(texts->GetValueByKey("title") == "banner");
    CHECK(texts->TryRemoveProvider("event", "banner"));
    CHECK(texts->HasProvider("event"));
    CHECK_FALSE(texts->HasProvider("event", "banner"));
    CHECK(texts->TryRemoveProvider("event"));
    CHECK_FALSE(texts->HasProvider("event"));
}

TEST_CASE("LocalizationController: tells once of each new language")
{
    engine::TestHost host;
    CHECK(TextOf("common_done") == "");
    auto texts = MakeGameTexts({{"ar"}});
    LocalizationListener listener(*texts);
    std::vector<std::string> heard;
    const auto subscription =
        listener.LocalizationChanged().Subscribe([&](const std::string& code) { heard.push_back(code); });
    texts->Initialize();
    texts->SetLanguage("ar");
    texts->SetLanguage("");
    CHECK(heard.empty());
    CHECK(listener.IsArabic());

    texts->SetLanguage("PT-br");
    texts->SetLanguage("unknown");
    CHECK(heard == std::vector<std::string>{"ptbr", "en"});
    CHECK_FALSE(listener.IsArabic());
    CHECK(TextOf("common_done") == "Done");
    host.TakeTexts(); // the unknown language was reported

    texts.reset();
    CHECK(LocalizationControllerBase::Instance() == nullptr);
}

TEST_CASE("LocalizationController: lists the languages, file by file")
{
    engine::TestHost host;
    LocalizationFiles files{{MakeTextFile("pt, ptbr", {}), MakeTextFile("en", {})}};
    files.Files[0].Languages = {{"pt"}, {"pt", "br"}};
    files.Files[0].FileCode = "portuguese";
    const LocalizationControllerBase texts(
        std::make_unique<AdditionalLocalizationTextFileProvider>("", "", std::move(files), 0));
    using Names = std::vector<std::string>;
    using Languages = std::vector<LocalizationLanguage>;
    CHECK(texts.GetLanguagesList() == Names{"pt", "ptbr", "en"});
    CHECK(texts.GetLanguagesListUnique() == Names{"pt", "en"});
    CHECK(texts.GetLanguages() == Languages{{"pt"}, {"pt", "br"}});
    CHECK(texts.GetLanguagesUnique() == Languages{{"pt"}});
    CHECK(texts.GetAllFileCodes() == Names{"portuguese", "en"});
    CHECK(texts.IsExist("ptbr"));
    CHECK_FALSE(texts.IsExist("PT-br"));
}

TEST_CASE("CounterText: few letters, cut and never rounded")
{
    engine::TestHost host;
    const auto texts = MakeGameTexts({{"en"}});
    const std::pair<std::int64_t, std::string> cases[] = {{-5, "-5"}, {999, "999"}, {1'000, "1K"},
        {1'005, "1K"}, {1'050, "1.05K"}, {1'500, "1.50K"}, {999'999, "999.99K"}, {2'500'000, "2.50M"}};
    for (const auto& [amount, text] : cases)
        CHECK(CounterText(amount, "win_screen_counter", 2) == text);
    CHECK(CounterText(1'990, "um_counter", 1, true) == "+1.9K");
    texts->SetLanguage("de");
    CHECK(CounterText(1'990, "um_counter", 1) == "1,9K");
}

TEST_CASE("FillText: only places that have an argument are filled")
{
    const std::pair<std::string, std::string> cases[] = {{"{0} of {1}", "3 of {0}"}, {"{1}{0}{1}", "{0}3{0}"},
        {"{2} {-1} {x} {} {0", "{2} {-1} {x} {} {0"}, {"{0}}", "3}"}, {"", ""}};
    for (const auto& [text, filled] : cases)
        CHECK(FillText(text, {"3", "{0}"}) == filled);
}

} // namespace localization
