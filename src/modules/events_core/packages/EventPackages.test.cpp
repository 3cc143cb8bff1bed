#include "modules/events_core/packages/EventPackages.h"
#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/events_core/CommonEventTerminator.h"
#include "modules/events_core/EventsRun.h"
#include "modules/events_core/packages/CommonEventPackagesController.h"

namespace modules::events_core
{

using namespace services;

namespace
{

/// Looks at what a package says, or, when it is to see two of them, at both.
struct ContentValidator final : ICommonEventPackageValidator, ICommonEventCrossValidator
{
    explicit ContentValidator(std::function<bool()> check) : Check(std::move(check)) {}

    bool IsPackageValidated() const override { return Result.has_value(); }
    bool IsPackageValid() const override { return Result.value_or(false); }
    bool IsValidated() const override { return IsPackageValidated(); }
    bool IsValid() const override { return IsPackageValid(); }
    void Validate() override
    {
        Result = Check();
        if (!*Result) FindFault();
    }
    engine::EventSource<>& Fail() override { return m_fail; }
    void FindFault() { m_fail.Raise(); }

    std::function<bool()> Check;
    std::optional<bool> Result;

private:
    engine::Event<ContentValidator> m_fail;
};

} // namespace

TEST_CASE("EventPackages: an event's packages come, are looked at, and come anew when they are of no use")
{
    constexpr auto Resources = EventPackageType::Resources, Levels = EventPackageType::Levels;
    EventsRun run;
    const auto pack = [&](EventPackageType type, std::uint32_t version, const std::string& content)
    {
        const platform::Bytes bundle = core::PackBundle({{"Content.txt", content}});
        run.All.Events.SetPackage(type, 9, version, {bundle.begin(), bundle.end()});
    };
    const auto configured = [&]
    {
        run.Controller->MasterConfig.RequestMasterConfig();
        run.Host.Run(1);
        return run.Controller->MasterConfig.CurrentMasterConfig().Content.at(0).Packages;
    };
    pack(Resources, 1, "lamps");
    pack(Levels, 1, "for lamps");
    // No type knows this event, so nobody else asks for its packages.
    run.All.Events.SetEvent({.Meta = {.EventType = 99, .EventId = 9, .DurationSec = 9},
        .Packages = {{.PackageType = Resources, .PackageId = 9}, {.PackageType = Levels, .PackageId = 9}}});
    run.Begin();
    const auto packages = configured();
    SubControllerPackages& files = run.Controller->Packages;
    const auto contentOf = [&](EventPackageType type)
    { return files.GetBundle(type, 9, 9)->Load<std::string>("Content"); };

    bool hasFault = true;
    ContentValidator levels([&] { return !hasFault; });
    ContentValidator resources([&] { return contentOf(Resources) == "lamps"; });
    ContentValidator both([&] { return contentOf(Levels) == "for lamps"; });
    CommonEventPackagesController controller(files, {}, packages, {},
        {{Levels, &levels}, {Resources, &resources}}, {{&both, {Levels, Resources}}});
    int fails = 0;
    const auto failed = controller.ValidationFailReceived().Subscribe([&] { ++fails; });
    controller.StartDownload();
    controller.AllowValidations();
    CHECK_FALSE(controller.IsAllDownloadRequestFinished());
    run.Host.Run(1);
    CHECK(controller.IsAllDownloaded());
    CHECK(fails == 1);
    CHECK(resources.IsPackageValid());
    CHECK_FALSE(both.IsValidated());

    hasFault = false;
    levels.Result.reset();
    controller.GetPackageFileController(Levels)->ReDownloadBrokenPackage(SubControllerPackages::When::Now);
    CHECK_FALSE(controller.IsAllDownloaded());
    run.Host.Run(1);
    CHECK(controller.IsAllValid());
    resources.FindFault(); // a picture that is damaged shows only later
    CHECK(fails == 2);

    pack(Resources, 2, "new lamps");
    const auto newer = configured();
    controller.SetNewUpdates(newer);
    run.Host.Run(1);
    CHECK(files.IsPackageUpdateDownloaded(newer[0]));
    CHECK(contentOf(Resources) == "lamps");

    platform::Application::Current().SetNetwork(false);
    controller.GetPackageFileController(Levels)->ReDownloadBrokenPackage(SubControllerPackages::When::Now);
    for (int mirror = 0; mirror < 2; ++mirror)
    {
        controller.ForceRunLastAttempt();
        run.Host.Run(60);
    }
    CHECK(controller.Failed.DownloadHasOfflineError);
}

TEST_CASE("EventPackages: what an event uses when its list changes")
{
    constexpr auto Resources = EventPackageType::Resources;
    EventsRun run;
    run.Begin();
    const MasterConfigEventPackage older{Resources, 9, 1}, newer{Resources, 9, 2}, other{Resources, 10, 3};
    SubControllerPackages& files = run.Controller->Packages;
    // As if they had been downloaded.
    const auto take = [&](const MasterConfigEventPackage& package)
    {
        run.SetPackage(package.PackageId, package.UpdatedAtUnix, "Content");
        run.All.Events.SetEvent({.Meta = {.EventType = 99, .EventId = 1},
            .Packages = {{.PackageType = Resources, .PackageId = package.PackageId}}});
        run.Controller->MasterConfig.RequestMasterConfig();
        run.Host.Run(1);
        const auto& config = run.Controller->MasterConfig.CurrentMasterConfig();
        files.RequestDownloadPackage(config.Content.at(0).Packages.at(0), {}, {});
        run.Host.Run(1);
    };
    using Packages = std::vector<MasterConfigEventPackage>;
    const auto check = [&](const EventPackages& stored, const MasterConfigEventPackage& configured,
                           const EventPackages& expected, const std::set<EventPackageType>& left = {})
    {
        const EventPackages selected = SelectPackages(stored, {configured}, files, left);
        CHECK(selected.Current == expected.Current);
        CHECK(selected.Updates == expected.Updates);
        CHECK(selected.Superseded == expected.Superseded);
    };
    const Packages none;
    check({{older}}, newer, {{newer}, none, {older}}); // nothing has come yet
    take(older);
    check({{older}}, newer, {{older}, {newer}, none});
    check({{older}}, other, {{older}, {other}, none});
    check({{older}, {newer}}, older, {{older}, none, {newer}});
    check({{older}, {newer}}, newer, {{older}, none, {newer}}, {Resources});
    take(newer);
    check({{older}, {newer}}, newer, {{newer}, none, {older}});
    check({{older}, {newer}}, other, {{newer}, {other}, {older}});
    take(other);
    check({{newer}, {other}}, other, {{other}, none, {newer}});
}

TEST_CASE("EventPackages: an event counts as over some time after its end, on whatever clock")
{
    platform::PhoneRun run;
    const auto now = [] { return core::ToUnixTimestamp(core::VTime::Now()); };
    int calls = 0;
    CommonEventTerminator terminator(10, [&] { ++calls; });
    CHECK_FALSE(terminator.Launch(0));
    CHECK(terminator.Launch(now() - 11));
    CHECK(calls == 0);

    CommonEventTerminator waiting(10, [&] { ++calls; });
    CHECK_FALSE(waiting.Launch(now() + 5));
    run.Host.Run(14);
    CHECK_FALSE(waiting.IsTerminated());
    run.Host.Run(2);
    CHECK(waiting.IsTerminated());
    CHECK(calls == 1);
}

} // namespace modules::events_core
