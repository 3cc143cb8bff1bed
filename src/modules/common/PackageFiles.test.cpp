#include "modules/common/PackageFiles.h"

#include "core/GZipUtils.h"
#include "core/bundles/PackBundle.h"
#include "engine/TestHost.h"
#include "net/qpx/PackQpx.h"
#include "net/qpx/QPXFile.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

#include <doctest/doctest.h>

namespace modules::common
{

namespace
{

struct PackageFilesRun
{
    PackageFilesRun()
    {
        platform::SetFiles(Disk);
        platform::Application::Current().SetDataFolder("/data");
    }

    bool IsWhole(platform::BytesView package, PackageFiles::Content content) const
    {
        std::optional<bool> answer;
        const PackageFiles files("module");
        REQUIRE_FALSE(files.Write("a/1", package));
        files.Check("a/1", content, [&](bool isWhole) { answer = isWhole; });
        CHECK_FALSE(answer);
        Test.Run(0.1);
        return answer.value();
    }

    mutable engine::TestHost Test;
    std::shared_ptr<platform::MemoryFiles> Disk = std::make_shared<platform::MemoryFiles>();
};

} // namespace

TEST_CASE_FIXTURE(PackageFilesRun, "PackageFiles: what a mirror has sent may be no whole package")
{
    using enum PackageFiles::Content;
    std::string text;
    for (std::uint32_t i = 0, noise = 1; i < 1000; ++i, noise = noise * 1664525 + 1013904223)
        text += char(' ' + (noise >> 26)); // hard to pack: damage in the middle meets it
    const platform::Bytes bundle = core::PackBundle({{"About.txt", text}, {"values.json", "{}"}});
    const platform::Bytes page{'<', 'h', 't', 'm', 'l', '>'};

    REQUIRE_FALSE(platform::MakeFolders(*Disk, "/levels"));
    REQUIRE_FALSE(
        Disk->Write("/levels/Level.txt", {reinterpret_cast<const std::uint8_t*>(text.data()), 1000}));
    net::QpxContentData content;
    content.categories = {{"", 1}};
    content.resources = {{"Level", "/Level.txt"}};
    platform::Bytes qpx;
    REQUIRE(net::PackQpx(*Disk, "/levels", content, qpx));

    CHECK(IsWhole(bundle, Bundle));
    CHECK(IsWhole(qpx, Qpx));
    CHECK_FALSE(IsWhole(bundle, Qpx));
    CHECK_FALSE(IsWhole(qpx, Bundle));
    for (const auto kind : {Qpx, Bundle})
    {
        CAPTURE(int(kind));
        CHECK_FALSE(IsWhole(page, kind));
        CHECK_FALSE(IsWhole({}, kind));
        const platform::Bytes& whole = kind == Qpx ? qpx : bundle;
        CHECK_FALSE(IsWhole(platform::BytesView(whole).first(whole.size() - 5), kind));
        platform::Bytes damaged = whole;
        damaged[whole.size() / 2] ^= 0xFF;
        CHECK_FALSE(IsWhole(damaged, kind));
    }
}

TEST_CASE_FIXTURE(PackageFilesRun, "PackageFiles: no package whose files all claim the same bytes is whole")
{
    constexpr std::uint32_t Count = 1000, Length = 1'000'000;
    platform::Bytes package;
    const auto add = [&](const auto& part)
    {
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(&part);
        package.insert(package.end(), bytes, bytes + sizeof(part));
    };
    add(net::QPXFileHeader{net::QpxResourceDefinition, net::QpxFormatVersion,
        std::uint8_t(net::QPXDataType::TYPE_COMPRESSED), 0, Count});
    for (std::uint32_t i = 0; i < Count; ++i)
        add(net::QPXResourceHeader{i, 0, Length});
    std::ranges::copy(core::GZipUtils::Compress(platform::Bytes(Length)), std::back_inserter(package));
    CHECK(package.size() < 20'000);
    CHECK_FALSE(IsWhole(package, PackageFiles::Content::Qpx));
}

TEST_CASE_FIXTURE(PackageFilesRun, "PackageFiles: a version takes the place of the one in use")
{
    const PackageFiles files("module");
    const platform::Bytes first{'1'}, second{'2'};
    REQUIRE_FALSE(files.Write("a/1", first));
    const std::string waiting = PackageFiles::NameOfVersion("a/1", "2026-03-01T10:20:30Z/../..\\x");
    CHECK(waiting == "a/1_2026-03-01T10_20_30Z_.._.._x"); // it names no file elsewhere
    REQUIRE_FALSE(files.Write(waiting, second));
    CHECK_FALSE(files.PutInUse(waiting, "a/1"));
    CHECK_FALSE(files.IsFile(waiting));
    platform::Bytes content;
    CHECK_FALSE(Disk->Read(files.GetPath("a/1"), content));
    CHECK(content == second);
}

} // namespace modules::common
