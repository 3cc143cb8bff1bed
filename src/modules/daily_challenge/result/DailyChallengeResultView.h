#pragma once

#include "engine/Sequence.h"
#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "modules/daily_challenge/banner/DailyChallengePlayButton.h"
#include "modules/daily_challenge/result/DailyChallengeResultScroll.h"
#include "ui/kit/AbstractWidgetController.h"
#include "ui/windows/AbstractWindowView.h"

namespace modules::daily_challenge
{

/// The day's star, won or still empty, and what follows.
class DailyChallengeResultView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Title", &DailyChallengeResultView::m_title);
        type("Description", &DailyChallengeResultView::m_description);
        type("Star", &DailyChallengeResultView::m_star);
        type("Coin", &DailyChallengeResultView::m_coin);
        type("StarFill", &DailyChallengeResultView::m_starFill);
        type("LevelPicture", &DailyChallengeResultView::m_levelPicture);
        type("Percent", &DailyChallengeResultView::m_percent);
        type("Rays", &DailyChallengeResultView::m_rays);
        type("WinnerEffect", &DailyChallengeResultView::m_winnerEffect);
        type("Words", &DailyChallengeResultView::m_words);
        type("Buttons", &DailyChallengeResultView::m_buttons);
        type("ContinueButton", &DailyChallengeResultView::m_continueButton);
        type("RestartButton", &DailyChallengeResultView::m_restartButton);
        type("RestartExtension", &DailyChallengeResultView::m_restartExtension);
        type("CalendarButton", &DailyChallengeResultView::m_calendarButton);
        type("Widgets", &DailyChallengeResultView::m_scroll);
        type("Column", &DailyChallengeResultView::m_column);
        type("ColumnOfLost", &DailyChallengeResultView::m_columnOfLost);
        type("PlacesWithWidgets", &DailyChallengeResultView::m_placesWithWidgets);
    }

    engine::Button& ContinueButton() const { return *m_continueButton; }
    engine::Button& RestartButton() const { return *m_restartButton; }
    engine::Button& CalendarButton() const { return *m_calendarButton; }

    /// With the level's picture in the star's place, if there is one.
    void ShowWon(
        const std::string& day, const engine::Sprite& picture, const std::vector<std::string>& widgets);
    void ShowLost(int completedPercent, const std::vector<std::string>& widgets);
    /// Rays, confetti and widgets have come already.
    void EndCelebration() { m_motion.Complete(); }
    /// Whenever the window can be used again; the view itself ends it.
    void SubscribeWidgets();

    engine::Rect StarInWorld() const;
    /// All but the star goes.
    void LeaveStar(ui::Action onComplete);

    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;

protected:
    void OnUnsubscribe() override;
    void OnDestroyed() override;

private:
    void ShowResult(bool isWon, const std::vector<std::string>& widgets);
    void MakeWidgets(const std::vector<std::string>& templates, const engine::Sequence& motion);
    void MakeRoomForWidgets();

    engine::ObjectRef<localization::LocalizedSdfTextField> m_title;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Object> m_star;
    engine::ObjectRef<engine::Object> m_coin;
    engine::ObjectRef<engine::Image> m_starFill;
    engine::ObjectRef<engine::Image> m_levelPicture;
    engine::ObjectRef<engine::Text> m_percent;
    engine::ObjectRef<engine::CanvasGroup> m_rays;
    engine::ObjectRef<engine::CanvasGroup> m_winnerEffect;
    engine::ObjectRef<engine::CanvasGroup> m_words; ///< with the widgets
    engine::ObjectRef<engine::CanvasGroup> m_buttons;
    engine::ObjectRef<engine::Button> m_continueButton;
    engine::ObjectRef<engine::Button> m_restartButton;
    engine::ObjectRef<DailyChallengePlayButton> m_restartExtension;
    engine::ObjectRef<engine::Button> m_calendarButton;
    engine::ObjectRef<DailyChallengeResultScroll> m_scroll; ///< holds the widgets
    engine::ObjectRef<engine::Object> m_column, m_columnOfLost;
    /// Where title, star and description stand then.
    std::vector<engine::ObjectRef<engine::Object>> m_placesWithWidgets;
    std::vector<engine::ObjectRef<ui::AbstractWidgetController>> m_widgets;
    engine::Subscriptions m_widgetsCome;
    engine::Tween m_motion;
};

} // namespace modules::daily_challenge
