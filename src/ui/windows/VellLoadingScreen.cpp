#include "ui/windows/VellLoadingScreen.h"

namespace ui
{

void VellLoadingScreenView::OnSubscribe(Action onBack)
{
    if (m_backButton) m_backClicked = m_backButton->Clicked.Subscribe(std::move(onBack));
}

void VellLoadingScreenController::Open(const VellLoadingScreenData& data)
{
    m_data = data;
    if (!IsShown()) m_wasSeen = false;
    engine::Canvas* canvas = GetViewAs().Canvas();
    if (!data.OverrideSorting || !canvas) return;

    canvas->SetOverridesSorting(true);
    canvas->SetOrder(data.SortingOrder);
}

void VellLoadingScreenController::OnSubscribe()
{
    GetViewAs().OnSubscribe([this] { OnBackButtonPressed(); });
    Manager().SetOnEscape([this] { OnBackButtonPressed(); });
}

void VellLoadingScreenController::OnHide(bool playAnimation, Action onComplete)
{
    const Action onClose = m_data && !IsSwappingView() ? m_data->OnClose : nullptr;
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
    if (onClose) Attempt(onClose);
}

void VellLoadingScreenController::OnBackButtonPressed()
{
    const auto data = m_data; // going back may unload this window
    if (!data || data->NeedBackInvokeOnBackButtonClick) Manager().Back();
    if (data && data->OnBackButtonClick) data->OnBackButtonClick();
}

} // namespace ui

template struct engine::Registered<ui::VellLoadingScreenView>;
