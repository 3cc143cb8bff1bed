#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "ui/windows/AbstractWindowController.h"

namespace ui
{

struct VellLoadingScreenData
{
    Action OnBackButtonClick;
    Action OnClose;
    std::string ScreenId = "vell_loading_screen";
    bool OverrideSorting = false;
    int SortingOrder = 0;
    /// The back button also closes the window; otherwise its opener does.
    bool NeedBackInvokeOnBackButtonClick = true;
};

class VellLoadingScreenView final : public AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("BackButton", &VellLoadingScreenView::m_backButton);
        type("Canvas", &VellLoadingScreenView::m_canvas);
    }

    engine::Canvas* Canvas() const { return m_canvas.Get(); }
    void OnSubscribe(Action onBack);

protected:
    void OnUnsubscribe() override { m_backClicked = {}; }

private:
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Canvas> m_canvas;
    engine::Subscription m_backClicked;
};

/// A loading screen whose opener decides what the back button does.
class VellLoadingScreenController final : public AbstractWindowController<VellLoadingScreenView>,
                                          public IOpen<VellLoadingScreenData>
{
public:
    std::string ScreenId() const override { return m_data ? m_data->ScreenId : "vell_loading_screen"; }
    void Open(const VellLoadingScreenData& data) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }
    void AfterShow() override { m_wasSeen = true; }
    void OnHide(bool playAnimation, Action onComplete) override;
    /// Closed before it was ever seen: nothing was hidden, yet its opener waits.
    void AfterHide() override
    {
        if (!IsShown() && !std::exchange(m_wasSeen, true) && m_data && m_data->OnClose)
            Attempt(m_data->OnClose);
    }

private:
    void OnBackButtonPressed();

    std::optional<VellLoadingScreenData> m_data;
    bool m_wasSeen = false;
};

} // namespace ui
