#include "bindings/awards/AwardsMenu.h"

#include "modules/awards/screen/AwardsScreen.h"
#include "ui/kit/SheetTransitions.h"

namespace bindings
{

AwardsMenu::AwardsMenu(modules::awards::AwardsManager& awards)
    : m_awards(awards),
      m_changed(awards.UnwatchedCountChanged.Subscribe([this] { m_unwatchedCountChanged.Raise(); }))
{
}

void AwardsMenu::OpenAwardsScreen(ui::IWindowsManager& windows)
{
    windows.OpenWith<modules::awards::AwardsScreen>(
        modules::awards::AwardsScreenData{.CloseTransition = ui::SheetGoes(windows)}, ui::SheetComes(windows),
        windows.IsTablet());
}

} // namespace bindings
