#pragma once

#include "modules/events_core/TestEventType.h"
#include "native_bridge/TestConfig.h"

namespace modules::events_core
{

using namespace modules::events_core;

/// For tests: what the events core asks of a game.
struct EventsTestGame final : IEventsAdapterUi,
                              IEventsAdapterLevels,
                              IEventsAdapterTutorial,
                              common::IPlayerAwards,
                              native_bridge::IVellAppInfo,
                              native_bridge::IFreeSpace,
                              native_bridge::IVellAbController,
                              core::VInitializeBase
{
    ui::IWindowsManager* GetWindowsManager() override { return Windows; }
    void OpenStartScreen() override { StartScreenOpened.Raise(); }
    void ReturnToWinScreen() override {}
    std::uint32_t CompletedLevelsCount() const override { return Levels; }
    engine::EventSource<std::uint32_t>& CompletedLevelsCountChanged() override { return m_levelsChanged; }
    std::uint32_t GetSegment() const override { return 2; }
    void RequestLevelStart(const EventPlayRequest& request) override { Requested = request; }
    bool IsTutorialCompleted() const override { return HasTutorial; }
    engine::EventSource<>& TutorialCompleted() override { return m_tutorialCompleted; }
    void CacheAward(std::uint32_t) override {}
    void ClaimAward(std::uint32_t award) override { Claimed.insert(award); }
    void GetAwardSprite(std::uint32_t, std::function<void(const Picture&)> callback) override
    {
        callback(nullptr);
    }
    int SessionNumber() const override { return Session; }
    std::string Vaid() const override { return "installation"; }
    engine::DateTime InstallDate() const override { return Installed; }
    engine::EventSource<native_bridge::VellSessionState>& SessionStateChanged() override { return m_session; }
    std::int64_t GetAvailableDiskMemoryBytes() override { return FreeSpace; }
    std::optional<std::string> GetGroup(const std::string&) const override { return {}; }
    std::vector<std::string> ActualGroups() const override { return {"first:a", "second:b"}; }
    engine::EventSource<const std::vector<std::string>&>& ActualGroupsUpdated() override { return m_groups; }
    void OnInitialize() override {}

    void FinishLevel() { m_levelsChanged.Raise(++Levels); }
    void FinishTutorial()
    {
        HasTutorial = true;
        m_tutorialCompleted.Raise();
    }
    void BeginSession()
    {
        ++Session;
        m_session.Raise(native_bridge::VellSessionState::started);
    }

    engine::Event<EventsTestGame> StartScreenOpened;
    ui::IWindowsManager* Windows = nullptr;
    std::uint32_t Levels = 0;
    bool HasTutorial = false;
    int Session = 1;
    engine::DateTime Installed = engine::VirtualClock::DefaultStart;
    std::int64_t FreeSpace = 1 << 30;
    std::set<std::uint32_t> Claimed; ///< awards
    EventPlayRequest Requested;      ///< the last level
    bool ClearsCachedConfig = false;
    std::optional<int> SortingOrder;

    /// With this one kind of events.
    EventsControllerInitializationManagers Managers(
        EventTypeControllerBase& type, native_bridge::IConfigController& config, net::VNetwork& network)
    {
        return {{&type}, *this, *this, *this, *this, *this, config, *this, *this, network, nullptr, {},
            ClearsCachedConfig, SortingOrder};
    }

private:
    engine::Event<EventsTestGame, std::uint32_t> m_levelsChanged;
    engine::Event<EventsTestGame> m_tutorialCompleted;
    engine::Event<EventsTestGame, native_bridge::VellSessionState> m_session;
    engine::Event<EventsTestGame, const std::vector<std::string>&> m_groups;
};

} // namespace modules::events_core
