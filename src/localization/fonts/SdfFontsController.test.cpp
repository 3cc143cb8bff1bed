#include "localization/fonts/SdfFontsController.h"

#include "core/bundles/PackBundle.h"
#include "engine/Assets.h"
#include "engine/TestHost.h"
#include "localization/GameTexts.h"
#include "platform/files/MemoryFiles.h"

namespace localization
{

namespace
{

struct TestFontBundles final : IFontBundles
{
    bool IsResourceCached(const std::string&) const override { return Path.has_value(); }
    std::optional<std::string> GetResourcePath(const std::string&) override { return Path; }
    void GetResourcePathAsync(const std::string&, std::function<void()> onSuccess) override
    {
        ++Requests;
        Arrived = std::move(onSuccess);
    }
    void InvalidateResource(const std::string&) override { Path.reset(); }

    std::optional<std::string> Path;
    int Requests = 0;
    std::function<void()> Arrived;
};

} // namespace

TEST_CASE("SdfFontsController: fonts that are downloaded take the place of the built-in ones")
{
    engine::TestHost host;
    const auto disk = std::make_shared<platform::MemoryFiles>();
    platform::SetFiles(disk);
    const auto texts = MakeGameTexts({{"en"}});
    SdfFontsControllerSettings settings = LoadFontSettings();
    settings.Fonts = {{{"en", "de"}}, {{"th"}, "thai_fonts"}};
    TestFontBundles bundles;
    SdfFontsController fonts(*texts, settings, &bundles);
    int updates = 0;
    const auto updated = fonts.FontsUpdated.Subscribe([&] { ++updates; });
    fonts.Initialize();
    texts->SetLanguage("de");
    CHECK(updates == 1); // both use the same set
    CHECK(bundles.Requests == 0);

    texts->SetLanguage("th");
    CHECK(updates == 2);
    CHECK(bundles.Requests == 1);
    const auto size = [&] { return fonts.GetFont(ProjectFontStyle::BodyBold)->FontSize; };
    CHECK(size() == 17);

    const auto arrive = [&](const platform::Bytes& bundle)
    {
        disk->Write("/fonts", bundle);
        bundles.Path = "/fonts";
        bundles.Arrived();
        host.Frames();
        host.TakeTexts(); // a broken one is reported
    };
    arrive({1, 2, 3});
    CHECK(size() == 17);
    CHECK(bundles.Requests == 2); // it may have been broken on the way
    arrive({1, 2, 3});
    CHECK(bundles.Requests == 2); // or on the server
    texts->SetLanguage("en");
    texts->SetLanguage("th");
    CHECK(bundles.Requests == 2);
    CHECK(size() == 17);

    arrive(core::PackBundle({{"Some.ttf", engine::ReadFile("/usr/share/fonts/truetype/lato/Lato-Bold.ttf")},
        {"fonts.json", R"({"BodyBold": {"list": "Some", "phone": 21, "tablet": 30}})"}}));
    CHECK(size() == 21);
    CHECK(fonts.GetFont(ProjectFontStyle::BodyDefault) == nullptr);
    texts->SetLanguage("en");
    CHECK(size() == 17);
}

} // namespace localization
