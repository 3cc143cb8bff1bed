#pragma once

#include "localization/LocalizationFile.h"

namespace modules::liveops
{

/// Keys of the texts that each event brings along.
enum class LiveOpsLKeys
{
    liveops_completed_button_ok = 0,
    liveops_completed_title = 1,
    liveops_completed_text = 2,
    liveops_end_nexttime_title = 3,
    liveops_end_nexttime_text1 = 4,
    liveops_end_nexttime_text2 = 5,
    liveops_end_nexttime_button = 6,
    liveops_notiffication_start_body = 7,
    liveops_notiffication_day_2_body = 8,
    liveops_notiffication_5daysleft_title = 9,
    liveops_notiffication_5daysleft_body = 10,
    liveops_notiffication_3daysleft_title = 11,
    liveops_notiffication_3daysleft_body = 12,
    liveops_notiffication_1dayleft_title = 13,
    liveops_notiffication_1dayleft_body = 14,
    liveops_active_timer_d = 15,
    liveops_active_timer_h = 16,
    liveops_active_timer_m = 17,
    liveops_active_timer_s = 18,
    liveops_postcard_progress = 19,
    liveops_notiffication_start_title = 20,
    liveops_notiffication_day_2_title = 21,
    liveops_counter_mask = 22,
    liveops_counter_k = 23,
    liveops_counter_m = 24,
    liveops_map_stage_mask = 25,
    liveops_title = 26,
};

/// The texts of the current event; without one, and without a text of its own, the game's.
class LiveOpsLocalization
{
public:
    /// Its banner's are enough until all of them are there.
    static void AddBannerLocalization(const localization::LocalizationFiles& files);
    static void AddEventLocalization(const localization::LocalizationFiles& files);
    static void RemoveLocalization();

    static std::string GetTranslation(std::string_view key);
    static std::string GetTranslation(LiveOpsLKeys key);
    static std::string GetEventTitle() { return GetTranslation(LiveOpsLKeys::liveops_title); }

    /// Empty when it is over.
    static std::string FormatTimer(double seconds);
    /// Beside a gate: which stage comes next, of how many.
    static std::string FormatMapStageLocker(int next, int from);
    static std::string FormatCounter(int value, bool withPlus);
};

} // namespace modules::liveops
