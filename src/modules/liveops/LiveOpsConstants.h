#pragma once

#include "modules/common/FinishNews.h"

namespace modules::liveops
{

struct LiveOpsConstants
{
    static constexpr const char* Version = "3.0.10";
    static constexpr const char* FirstModuleVersion = "1.0.0";
    static constexpr const char* AbTest = "ab_liveops_event";
    /// Begins the keys of what is stored of each event.
    static constexpr const char* ProgressPrefix = "live_ops_progress_";
    /// Below the folder for what can be fetched again.
    static constexpr const char* SaveDirectory = "com.vellmont.liveops";

    /// In seconds after an event's end: until then the player hears how it went.
    static constexpr double ShowFinishUiTime = common::FinishNewsSeconds;
    /// In seconds after the installation: then one knows the game, and gets events in full length only.
    static constexpr double OldUserTime = 14 * 86'400;
    /// When an event that counts days begins.
    static constexpr int EventStartHour = 7;

    /// What a player does for the first time in an event; reported once each.
    struct OnBoardingStep
    {
        static constexpr const char* Banner = "1";
        static constexpr const char* GeScreen = "2";
        static constexpr const char* Tutorial = "3";
        static constexpr const char* TutorialPrefix = "3."; ///< then the page
        static constexpr const char* GameStart = "4";
        static constexpr const char* GameFinish = "5";
        static constexpr const char* GeScreenAgain = "6";
        static constexpr int TotalSteps = 6;
    };
};

} // namespace modules::liveops
