#pragma once

#include "modules/tournaments/TournamentEvent.h"
#include "modules/tournaments/TournamentsBackendController.h"
#include "modules/tournaments/TournamentsResources.h"

namespace modules::tournaments
{

/// Keeps the current tournament in step with the service and the clock, and brings it to its end.
class TournamentsEventController
{
public:
    using Tournament = std::shared_ptr<TournamentEvent>;

    TournamentsEventController(const TournamentsServices& services, TimeStampController& time,
        TournamentsBackendController& backend);
    ~TournamentsEventController();

    /// The current tournament has come, changed or gone.
    engine::Event<TournamentsEventController> TournamentUpdated;
    engine::Event<TournamentsEventController> UserChanged;
    /// The player has got a place, and is to hear of it.
    engine::Event<TournamentsEventController> CalibrationPassed;
    /// It is over, and there is something to show.
    engine::Event<TournamentsEventController> TournamentEnded;
    engine::Event<TournamentsEventController, const std::string&> OnBecameTournamentParticipant;
    /// With the player's place in the first leaderboard, from 0.
    engine::Event<TournamentsEventController, const std::string&, int> OnTournamentFinished;
    engine::Event<TournamentsEventController, const AchievementInfo&> ApplyReward;

    /// Null when there is none. Who holds it keeps it, also when it is no longer the current one.
    const Tournament& Current() const { return m_current; }
    bool HasActiveAndVisibleTournament() const { return m_current && m_current->IsActiveAndVisible(); }
    const TournamentsResources& Resources() const { return m_resources; }

    /// While somebody else decides what becomes of answers.
    void SetListening(bool isListening);
    void OnResponseUpdated(const BackendSingleResponse& response);

    /// The player sees how it has ended, and what was won.
    void OnEventEndedPopUpShown();
    /// That is over, or there was nothing to see.
    void FinishEvent();

    /// Asked before a package goes: whether any of its screens is still there.
    std::function<bool()> IsPackageInUse;

private:
    void LogIn();
    void LogOut(const std::string& tournament);
    void Load(const BackendSingleResponse& response);
    void OnPackageMissing(const BackendSingleResponse& response);
    /// What was stored may be old.
    void AskOrWait(const BackendSingleResponse& response);
    void UpdateCurrent(const BackendSingleResponse& response);
    void Update(const TournamentResponse& response, bool isFromServer);
    void Finish(const TournamentResponse& result);
    void TellParticipation();
    void ScheduleStateChange();
    void ClaimAwards(const std::vector<AchievementInfo>& achievements);
    void CacheTrophies(const TournamentResponse& response);
    void ClearCurrent();
    engine::Routine PrepareNextTournament();

    const TournamentsServices& m_services;
    TimeStampController& m_time;
    TournamentsBackendController& m_backend;
    persistence::ProgressCollection m_progress;
    TournamentsResources m_resources;
    Tournament m_current;
    engine::RoutineHandle m_stateChange;
    engine::RoutineHandle m_unloading;
    engine::Subscriptions m_backendEvents;
    engine::Subscription m_responses;
    engine::Subscriptions m_userEvents;
};

} // namespace modules::tournaments
