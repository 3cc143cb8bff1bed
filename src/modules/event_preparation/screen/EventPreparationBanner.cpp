#include "modules/event_preparation/screen/EventPreparationBanner.h"

#include "engine/Type.h"
#include "engine/canvas/Button.h"
#include "modules/event_preparation/EventPreparationController.h"
#include "modules/events_core/EventParts.h"

namespace modules::event_preparation
{

void EventPreparationBanner::OnConfigured()
{
    m_event = EventPreparationController::Instance()->Processor.GetEvent(Event().EventId);
    if (!m_event) return;

    m_stateChanged = m_event->StateChanged().Subscribe([this](PreparationEventState) { ShowState(); });
    events_core::SetEventOf(Owner(), Event());
    m_timer->SetWords("um_holiday_timer", events_core::SubControllerLocalization::GetProviderName(Event()));
    ShowState();
}

void EventPreparationBanner::ShowState()
{
    if (!m_done) return; // the menu is about to go

    constexpr float Faded = 0.5f;
    const bool isOver = m_event->State() >= PreparationEventState::Finished;
    const bool isWon = m_event->Has(PreparationEventFlags::IsWin);
    m_done->SetActive(isWon);
    m_playButton->Owner().SetActive(!isWon);
    m_playButton->SetOpacity(isOver ? Faded : 1);
    if (isOver)
        m_timer->Hide();
    else
        m_timer->Start(m_event->FinishDate());
}

void EventPreparationBanner::Show(ui::Action onDone)
{
    if (!m_event) return;

    const bool isFirstShow = !m_event->Data().IsBannerShown;
    m_event->SetBannerShown(m_bannerType);
    ShowState();
    Holder().DoAnimationShow(isFirstShow, std::move(onDone));
}

void EventPreparationBanner::Hide(ui::Action onDone)
{
    if (m_event && m_event->IsAutoFinishedByTime()) return onDone();
    EventBannerBase::Hide(std::move(onDone));
}

void EventPreparationBanner::OnSubscribe()
{
    for (engine::Button* button : Owner().FindAllBelow<engine::Button>())
        m_clicks.Listen(button->Clicked, [this] { OnClick(); });
}

void EventPreparationBanner::OnUnsubscribe()
{
    m_clicks.End();
}

void EventPreparationBanner::OnClick()
{
    if (!m_event) return;

    auto& module = *EventPreparationController::Instance();
    m_event->Onboarding.BannerClick();
    module.Sounds.PlayClickSound(m_event->EventId());
    module.Ui.OpenFromBanner(*m_event);
}

} // namespace modules::event_preparation

template struct engine::Registered<modules::event_preparation::EventPreparationBanner>;
