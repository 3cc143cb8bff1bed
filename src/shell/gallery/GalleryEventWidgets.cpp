#include "shell/gallery/GalleryEventWidgets.h"

#include "engine/Type.h"
#include "modules/holidays/HolidayController.h"
#include "ui/kit/SheetTransitions.h"

namespace shell
{

using namespace modules::holidays;

void GalleryEventWidgets::OnInit()
{
    const auto* module = HolidayController::Instance();
    if (!module || module->Processor.Events().empty()) return;

    const auto event = module->Processor.Events().front();
    if (const auto data = event->Packages.GetResourcesData())
        event->AddSettings(EventPackageType::Resources, data->Settings);
    for (const auto& widget : m_widgets)
        widget->Initialize(event);
}

void GalleryEventWidgets::OnSubscribe()
{
    const auto close = [this] { Manager().Back(SheetGoes(Manager())); };
    m_done = m_doneButton->Clicked.Subscribe(close);
    Manager().SetOnEscape(close);
    for (const auto& widget : m_widgets)
    {
        widget->Subscribe();
        widget->LaunchAnimation({});
    }
}

void GalleryEventWidgets::OnUnsubscribe()
{
    m_done = {};
    for (const auto& widget : m_widgets)
        widget->Unsubscribe();
}

void GalleryEventWidgets::ShowLogic(const ui::Action& onComplete)
{
    for (const auto& widget : m_widgets)
        widget->Show();
    AbstractWindowViewController::ShowLogic(onComplete);
}

void GalleryEventWidgets::HideLogic(const ui::Action& onComplete)
{
    for (const auto& widget : m_widgets)
        widget->Hide();
    AbstractWindowViewController::HideLogic(onComplete);
}

} // namespace shell

template struct engine::Registered<shell::GalleryEventWidgets>;
