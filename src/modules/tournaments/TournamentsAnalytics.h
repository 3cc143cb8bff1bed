#pragma once

#include "modules/tournaments/TournamentTypes.h"

#include <string>

namespace modules::tournaments
{

/// What the module tells of itself. The first argument is always the tournament's name.
struct TournamentsAnalytics
{
    /// Screens, sent by their names.
    enum class PopupType
    {
        tr_event_reward,
        tr_event_next_time,
        tr_event_calibration,
        tr_screen_sum_tab,
        tr_screen_best_tab,
        tr_screen,
        tr_calibration,
        tr_onboarding,
        tr_banner,
        tr_game,
        tr_lb_anim,
        tr_no_connection,
    };
    /// Sent by their names.
    enum class CloseAction
    {
        play,
        claim,
        collect,
        continue_, ///< sent as "continue"
        ok,
        back,
        close,
        info,
        done,
        retry,
    };

    static void TournamentCalibrationFinish(const std::string& name, int games, int scoreGroup, int timezone);
    /// The number counts only for `tr_calibration`: the matches left.
    static void TournamentScreen(
        const std::string& name, PopupType screen, const std::string& placement, int number = -1);
    static void TournamentScreenAction(const std::string& name, PopupType screen, CloseAction action);
    // Of a pop-up with pages, counted from 1.
    static void TournamentScreenWithStep(
        const std::string& name, PopupType screen, const std::string& placement, int step);
    static void TournamentScreenActionWithStep(
        const std::string& name, PopupType screen, CloseAction action, int step);

    /// How a tournament has ended; empty where there is nothing to tell.
    struct Finish
    {
        std::string AwardSum, PlaceSum, AwardBest, PlaceBest;
    };
    static void TournamentFinish(const std::string& name, const Finish& finish);
    static void DownLoadError(const std::string& name);
    static void ContentError(const std::string& name);
    static void NewTournament(const std::string& name, bool hasBegun);
    static void ShowBannerFirst(const std::string& name);
    static void ClickBanner(const std::string& name);
    static void Deeplink(const std::string& target, bool isOpened);
};

} // namespace modules::tournaments
