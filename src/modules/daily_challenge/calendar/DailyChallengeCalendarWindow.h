#pragma once

#include "modules/daily_challenge/calendar/DailyChallengeCalendarPlayButton.h"
#include "modules/daily_challenge/calendar/DailyChallengeCelebration.h"
#include "modules/daily_challenge/calendar/DailyChallengeToast.h"
#include "ui/kit/TabBarController.h"
#include "ui/windows/AbstractWindowViewController.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::daily_challenge
{

struct DailyChallengeCalendarWindowSettings
{
    /// Each time the player can use it.
    ui::Action OnSubscribe;
    /// The calendar has gone already.
    std::function<void(ui::TabBarButtonType)> OnTabBarClick;
    ui::Action OnBackEscape;
    /// In the world, from where the star of the day flies that was won just now.
    std::optional<engine::Rect> Star = {};
};

/// All months since the player's first one, and their days to play.
class DailyChallengeCalendarWindow final : public ui::AbstractWindowViewController,
                                           public ui::IOpen<DailyChallengeCalendarWindowSettings>,
                                           public ui::IShowAnimation,
                                           public ui::IHideAnimation
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Months", &DailyChallengeCalendarWindow::m_months);
        type("PlayButton", &DailyChallengeCalendarWindow::m_playButton);
        type("TabBar", &DailyChallengeCalendarWindow::m_tabBar);
        type("Fade", &DailyChallengeCalendarWindow::m_fade);
        type("Toast", &DailyChallengeCalendarWindow::m_toastView);
    }

    std::string ScreenId() const override { return "dc_calendar"; }
    void Open(const DailyChallengeCalendarWindowSettings& settings) override { m_settings = settings; }
    engine::Object& GetPlayButtonRect() const { return m_playButton->Owner(); }

    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    void StopShow() override;
    void PlayHide(ui::Action hideLogic, ui::Action onComplete) override;
    void StopHide() override;

protected:
    void OnInit() override;
    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;

private:
    void ShowMonths();
    void TellMonth(DailyChallengeAnalytics::CalendarMoving by) const;
    void OnCalendarDataChanged();
    void HoldBackKey();
    void OnTabBarClick(ui::TabBarButtonType tab);
    void OnMonthTurned(DailyChallengeAnalytics::CalendarMoving by);
    DailyChallengeCelebration& Celebration() const { return *Owner().Find<DailyChallengeCelebration>(); }
    void FadeTo(float alpha, ui::Action onComplete);

    engine::ObjectRef<DailyChallengeScrollController> m_months;
    engine::ObjectRef<DailyChallengeCalendarPlayButton> m_playButton;
    engine::ObjectRef<ui::TabBarController> m_tabBar;
    engine::ObjectRef<engine::Image> m_fade; ///< over all but the tabs

    engine::ObjectRef<ui::ToastController> m_toastView;

    DailyChallengeController* m_controller = nullptr;
    std::optional<DailyChallengeToast> m_toast;
    DailyChallengeCalendarWindowSettings m_settings;
    std::optional<engine::DateTime> m_wonDay; ///< its star is still to fly
    engine::Tween m_fading;
    engine::Subscriptions m_shownSubscriptions;
};

/// The calendar and what it opens, for a windows manager.
std::shared_ptr<ui::UiSceneSettingsBase> DailyChallengeCalendarSceneSettings();

} // namespace modules::daily_challenge
