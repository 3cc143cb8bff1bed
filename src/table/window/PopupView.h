/*
 * Joins a window's view to its buttons. Actions given to SubscribeOnce pass straight on to
 * PopupButtons, and when the window unsubscribes both buttons stop listening, so a late tap can't
 * call an action of a closed window.
 */
#pragma once

#include "table/window/PopupButtons.h"
#include "ui/windows/AbstractWindowView.h"

namespace table
{

/// A pop-up that waits for one of its buttons.
class PopupView : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Buttons", &PopupView::m_buttons);
    }

    void SubscribeOnce(ui::Action onYes, ui::Action onNo = {})
    {
        m_buttons->SubscribeOnce(std::move(onYes), std::move(onNo));
    }

protected:
    void OnUnsubscribe() override { m_buttons->Unsubscribe(); }

private:
    engine::ObjectRef<PopupButtons> m_buttons;
};

} // namespace table
