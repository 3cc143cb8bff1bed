#pragma once

#include "modules/liveops/LiveOpsController.h"
#include "modules/liveops/LiveOpsLocalization.h"
#include "native_bridge/VellAbController.h"
#include "net/NetworkRun.h"
#include "net/ServiceLinks.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Preferences.h"
#include "platform/WorkQueues.h"
#include "services/Services.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace services
{

using namespace modules::liveops;

/// For tests: what live ops ask of a game.
struct LiveOpsTestGame final : ILiveOpsAppStateSender,
                               ILiveOpsUiAdapter,
                               ILiveOpsAwards,
                               native_bridge::IFreeSpace,
                               native_bridge::IVellAbProvider
{
    bool IsTutorialComplete() const override { return HasTutorial; }
    engine::EventSource<>& TutorialComplete() override { return TutorialCompleted; }
    int LevelsComplete() const override { return Levels; }
    engine::EventSource<>& NotLiveOpsLevelComplete() override { return LevelCompleted; }
    int SessionNumber() const override { return Session; }
    engine::EventSource<>& SessionChanged() override { return SessionBegun; }
    engine::DateTime InstallDate() const override { return Installed; }
    bool CanShowReward(LiveOpsRewardType reward) const override { return reward == LiveOpsRewardType::Medal; }
    void RequestLevelStart(const PlayRequestData& request) override { Requested.push_back(request.LevelId); }
    int GetContentSegment() const override { return 0; }
    persistence::Outcome ValidateLevelPack(int) const override { return {}; }
    std::string GetBannerType() const override { return "standard"; }
    void OpenStartScreen() override {}
    void CloseStartScreen() override {}
    void OpenLoadingScreen() override {}
    void ReadyToShowEvent() override {}
    void OpenAlertPopup(LiveOpsAlertPopupType) override {}
    engine::EventSource<bool>& AppPopupStateChanged() override { return PopupChanged; }
    void CacheAward(std::uint32_t) override {}
    void ClaimAward(std::uint32_t award) override { Medals.push_back(award); }
    void GetAwardSprite(std::uint32_t, std::function<void(const Picture&)> callback) override
    {
        callback({});
    }
    std::int64_t GetAvailableDiskMemoryBytes() override { return FreeSpace; }
    std::optional<std::string> GetGroup(const std::string&) const override { return "a&b"; }

    void BeginSession()
    {
        ++Session;
        SessionBegun.Raise();
    }

    void FinishLevels(int count)
    {
        Levels += count;
        LevelCompleted.Raise();
    }

    engine::Event<LiveOpsTestGame> TutorialCompleted, LevelCompleted, SessionBegun;
    engine::Event<LiveOpsTestGame, bool> PopupChanged;
    bool HasTutorial = true;
    int Levels = 0;
    int Session = 1;
    engine::DateTime Installed = engine::VirtualClock::DefaultStart;
    std::int64_t FreeSpace = 1 << 30;
    std::vector<std::string> Requested;
    std::vector<std::uint32_t> Medals;
};

/// For tests: runs of a program that plays the live ops of the stand-in.
struct LiveOpsRun : net::NetworkRun
{
    explicit LiveOpsRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : NetworkRun(nullptr, std::move(files))
    {
        net::ServiceLinks::SetAddress(All.Server.Url());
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

} // namespace services
