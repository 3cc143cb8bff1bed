#include "ui/windows/LoadingScreen.h"

namespace ui
{

void LoadingScreen::Open(const Action& screenClosed)
{
    TellClosed();
    m_screenClosed = screenClosed;
}

void LoadingScreen::OnSubscribe()
{
    if (m_backButton) m_backClicked = m_backButton->Clicked.Subscribe([this] { OnBackButtonPressed(); });
    Manager().SetOnEscape([this] { OnBackButtonPressed(); });
}

void LoadingScreen::TellClosed()
{
    if (const Action closed = std::exchange(m_screenClosed, nullptr)) Attempt(closed);
}

void LoadingScreen::HideLogic(const Action& onComplete)
{
    AbstractWindowViewController::HideLogic(nullptr);
    TellClosed(); // which may open it again
    if (onComplete) onComplete();
}

void LoadingScreen::AfterHide()
{
    // Closed before it was ever seen: nothing was hidden, yet its opener waits.
    if (!IsShown()) TellClosed();
}

} // namespace ui

template struct engine::Registered<ui::LoadingScreen>;
