#include "modules/event_preparation/screen/SubControllerUi.h"

#include "modules/event_preparation/EventPreparationController.h"

namespace modules::event_preparation
{

std::string SubControllerUi::GetEventTitle(std::uint32_t eventId)
{
    const auto event = m_controller.Processor.GetEvent(eventId);
    if (!event) return {};

    event->Packages.TrySetLocalization(EventPackageType::Resources);
    return m_controller.Core().Localization.GetTranslation("um_holiday_title", event->Key());
}

std::optional<events_core::EventWinScreenData> SubControllerUi::GetWinScreenData(std::uint32_t)
{
    return {};
}

std::optional<events_core::EventActionSheetData> SubControllerUi::GetActionSheetData(std::uint32_t)
{
    return {};
}

bool SubControllerUi::TryShowPopup(OnClosed)
{
    return false;
}

bool SubControllerUi::OpenEventScreen(std::uint32_t, const std::string&, bool)
{
    return false;
}

bool SubControllerUi::OpenFinishPopup(PreparationEvent&, bool, OnClosed)
{
    return false;
}

} // namespace modules::event_preparation
