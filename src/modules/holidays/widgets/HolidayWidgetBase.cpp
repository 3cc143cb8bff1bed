#include "modules/holidays/widgets/HolidayWidgetBase.h"

#include "modules/events_core/EventParts.h"
#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

void HolidayWidgetBase::Initialize(const std::any& event)
{
    AbstractWidgetController::Initialize(event);
    const auto* holiday = std::any_cast<std::shared_ptr<Holiday>>(&event);
    if (!holiday || !*holiday || !HolidayController::Instance()) return;

    m_event = *holiday;
    events_core::SetEventOf(Owner(), m_event->Key());
    m_timer->SetWords(
        "um_holiday_timer", events_core::SubControllerLocalization::GetProviderName(m_event->Key()));
    m_timeIsUp = m_timer->Finished.Subscribe([this] { m_timer->Hide(); });
    OnInitialized();
}

std::string HolidayWidgetBase::TextOf(std::string_view key) const
{
    return HolidayController::Instance()->Core().Localization.GetTranslation(key, m_event->Key());
}

void HolidayWidgetBase::Show()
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

void HolidayWidgetBase::Hide()
{
    if (!m_event) return;

    m_timer->Hide();
    TellHidden();
}

void HolidayWidgetBase::Subscribe()
{
    if (m_event) m_click = m_actionButton->Clicked.Subscribe([this] { OnWidgetClicked(); });
}

void HolidayWidgetBase::OnWidgetClicked()
{
    ReportClick();
    auto& module = *HolidayController::Instance();
    module.Sounds.PlayClickSound(m_event->EventId());
    module.Ui.OpenEventScreen(m_event->EventId(), "widget", true);
}

} // namespace modules::holidays
