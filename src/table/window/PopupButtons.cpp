/*
 * Turns the first tap on either button into one action. A tap ends both subscriptions before its
 * action runs, so that action may subscribe anew without losing what it has set up.
 */
#include "table/window/PopupButtons.h"

#include "engine/Type.h"

namespace table
{

void PopupButtons::SubscribeOnce(ui::Action onYes, ui::Action onNo)
{
    m_yesClicked = Listen(m_yes, std::move(onYes));
    m_noClicked = Listen(m_no, std::move(onNo));
}

void PopupButtons::Unsubscribe()
{
    m_yesClicked.End();
    m_noClicked.End();
}

engine::Subscription PopupButtons::Listen(const engine::ObjectRef<engine::Button>& button, ui::Action action)
{
    // The No button is optional, and without it there is nothing to end.
    if (!button) return {};

    return button->Clicked.Subscribe(
        [this, action = std::move(action)]
        {
            Unsubscribe();
            if (action) action();
        });
}

} // namespace table

template struct engine::Registered<table::PopupButtons>;
