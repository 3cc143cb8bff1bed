#include "modules/event_preparation/widgets/EventPreparationWidgetBase.h"

#include "modules/event_preparation/EventPreparationController.h"
#include "modules/events_core/EventParts.h"

namespace modules::event_preparation
{

void EventPreparationWidgetBase::Initialize(const std::any& event)
{
    AbstractWidgetController::Initialize(event);
    const auto* holiday = std::any_cast<std::shared_ptr<PreparationEvent>>(&event);
    if (!holiday || !*holiday || !EventPreparationController::Instance()) return;

    m_event = *holiday;
    events_core::SetEventOf(Owner(), m_event->Key());
    m_timer->SetWords(
        "um_holiday_timer", events_core::SubControllerLocalization::GetProviderName(m_event->Key()));
    m_timeIsUp = m_timer->Finished.Subscribe([this] { m_timer->Hide(); });
    OnInitialized();
}

std::string EventPreparationWidgetBase::TextOf(std::string_view key) const
{
    return EventPreparationController::Instance()->Core().Localization.GetTranslation(key, m_event->Key());
}

void EventPreparationWidgetBase::Show()
{
    Owner().SetActive(GetWidgetStateOnShow());
    if (!m_event) return;

    const std::string_view state = m_event->Packages.IsPackageDownloaded(EventPackageType::Levels)
                                       ? engine::NameOf(m_event->State())
                                       : "Wait";
    events_core::EventsCoreAnalytics::WidgetShow(m_event->AnalyticsMeta(),
        {{"progress", m_event->CurrentLevelIndex()}, {"state", std::string(state)}});
    m_timer->Start(m_event->FinishDate());
    OnShown();
    TellShown();
}

void EventPreparationWidgetBase::Hide()
{
    if (!m_event) return;

    m_timer->Hide();
    TellHidden();
}

void EventPreparationWidgetBase::Subscribe()
{
    if (m_event) m_click = m_actionButton->Clicked.Subscribe([this] { OnWidgetClicked(); });
}

void EventPreparationWidgetBase::OnWidgetClicked()
{
    ReportClick();
    auto& module = *EventPreparationController::Instance();
    module.Sounds.PlayClickSound(m_event->EventId());
    module.Ui.OpenEventScreen(m_event->EventId(), "widget", true);
}

} // namespace modules::event_preparation
