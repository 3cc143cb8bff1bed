#include "shell/menu/AboutWindowController.h"

#include "ui/kit/SheetTransitions.h"

namespace shell
{

void AboutWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    GetViewAs().ShowVersion();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void AboutWindowController::OnSubscribe()
{
    Manager().SetOnEscape([this] { Back(); });
    m_subscriptions.Listen(GetViewAs().BackButton().Clicked, [this] { Back(); });
    m_subscriptions.Listen(GetViewAs().DoneButton().Clicked,
        [this] { Manager().Back(2, SheetGoes(Manager())); }); // with the settings
}

void AboutWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
}

void AboutWindowController::Back()
{
    Manager().Back(PageGoes(Manager()));
}

} // namespace shell
