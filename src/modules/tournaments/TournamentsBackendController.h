#pragma once

#include "engine/Routine.h"
#include "engine/Subscriptions.h"
#include "modules/tournaments/TournamentsMigration.h"
#include "modules/tournaments/TournamentsRequestManager.h"

namespace modules::tournaments
{

/// Keeps in step with the service: who plays, when it is asked, and what it has answered.
class TournamentsBackendController
{
public:
    TournamentsBackendController(const TournamentsServices& services, TimeStampController& time);
    ~TournamentsBackendController();

    engine::Event<TournamentsBackendController, const BackendSingleResponse&> OnResponseUpdated;
    engine::Event<TournamentsBackendController> OnTournamentSingleUpdatedFailed;
    /// The next tournament is over before the player has seen how this one has ended.
    engine::Event<TournamentsBackendController, const TournamentResponse&> OnResultMissed;
    engine::Event<TournamentsBackendController> OnUserLogIn;
    /// With the tournament that the player was in; empty without one.
    engine::Event<TournamentsBackendController, const std::string&> OnUserLogOut;

    /// Follows the player from now on.
    void Initialize();
    /// The whole picture, as far as it is known.
    const std::optional<BackendSingleResponse>& Response() const { return m_data.SingleResponse; }

    void TrySendRequestToServer(RequestReason reason);
    /// Calls back once with whether it succeeded; never while nobody plays.
    void RequestTournamentInfo(RequestReason reason, std::function<void(bool)> callback);
    /// The player has seen how the last tournament has ended.
    void ClearTournamentFinishData();
    /// What it brings is in use, or can't be for now: the next request is planned.
    void ScheduleNextRequest();

private:
    void OnAuth();
    void LogIn(const AuthUserInfo& user);
    void BeginSession();
    void MakeManager(const AuthUserInfo& user);
    void LogOut();
    void SendGamesOfOthers(const std::string& token);
    void HandleResponse(const BackendSingleResponse& response);
    void OnLevelCompleted(int points);
    void OnForeground();

    const TournamentsServices& m_services;
    TimeStampController& m_time;
    TournamentsApiMigration m_migration; // before the games that it brings along
    TournamentsManagerData m_data;
    SavedGamesProvider m_games;
    TournamentsEndpoint m_endpoint;
    std::unique_ptr<TournamentsRequestManager> m_manager;
    engine::Subscriptions m_managerEvents;
    engine::RoutineHandle m_scheduled;
    struct Waiting;
    std::shared_ptr<Waiting> m_waiting;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::tournaments
