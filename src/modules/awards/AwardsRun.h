#pragma once

#include "localization/GameTexts.h"
#include "modules/awards/AwardsManager.h"
#include "modules/events_core/EventsTestGame.h"
#include "native_bridge/VellAppController.h"
#include "net/ServiceLinks.h"
#include "persistence/providers/FileDataProviders.h"
#include "platform/phone/PhoneRun.h"
#include "services/Services.h"

namespace modules::awards
{

using namespace services;

/// For tests: runs of a program that keeps its awards with the stand-in.
struct AwardsRun : platform::PhoneRun,
                   modules::awards::IAwardsAdapterSounds,
                   modules::awards::IAwardsAdapterChallenges
{
    using Claim = modules::awards::ClaimAwardModel;
    using Type = modules::awards::AwardType;

    AwardsRun()
    {
        net::ServiceLinks::SetAddress(All.Server.Url());
        All.Server.SetFaults([this](const Request& request) { return Meet(request); });
        App.Initialize();
        Host.Run(0.1); // the first session has begun
    }
    ~AwardsRun() override { End(); }

    /// The program begins, once more if it has run before, on one of the player's devices.
    void Begin(const std::string& device = "/data")
    {
        End();
        platform::Application::Current().SetDataFolder(device);
        Values = std::make_unique<persistence::BinaryFileDataProvider>(device + "/values");
        Network = std::make_unique<net::VNetwork>(App, Config);
        Awards = std::make_unique<modules::awards::AwardsManager>(
            *Network, App, Game, *Texts, *Values, *this, *this);
    }
    void End()
    {
        Awards.reset();
        Network.reset();
    }

    void ClaimMedal(std::uint32_t id, modules::awards::AdditionalParams params = {})
    {
        Awards->ClaimAward({.AwardId = id, .Type = Type::Event, .AdditionalParams = std::move(params)});
    }
    /// Of the last weeks, as tournaments give them.
    std::uint32_t Medal(std::uint32_t number) const
    {
        return AwardId(AwardGiver::Tournaments, WeekOf(Host.Time.UtcNow()) - number / 4, number % 4);
    }
    std::uint32_t Cup(std::uint32_t monthsAgo) const
    {
        return AwardId(AwardGiver::DailyChallenge, MonthOf(Host.Time.UtcNow()) - monthsAgo);
    }
    /// What the server has of this player.
    auto Stored() { return All.Profile.AwardsOf(App.Vuid()); }

    void SetFault(const std::string& path, Fault fault)
    {
        std::lock_guard lock(m_mutex);
        m_faults[path] = fault;
    }
    /// Since the last time, sorted.
    std::string TakeRequests()
    {
        std::lock_guard lock(m_mutex);
        std::ranges::sort(m_requests);
        return fmt::format("{}", fmt::join(std::exchange(m_requests, {}), ", "));
    }

    void SoundRequest(modules::awards::AwardsSoundPlacements) override {}
    void OpenCalendar(int, int) override {}

    native_bridge::TestConfig Config;
    native_bridge::VellAppController App;
    events_core::EventsTestGame Game;
    std::unique_ptr<persistence::IDataProvider> Values;
    std::unique_ptr<localization::LocalizationController> Texts = localization::MakeGameTexts({});
    std::unique_ptr<net::VNetwork> Network;
    std::unique_ptr<modules::awards::AwardsManager> Awards;

private:
    Fault Meet(const Request& request)
    {
        std::lock_guard lock(m_mutex);
        m_requests.push_back(fmt::format("{} {}", request.Method, request.Path));
        for (const auto& [path, fault] : m_faults)
            if (request.Path.starts_with(path)) return fault;
        return {};
    }

    std::mutex m_mutex;
    std::map<std::string, Fault> m_faults;
    std::vector<std::string> m_requests;

public:
    Services All; // last member: its threads use all others
};

} // namespace modules::awards
