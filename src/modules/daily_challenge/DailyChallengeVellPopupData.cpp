#include "modules/daily_challenge/DailyChallengeVellPopupData.h"

namespace modules::daily_challenge
{

ui::VellPopupData PopupDataFor(PopupReason reason)
{
    constexpr const char* Ok = "dc_tutorial_ok";
    switch (reason)
    {
    case PopupReason::no_internet:
        return {"dc_no_internet_popup_title", "dc_no_internet_popup_text", "dc_no_internet", {Ok, {}}, {}};
    case PopupReason::incorrect_date:
        return {"um_date_and_time_popup_title", "um_date_and_time_popup_text", "dc_wrong_time", {Ok, {}}, {}};
    case PopupReason::storage_full:
        return {
            "um_storage_full_popup_title", "dc_storage_full_popup_text", "dc_download_error", {Ok, {}}, {}};
    default:
        return {"dc_smth_wrong_popup_title", "dc_smth_wrong_popup_text", "dc_download_error", {Ok, {}},
            ui::VellPopupButtonData{"um_smth_wrong_popup_button", {}}};
    }
}

} // namespace modules::daily_challenge
