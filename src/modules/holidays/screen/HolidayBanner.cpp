#include "modules/holidays/screen/HolidayBanner.h"

#include "engine/Type.h"
#include "engine/canvas/Button.h"
#include "modules/events_core/EventParts.h"
#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

void HolidayBanner::OnConfigured()
{
    m_event = HolidayController::Instance()->Processor.GetEvent(Event().EventId);
    if (!m_event) return;

    m_stateChanged = m_event->StateChanged().Subscribe([this](HolidayState) { ShowState(); });
    events_core::SetEventOf(Owner(), Event());
    m_timer->SetWords("um_holiday_timer", events_core::SubControllerLocalization::GetProviderName(Event()));
    ShowState();
}

void HolidayBanner::ShowState()
{
    if (!m_done) return; // the menu is about to go

    constexpr float Faded = 0.5f;
    const bool isOver = m_event->State() >= HolidayState::Finished;
    const bool isWon = m_event->Has(HolidayFlags::IsWin);
    m_done->SetActive(isWon);
    m_playButton->Owner().SetActive(!isWon);
    m_playButton->SetOpacity(isOver ? Faded : 1);
    if (isOver)
        m_timer->Hide();
    else
        m_timer->Start(m_event->FinishDate());
}

void HolidayBanner::Show(ui::Action onDone)
{
    if (!m_event) return;

    const bool isFirstShow = !m_event->Data().IsBannerShown;
    m_event->SetBannerShown(m_bannerType);
    ShowState();
    Holder().DoAnimationShow(isFirstShow, std::move(onDone));
}

void HolidayBanner::Hide(ui::Action onDone)
{
    if (m_event && m_event->IsAutoFinishedByTime()) return onDone();
    EventBannerBase::Hide(std::move(onDone));
}

void HolidayBanner::OnSubscribe()
{
    for (engine::Button* button : Owner().FindAllBelow<engine::Button>())
        m_clicks.Listen(button->Clicked, [this] { OnClick(); });
}

void HolidayBanner::OnUnsubscribe()
{
    m_clicks.End();
}

void HolidayBanner::OnClick()
{
    if (!m_event) return;

    auto& module = *HolidayController::Instance();
    m_event->Onboarding.BannerClick();
    module.Sounds.PlayClickSound(m_event->EventId());
    module.Ui.OpenFromBanner(*m_event);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayBanner>;
