#pragma once

#include <string>
#include <vector>

namespace modules::rateus
{

// All these are sent by their names.

enum class RateType
{
    custom,
    standart,
    filtred,
    feedback,
};

enum class RatePlacement
{
    core,
    dc,
    liveops,
    todaysgoals,
    custom_2,
    custom_3,
    filter, ///< of the feedback window
};

enum class RateFailedReason
{
    level_failed,
    previous_level_failed,
    days_after_rate,
    crash,
    anr,
    no_internet,
    other,
};

enum class RateAction
{
    yes,
    no,
    close,
    stars1,
    stars5,
    send,
    cancel,
};

enum class RateReason
{
    planned,
    extended,
};

/// What is sent of the question how we are doing.
class RateUsAnalytics
{
public:
    static constexpr const char* ModuleName = "com.vellmont.rateus";
    static constexpr const char* ModuleVersion = "1.11.5";

    void SendDisplay(int successCounter, RateType type, RatePlacement placement, RateReason reason);
    void SendFailed(
        int successCounter, RateType type, RatePlacement placement, std::vector<RateFailedReason> reasons);
    void SendAction(int successCounter, RateType type, RatePlacement placement, RateAction action);
    void SendFeedbackDisplay(int successCounter);

    // The module's texts or fonts have not come, or were of no use.
    static void SendLocalizationFailed(const std::string& source, bool hasCome);
    static void SendFontFailed(const std::string& source, bool hasCome);

private:
    static void SendResourceFailed(const std::string& source, bool hasCome, const std::string& message);

    RateReason m_reason = RateReason::planned; ///< of the last display
};

} // namespace modules::rateus
