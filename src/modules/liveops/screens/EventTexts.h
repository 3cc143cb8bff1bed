#pragma once

#include "modules/common/PagesPopup.h"
#include "modules/liveops/LiveOpsLocalization.h"

namespace modules::liveops
{

/// Keys of what the pop-ups of events say around their pages. An event may have words of its own for them.
struct EventTexts
{
    static constexpr const char* TutorialTitle = "liveops_title";
    static constexpr const char* TutorialDone = "common_ok";
    static constexpr const char* RewardTitle = "lo_reward_title";
    static constexpr const char* RewardDone = "common_ok";
    static constexpr const char* Next = "onboarding_button_next";
    static constexpr const char* TimeIsUp = "common_time_is_up";
};

inline common::LocalizedText EventText(std::string key)
{
    return [key = std::move(key)] { return LiveOpsLocalization::GetTranslation(key); };
}

} // namespace modules::liveops
