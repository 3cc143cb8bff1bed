#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/common/CountdownText.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/holidays/Holiday.h"

namespace modules::holidays
{

/// A holiday in the menu. A tap opens its screen, after a download where that is still to come.
class HolidayBanner final : public events_core::EventBannerBase
{
public:
    static void Describe(auto& type)
    {
        EventBannerBase::Describe(type);
        type("BannerType", &HolidayBanner::m_bannerType);
        type("Timer", &HolidayBanner::m_timer);
        type("PlayButton", &HolidayBanner::m_playButton);
        type("Done", &HolidayBanner::m_done);
    }

    void Show(ui::Action onDone) override;
    /// At once, when the event was over long ago.
    void Hide(ui::Action onDone) override;

protected:
    void OnConfigured() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    void ShowState();
    void OnClick();

    std::string m_bannerType = "standard"; ///< for the statistics
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::CanvasGroup> m_playButton;
    engine::ObjectRef<engine::Object> m_done;
    std::shared_ptr<Holiday> m_event;
    engine::Subscription m_stateChanged;
    engine::Subscriptions m_clicks;
};

} // namespace modules::holidays
