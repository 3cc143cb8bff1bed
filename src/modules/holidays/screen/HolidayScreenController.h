#pragma once

#include "engine/Subscriptions.h"
#include "modules/holidays/Constants.h"
#include "modules/holidays/screen/HolidayScreenAnimation.h"
#include "ui/windows/AbstractWindowController.h"

namespace modules::holidays
{

/// The screen of an event: what was won since the last visit appears, then the player goes on.
class HolidayScreenController final : public ui::AbstractWindowController<HolidayScreenView>,
                                      public ui::IOpen<HolidayScreenUiSettings>
{
public:
    std::string ScreenId() const override { return Constants::EventScreenName; }
    void Open(const HolidayScreenUiSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;
    void OnUnload() override;

private:
    Holiday& Event() const { return *m_settings.Event; }
    engine::Routine Begin();
    void UpdateData();
    void Report(events_core::ScreenActionType action) const;

    void OnBackButton();
    void OnInfoButton();
    void OnPlayButton();
    void OnMainButton();
    void OnStateChanged(HolidayState state);

    HolidayScreenUiSettings m_settings;
    bool m_isCompletedState = false; ///< there is nothing left to play
    bool m_arePicturesThere = false;
    bool m_needUpdateDataBeforeAnimation = false;
    std::unique_ptr<HolidayScreenAnimation> m_animation;
    engine::RoutineHandle m_beginning;
    engine::Subscriptions m_buttons;
    engine::Subscription m_stateChanged;
};

} // namespace modules::holidays
