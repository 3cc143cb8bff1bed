#include "core/bundles/BundleOpening.h"
#include "core/bundles/PackBundle.h"
#include "engine/TestHost.h"
#include "engine/draw/TestCanvas.h"
#include "platform/files/MemoryFiles.h"

namespace core
{

namespace
{

/// A WebP of one pixel.
const std::string BundlePixel("RIFF\x1e\0\0\0WEBPVP8L\x11\0\0\0\x2f\0\0\0\x10\x07\x50\xb2\x22\x57\xa6\x80"
                              "\x81\x88\xe8\x7f\0\0",
    38);

const std::map<std::string, std::string> BundleFiles = {
    {"Flag.webp", BundlePixel},
    {"map/Tree.webp", BundlePixel},
    {"Cheer.ogg", "decoded when it is played"},
    {"Story.txt", "Once upon a time"},
    {"values.json", R"({
        "colours": {"Sky": "#FF000080"}, "texts": {"Title": "Spring"}, "numbers": {"Levels": 12.5},
        "positions": {"Flag": [120, -4.5]},
        "pictures": {"Flag": {"pixelsPerUnit": 0.5, "border": [1, 2, 3, 4]}}
    })"},
};

} // namespace

TEST_CASE("ContentBundle: what is in it comes out by name and type")
{
    engine::TestHost test;
    const auto bundle = ContentBundle::OpenBytes(PackBundle(BundleFiles));
    REQUIRE(bundle);
    CHECK(bundle->Names() ==
          std::vector<std::string>{"Flag", "map/Tree", "Cheer", "Sky", "Story", "Title", "Levels", "Flag"});
    CHECK(bundle->Contains("map/Tree"));
    CHECK_FALSE(bundle->Contains("Tree"));

    const engine::Sprite flag = bundle->Load<engine::Sprite>("Flag").value();
    CHECK(flag.Name() == "Flag");
    CHECK(flag.Size() == engine::Vector2{2, 2});
    CHECK(flag.Border() == engine::Border{1, 2, 3, 4});
    CHECK(bundle->LoadAll<engine::Sprite>().size() == 2);
    CHECK(bundle->Load<std::shared_ptr<const engine::AudioClip>>("Cheer"));
    CHECK(bundle->Load<engine::Colour>("Sky") == engine::Colour{1, 0, 0, 128.f / 255});
    CHECK(bundle->LoadAll<std::string>() == std::vector<std::string>{"Once upon a time", "Spring"});
    CHECK(bundle->Load<double>("Levels") == 12.5);
    CHECK(bundle->Load<engine::Vector2>("Flag") == engine::Vector2{120, -4.5});
    CHECK_FALSE(bundle->Load<double>("Flag"));
}

TEST_CASE("ContentBundle: what is damaged opens no bundle")
{
    engine::TestHost test;
    const auto without = [](const std::string& file, std::string content)
    {
        auto files = BundleFiles;
        files[file] = std::move(content);
        return PackBundle(files);
    };
    platform::Bytes flipped = PackBundle(BundleFiles);
    flipped[flipped.size() / 4] ^= 1;
    platform::Bytes cut = PackBundle(BundleFiles);
    cut.resize(cut.size() - 10);
    platform::Bytes lying = PackBundle(BundleFiles);
    std::ranges::search(lying, std::string_view("PK\1\2")).begin()[27] = 0x0F; // 250 MB
    std::string hugePixel = BundlePixel;
    hugePixel.replace(21, 4, "\xFF\x3F\xFF\x0F"); // 16384 x 16384
    const std::pair<std::string_view, platform::Bytes> cases[] = {
        {"nothing", {}},
        {"a picture that fills a phone's memory", without("Flag.webp", hugePixel)},
        {"no archive", {'P', 'K', 3, 4}},
        {"a flipped bit", flipped},
        {"cut short", cut},
        {"a file without the length that it claims", lying},
        {"no font", without("Face.ttf", "no font")},
        {"no JSON", without("values.json", "{")},
        {"no colour", without("values.json", R"({"colours": {"Sky": ""}})")},
        {"a picture that isn't there", without("values.json", R"({"pictures": {"Fish": {}}})")},
        {"half a place", without("values.json", R"({"positions": {"Flag": [1]}})")},
    };
    for (const auto& [name, archive] : cases)
    {
        CAPTURE(name);
        CHECK_FALSE(ContentBundle::OpenBytes(archive));
        CHECK(test.TakeTexts().size() == 1);
    }

    const auto bundle = ContentBundle::OpenBytes(without("Flag.webp", "no picture"));
    CHECK_FALSE(bundle->Load<engine::Sprite>("Flag"));
    CHECK(bundle->Load<engine::Sprite>("map/Tree"));
}

