#include "modules/daily_challenge/result/DailyChallengeResultView.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/DailyChallengeUtils.h"

namespace modules::daily_challenge
{

using engine::Tween;
using localization::TextOf;

void DailyChallengeResultView::ShowWon(
    const std::string& day, const engine::Sprite& picture, const std::vector<std::string>& widgets)
{
    m_levelPicture->SetSprite(picture);
    m_levelPicture->Owner().SetActive(bool(picture));
    m_coin->SetActive(!picture);
    m_title->SetKey("dc_winscreen_title");
    m_description->SetText(TextOf("dc_complete_no_reward", day));
    ShowResult(true, widgets);
}

void DailyChallengeResultView::ShowLost(int completedPercent, const std::vector<std::string>& widgets)
{
    m_title->SetKey("dc_losescreen_header");
    m_description->SetText(TextOf("dc_losescreen_description"));
    m_column->Place().TakeFrom(m_columnOfLost->Place()); // it has two buttons below it
    m_percent->SetText(TextOf("dc_losescreen_title", completedPercent));
    ShowResult(false, widgets);
    m_starFill->SetFillAmount(float(completedPercent) / 100);
    m_restartExtension->Show();
}

void DailyChallengeResultView::ShowResult(bool isWon, const std::vector<std::string>& widgets)
{
    for (engine::Object* part : {&m_rays->Owner(), &m_winnerEffect->Owner(), &m_continueButton->Owner()})
        part->SetActive(isWon);
    for (engine::Object* part : {&m_percent->Owner(), &m_restartButton->Owner(), &m_calendarButton->Owner()})
        part->SetActive(!isWon);
    const engine::Sequence motion(*this);
    if (isWon)
    {
        constexpr double RaysDuration = 0.8, ConfettiDuration = 3.5, ConfettiHideDuration = 1;
        m_rays->SetOpacity(0);
        motion.Insert(0, Tween::Fade(m_rays, 1, RaysDuration));
        motion.Insert(ConfettiDuration, Tween::Fade(m_winnerEffect, 0, ConfettiHideDuration));
    }
    MakeWidgets(widgets, motion);
    if (auto* controller = DailyChallengeContext::GetInstance<DailyChallengeController>();
        controller && !widgets.empty())
    {
        controller->DisableAutorotation();
        motion.OnKill([controller] { controller->EnableAutorotation(); });
    }
    m_motion = motion;
}

/// They appear one after the other, each with a motion of its own.
void DailyChallengeResultView::MakeWidgets(
    const std::vector<std::string>& templates, const engine::Sequence& motion)
{
    constexpr double FirstDelay = 0.6, NextDelay = 0.2;
    bool isAnyShown = false;
    double start = FirstDelay;
    for (const std::string& name : templates)
    {
        const engine::ObjectRef widget =
            engine::MakeFromTemplate(name, m_scroll->Owner()).Find<ui::AbstractWidgetController>();
        widget->Init();
        isAnyShown = isAnyShown || widget->GetWidgetStateOnShow();
        widget->Group().SetOpacity(0);
        m_widgetsCome.Listen(widget->OnShow, [this] { MakeRoomForWidgets(); });
        motion.Call(start,
            [widget]
            {
                if (widget) widget->Show();
            });
        m_widgets.push_back(widget);
        start += NextDelay;
    }
    if (isAnyShown) MakeRoomForWidgets();
}

void DailyChallengeResultView::MakeRoomForWidgets()
{
    engine::Object* const parts[] = {&m_title->Owner(), m_star.Get(), &m_description->Owner()};
    for (std::size_t i = 0; i < std::size(parts); ++i)
        parts[i]->Place().TakeFrom(m_placesWithWidgets.at(i)->Place());
}

void DailyChallengeResultView::SubscribeWidgets()
{
    for (const auto& widget : m_widgets)
        widget->Subscribe();
}

void DailyChallengeResultView::OnUnsubscribe()
{
    for (const auto& widget : m_widgets)
        widget->Unsubscribe();
}

void DailyChallengeResultView::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    for (const auto& widget : m_widgets)
        widget->OnOrientationChanged(orientation);
    m_scroll->ScrollToTop();
    AbstractWindowView::OnOrientationChanged(orientation);
}

engine::Rect DailyChallengeResultView::StarInWorld() const
{
    return WorldRectOf(m_star->Place());
}

void DailyChallengeResultView::LeaveStar(ui::Action onComplete)
{
    constexpr double HideDuration = 0.4, PauseDuration = 0.8;
    m_motion.Kill();
    m_scroll->BringBackStar();
    const engine::Sequence motion(*this);
    for (const auto& part : {m_words, m_buttons, m_winnerEffect, m_rays})
        motion.Join(Tween::Fade(part, 0, HideDuration));
    motion.Call(PauseDuration, std::move(onComplete));
    m_motion = motion;
}

void DailyChallengeResultView::OnDestroyed()
{
    m_motion.Kill();
    AbstractWindowView::OnDestroyed();
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeResultView>;
