#pragma once

#include "modules/liveops/LiveOpsController.h"
#include "native_bridge/VellAbController.h"

namespace modules::liveops
{

using namespace modules::liveops;

/// For tests: what live ops ask of a game.
struct LiveOpsTestGame final : ILiveOpsAppStateSender,
                               ILiveOpsUiAdapter,
                               common::IPlayerAwards,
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
    ui::IWindowsManager* GetWindowsManager() override { return nullptr; }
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

} // namespace modules::liveops
