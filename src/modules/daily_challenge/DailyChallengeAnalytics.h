#pragma once

#include "modules/daily_challenge/DailyChallengePlacements.h"
#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "modules/daily_challenge/DailyChallengeVellPopupData.h"

namespace modules::daily_challenge
{

/// What the daily challenge tells of itself. Enumerations are sent by their names, months as "2024_03".
struct DailyChallengeAnalytics
{
    static constexpr const char* ModuleVersion = "2.7.4";

    /// Whether a month can be played.
    enum class LoadingState
    {
        loading,
        ready,
        local, ///< nothing has to come
    };
    enum class CalendarMoving
    {
        swipe,
        arrow_tap,
        show_calendar,
    };
    enum class LoseScreenAction
    {
        restart,
        calendar,
        back,
    };
    enum class ErrorType
    {
        dc_content,
        cup,
        os,
    };
    enum class ToastScreen
    {
        cup,
        calendar,
    };
    enum class ToastType
    {
        error,
        offline,
    };
    /// Sent by their numbers.
    enum class ErrorCode
    {
        CantParseServerTime = 1,
        WriteToFile = 2,
        ApplyUpdates = 3,
        DeleteFile = 4,
        ContentIsNotValid = 5,
        CantParseContent = 6,
        CantParseCdn = 7,
        EmptyCdnList = 8,
        NoExpectedData = 9,
    };

    static void DailyChallengeCalendarShow(ShowCalendarPlacement placement, LoadingState state);
    static void DailyChallengeCalendarInfoShow();
    static void DailyChallengeMonthShow(engine::DateTime month, CalendarMoving by);
    struct Play
    {
        engine::DateTime Day;
        float Progress = 0;
        float WonShare = 0;       ///< of the month's days
        float AvailableShare = 1; ///< of them, too: what can be played by now
        PlayClickSource Source = PlayClickSource::banner;
        std::string UserLevel;
        std::string LevelId;
    };
    static void DailyChallengeCalendarPlay(const Play& play);
    static void DailyChallengeCupGot(int count, engine::DateTime month, const std::string& userLevel);
    static void DailyChallengeBanner(LoadingState state);
    static void DailyChallengeNoContent(PopupReason reason);

    // Of the level that was played last. What the window shows below the result is named by its templates.
    static void DailyChallengeWinScreen(
        const std::vector<std::string>& widgets, const std::string& levelId, engine::DateTime day);
    static void DailyChallengeLoseScreen(const std::vector<std::string>& widgets, int completedPercent,
        const std::string& levelId, engine::DateTime day);
    static void DailyChallengeLoseScreenClose(
        const std::vector<std::string>& widgets, LoseScreenAction action);

    static void DailyChallengeToastShow(ToastScreen screen, ToastType type);
    static void DailyChallengeError(ErrorCode code, const std::string& context, ErrorType type);
    /// The months are keys; the error is empty after a success.
    static void DailyChallengeDownloadCatalogFinished(
        const std::string& from, const std::string& to, const std::string& error);
    static void DailyChallengeDownloadPackStart(const std::string& month);
    static void DailyChallengeDownloadPackFinish(const std::string& month, const std::string& error);
};

} // namespace modules::daily_challenge
