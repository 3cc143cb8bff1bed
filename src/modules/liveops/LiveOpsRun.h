#pragma once

#include "core/bundles/PackBundle.h"
#include "engine/Assets.h"
#include "modules/liveops/LiveOpsLocalization.h"
#include "modules/liveops/LiveOpsTestGame.h"
#include "net/NetworkRun.h"
#include "net/ServiceLinks.h"
#include "net/qpx/PackQpx.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Preferences.h"
#include "platform/WorkQueues.h"
#include "services/Services.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/WindowsManager.h"

#include <nlohmann/json.hpp>

namespace modules::liveops
{

using namespace services;

/// An event's resources without their pictures, which nobody sees here and which take time to fetch.
inline std::string PackWithoutPictures(const std::string& package)
{
    std::map<std::string, std::string> files;
    for (const std::string& path : engine::ListAssets("packages/" + package, ".json"))
        files[std::filesystem::path(path).filename()] = engine::ReadAsset(path);
    auto values = nlohmann::json::parse(files["values.json"]);
    values.erase("pictures");
    files["values.json"] = values.dump();
    const platform::Bytes bytes = core::PackBundle(files);
    return {bytes.begin(), bytes.end()};
}

/// A package of levels, by the paths in it.
inline std::string PackLevels(const std::map<std::string, std::string>& files)
{
    platform::MemoryFiles disk;
    net::QpxContentData content{.categories = {{"", int(files.size())}}};
    for (const auto& [path, text] : files)
    {
        const std::string file = fmt::format("/{}", content.resources.size());
        REQUIRE_FALSE(disk.Write(file, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}));
        content.resources.push_back({path, file});
    }
    platform::Bytes package;
    REQUIRE(net::PackQpx(disk, "/", content, package));
    return {package.begin(), package.end()};
}

/// For tests: runs of a program that plays the live ops of the stand-in.
struct LiveOpsRun : net::NetworkRun
{
    explicit LiveOpsRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : NetworkRun(nullptr, std::move(files))
    {
        net::ServiceLinks::SetAddress(All.Server.Url());
        for (const char* package : {"map_resources", "postcards_resources"})
            All.LiveOps.SetPackage(std::string(package) + ".bundle", PackWithoutPictures(package));
        Windows.Initialize({}, nullptr);
    }
    ~LiveOpsRun() { End(); }

    /// The program begins, once more if it has run before.
    void Begin(double seconds = 2, const std::string& link = {})
    {
        End();
        Values = std::make_unique<persistence::PreferencesDataProvider>();
        Controller = std::make_unique<LiveOpsController>(
            LiveOpsInitializationData{Game, Game, Game, Game, *Values, Game, Windows});
        Controller->Initialize(link);
        Host.Run(seconds);
    }
    void End()
    {
        Controller.reset();
        platform::WorkQueues::Current().WaitForAll();
    }
    void StartEvent(int seconds = 600, LiveOpsEventType type = LiveOpsEventType::map)
    {
        All.LiveOps.SetEvents({MakeEvent(seconds, type)});
    }
    LiveOpsEventConfig MakeEvent(int seconds = 600, LiveOpsEventType type = LiveOpsEventType::map)
    {
        return All.LiveOps.MakeEvent(type, seconds, Host.Running.WorldClock().UtcNow());
    }
    /// What banner and screen will do when the player sees them.
    void SeeBanner() { Event().SetCustomValue(LiveOpsEventProgress::BannerShown, "1"); }
    void Win(const std::string& level) { Controller->Levels.OnLevelFinish(level, 60); }

    LiveOpsEvent& Event() const
    {
        REQUIRE(Controller->CurrentEvent());
        return *Controller->CurrentEvent();
    }
    /// Whether all of the current event can be shown.
    bool IsReady() const { return Controller->CurrentEvent() && Controller->CurrentEvent()->CanShowFullUi(); }
    std::string State() const
    {
        const auto* event = Controller->CurrentEvent();
        return event ? std::string(engine::NameOf(event->State())) : "none";
    }
    int CountReports(std::string_view text)
    {
        return int(std::ranges::count_if(
            TakeReports(), [&](const std::string& report) { return report.find(text) != report.npos; }));
    }

    LiveOpsTestGame Game;
    ui::WindowsManager& Windows = Host.Make("Windows").Add<ui::WindowsManager>();
    std::unique_ptr<persistence::PreferencesDataProvider> Values;
    std::unique_ptr<LiveOpsController> Controller;
    Services All; // last member: its threads use all others
};

} // namespace modules::liveops
