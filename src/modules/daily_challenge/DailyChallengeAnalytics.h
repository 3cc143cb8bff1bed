#pragma once

#include <string>

namespace modules::daily_challenge
{

/// What the daily challenge tells of itself.
struct DailyChallengeAnalytics
{
    static constexpr const char* ModuleVersion = "2.7.4";

    /// Sent by their names.
    enum class ErrorType
    {
        dc_content,
        cup,
        os,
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

    static void DailyChallengeError(ErrorCode code, const std::string& context, ErrorType type);
    /// The months are keys; the error is empty after a success.
    static void DailyChallengeDownloadCatalogFinished(
        const std::string& from, const std::string& to, const std::string& error);
    static void DailyChallengeDownloadPackStart(const std::string& month);
    static void DailyChallengeDownloadPackFinish(const std::string& month, const std::string& error);
};

} // namespace modules::daily_challenge
