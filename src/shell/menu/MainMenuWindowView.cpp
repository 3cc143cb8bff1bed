#include "shell/menu/MainMenuWindowView.h"

#include "engine/Type.h"

namespace shell
{

void MainMenuWindowView::SetHasProgress(bool hasProgress)
{
    m_withProgress->SetActive(hasProgress);
    m_withoutProgress->SetActive(!hasProgress);
}

void MainMenuWindowView::SetAwards(std::optional<int> unwatched)
{
    m_awardsButton->Owner().SetActive(unwatched.has_value());
    m_awardsBadge->SetCount(unwatched.value_or(0));
}

void MainMenuWindowView::SetHasDailyChallenge(bool hasDailyChallenge)
{
    using enum ui::TabBarButtonType;
    if (!hasDailyChallenge) return m_tabBar->Hide();

    m_tabBar->SetButtons({Main, DailyChallenge}, Main);
    m_tabBar->Show();
}

} // namespace shell

template struct engine::Registered<shell::MainMenuWindowView>;
