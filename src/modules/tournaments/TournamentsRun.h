#pragma once

#include "core/RoutineRunner.h"
#include "modules/events_core/EventsTestGame.h"
#include "modules/tournaments/TournamentsController.h"
#include "net/kavs/KavsRun.h"
#include "net/requests/HttpRequestProvider.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Surroundings.h"

namespace modules::tournaments
{

using namespace services;

/// For tests: runs of a program that plays the stand-in's tournaments of 30 minutes. The first one has just
/// begun.
struct TournamentsRun : net::KavsRun, modules::tournaments::ITournamentsAppStateSender, common::IPlayerAwards
{
    TournamentsRun() { All.Tournaments.Tell({"length", "30"}, {}); }
    ~TournamentsRun() override { End(); }

    /// The program begins, once more if it has run before.
    void Begin()
    {
        End();
        Requests = std::make_unique<net::HttpRequestProvider>(core::RoutineRunner::Instance());
        Tournaments = std::make_unique<modules::tournaments::TournamentsController>(
            modules::tournaments::TournamentsServices{*this, *this, Values, *Requests, *Provider, App, Groups,
                Config, All.Server.Url() + "/tournaments"});
        m_events.Listen(Tournaments->Events.CalibrationPassed,
            [this]
            {
                Note("calibrated");
                Current()->SetNeedsCalibrationPopup(false);
            });
        m_events.Listen(Tournaments->Events.TournamentEnded, [this] { Note("ended"); });
        Tournaments->Initialize();
        Host.Run(1);
    }
    void End()
    {
        m_events.clear();
        Tournaments.reset();
        Requests.reset();
    }
    /// A match is over.
    void Play(int points)
    {
        m_levelCompleted.Raise(points);
        Host.Run(1);
    }
    void Wait(double minutes) { Host.Run(minutes * 60); }
    /// The player sets the clock of the device.
    void SetClockAhead(double seconds)
    {
        platform::Surroundings::Current().ClockIsAhead += std::int64_t(seconds * 1e7);
        Host.Time.SetUtcNow(Host.Time.UtcNow().AddSeconds(seconds));
    }
    const std::shared_ptr<modules::tournaments::TournamentEvent>& Current() const
    {
        return Tournaments->Events.Current();
    }
    std::string TakeNotes() { return fmt::format("{}", fmt::join(std::exchange(m_notes, {}), ", ")); }

    modules::tournaments::AuthUserInfo GetAuthUserInfo() const override { return {"", Token}; }
    engine::EventSource<>& OnAuthenticated() override { return m_authenticated; }
    engine::EventSource<int>& OnLevelCompleted() override { return m_levelCompleted; }
    void PlayLevelRequested() override {}
    void ClaimAward(std::uint32_t award) override { Note(fmt::format("won {}", award % 4)); }
    void CacheAward(std::uint32_t) override {}
    void GetAwardSprite(std::uint32_t, std::function<void(const Picture&)> callback) override
    {
        callback(nullptr);
    }
    void Authenticate(std::string token)
    {
        Token = std::move(token);
        m_authenticated.Raise();
        Host.Run(1);
    }

    std::string Token = "player";
    events_core::EventsTestGame Groups;
    persistence::PreferencesDataProvider Values;
    std::unique_ptr<net::HttpRequestProvider> Requests;
    std::unique_ptr<modules::tournaments::TournamentsController> Tournaments;

private:
    void Note(std::string text) { m_notes.push_back(std::move(text)); }

    std::vector<std::string> m_notes;
    engine::Event<TournamentsRun> m_authenticated;
    engine::Event<TournamentsRun, int> m_levelCompleted;
    engine::Subscriptions m_events;
};

} // namespace modules::tournaments
