#pragma once

namespace modules::daily_challenge
{

/// Where a new player's calendar begins.
struct DailyChallengeSettings
{
    int MonthBeforeInstallDate = 3;
    /// From the fixed month below, whenever the player came.
    bool UseStaticData = false;
    int InstallDateYear = 2021;
    int InstallDateMonth = 1;
};

} // namespace modules::daily_challenge