TEST_CASE("ContentBundle: closing keeps what was taken, or nothing")
{
    engine::TestHost test;
    const auto archive = PackBundle(BundleFiles);
    auto bundle = ContentBundle::OpenBytes(archive);
    engine::Sprite flag = *bundle->Load<engine::Sprite>("Flag");
    CHECK(&bundle->Load<engine::Sprite>("Flag")->Page() == &flag.Page());
    bundle->Close(ContentBundle::Closing::KeepTaken);
    CHECK(flag);
    CHECK(bundle->Names().empty());

    bundle = ContentBundle::OpenBytes(archive);
    flag.DestroyWithTexture();
    flag = *bundle->Load<engine::Sprite>("Flag");
    CHECK(flag);
    bundle->Close(ContentBundle::Closing::Everything);
    CHECK_FALSE(flag);
}

TEST_CASE("ContentBundle: pictures wait packed until they are seen, and a damaged one does no harm")
{
    using Pixels = std::vector<std::uint8_t>;
    const Pixels flagPixels{100, 50, 25, 128}, nothing(4);
    constexpr std::size_t Header = 25;
    auto files = BundleFiles;
    files["Cut.webp"] = BundlePixel.substr(0, Header);

    engine::TestHost test;
    engine::TestCanvas canvas(1, 1);
    const auto draw = [&](const engine::Sprite& picture)
    {
        engine::Quads quads;
        engine::AddPicture(quads, {}, {0, 0, 1, 1}, picture, {});
        canvas.List.AddQuads(quads, {.Page = &picture.Page()});
        return canvas.Draw().Pixels;
    };
    const auto opening = BundleOpening::BeginBytes(PackBundle(files), BundlePictures::Packed);
    test.Frames();
    const auto bundle = opening.Bundle();
    REQUIRE(bundle);
    const auto load = [&](const char* name) { return bundle->Load<engine::Sprite>(name).value(); };

    SUBCASE("unpacked when they are drawn") {}
    SUBCASE("unpacked ahead")
    {
        bundle->LoadPicturesAhead();
    }
    CHECK(draw(load("Flag")) == flagPixels);
    CHECK(draw(load("Cut")) == nothing);
    {
        const engine::Sprite flag = load("Flag");
        CHECK(draw(flag) == flagPixels);
        CHECK(canvas.Device.Has(flag.Page()));
        bundle->PutPicturesAside();
        CHECK_FALSE(canvas.Device.Has(flag.Page()));
        CHECK(draw(flag) == flagPixels);
    }
    CHECK(test.TakeTexts().size() == 1);

    // Neither the device's textures nor those that were unpacked for nobody stay.
    const auto edition = [&] { return load("Flag").Page().Edition(); };
    test.Run(3);
    bundle->LoadPicturesAhead();
    const auto ahead = edition();
    test.Run(1);
    CHECK(edition() == ahead);
    test.Run(2);
    CHECK(edition() != ahead);

    // Closed while they are on their way.
    bundle->LoadPicturesAhead();
    const engine::Sprite flag = load("Flag");
    SUBCASE("and one is kept")
    {
        bundle->Close(ContentBundle::Closing::KeepTaken);
        CHECK(draw(flag) == flagPixels);
    }
    SUBCASE("with all pictures")
    {
        bundle->Close(ContentBundle::Closing::Everything);
        CHECK_FALSE(flag);
    }
}

TEST_CASE("BundleOpening: opens beside the main thread, or not at all")
{
    engine::TestHost test;
    const auto files = std::make_shared<platform::MemoryFiles>();
    platform::SetFiles(files);
    REQUIRE_FALSE(files->Write("/bundle", PackBundle(BundleFiles)));
    auto opening = BundleOpening::Begin("/bundle");
    auto cancelled = BundleOpening::BeginBytes(PackBundle(BundleFiles));
    auto missing = BundleOpening::Begin("/nowhere");
    auto damaged = BundleOpening::BeginBytes(PackBundle({{"Flag.webp", BundlePixel.substr(0, 30)}}));
    CHECK_FALSE(opening.IsDone());
    cancelled.Cancel();
    CHECK(cancelled.IsDone());
    test.Frames();
    CHECK(opening.IsDone());
    CHECK(opening.Bundle()->Load<engine::Sprite>("map/Tree"));
    CHECK_FALSE(cancelled.Bundle());
    CHECK(missing.IsDone());
    CHECK_FALSE(missing.Bundle());
    CHECK(damaged.IsDone());
    CHECK_FALSE(damaged.Bundle());
    CHECK(test.TakeTexts().size() == 2);
}

} // namespace core
