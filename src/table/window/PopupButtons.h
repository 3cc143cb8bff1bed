#pragma once

#include "engine/canvas/Button.h"
#include "ui/windows/WindowContracts.h"

namespace table
{

/// The one or two buttons that end a pop-up.
class PopupButtons final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Yes", &PopupButtons::m_yes);
        type.Optional("No", &PopupButtons::m_no);
    }

    /// Only the first tap counts, on whichever of them.
    void SubscribeOnce(ui::Action onYes, ui::Action onNo = {});
    void Unsubscribe();

private:
    engine::Subscription Listen(const engine::ObjectRef<engine::Button>& button, ui::Action action);

    engine::ObjectRef<engine::Button> m_yes;
    engine::ObjectRef<engine::Button> m_no;
    engine::Subscription m_yesClicked;
    engine::Subscription m_noClicked;
};

} // namespace table
