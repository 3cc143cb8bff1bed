#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "modules/daily_challenge/calendar/DailyChallengeCupImage.h"
#include "modules/daily_challenge/calendar/DailyChallengeToast.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace modules::daily_challenge
{

struct DailyChallengeCupWindowSettings
{
    engine::DateTime Month;
    engine::Rect Cup; ///< in the world, where it stands in the calendar
    /// The cup has left the calendar.
    ui::Action OnHideCup;
    ui::Action OnCloseWindow;
};

/// Presents the cup of a month: it flies out of the calendar onto its shelf.
class DailyChallengeCupWindow final : public ui::AbstractWindowViewController,
                                      public ui::IOpen<DailyChallengeCupWindowSettings>,
                                      public ui::IShowAnimation
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Cup", &DailyChallengeCupWindow::m_cup);
        type("Background", &DailyChallengeCupWindow::m_background);
        type("Elements", &DailyChallengeCupWindow::m_elements);
        type("Confetti", &DailyChallengeCupWindow::m_confetti);
        type("Title", &DailyChallengeCupWindow::m_title);
        type("Description", &DailyChallengeCupWindow::m_description);
        type("CollectButton", &DailyChallengeCupWindow::m_collectButton);
        type("Toast", &DailyChallengeCupWindow::m_toastView);
        type("LockedColour", &DailyChallengeCupWindow::m_lockedColour);
        type("UnlockedColour", &DailyChallengeCupWindow::m_unlockedColour);
    }

    std::string ScreenId() const override { return "dc_get_award"; }
    void Open(const DailyChallengeCupWindowSettings& settings) override { m_settings = settings; }

    /// Its end is the moment from which the player can close the window.
    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    void StopShow() override { m_motion.Complete(); }

protected:
    void OnInit() override;
    void HideLogic(const ui::Action& onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;

private:
    void ShowTexts();

    engine::ObjectRef<DailyChallengeCupImage> m_cup;
    std::vector<engine::ObjectRef<engine::CanvasGroup>> m_background;
    std::vector<engine::ObjectRef<engine::CanvasGroup>> m_elements; ///< all that comes when the cup is there
    engine::ObjectRef<engine::CanvasGroup> m_confetti;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Button> m_collectButton;
    engine::ObjectRef<ui::ToastController> m_toastView;
    engine::Colour m_lockedColour, m_unlockedColour;

    DailyChallengeCupWindowSettings m_settings;
    std::optional<DailyChallengeToast> m_toast;
    engine::Tween m_motion;
    engine::Subscription m_toastRequest;
    engine::Subscription m_collected;
};

} // namespace modules::daily_challenge
