#pragma once

#include "engine/Event.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace table
{

/// How many pips a side still has to go. A tap on the user's own lets the hints explain that.
class UiPipsLeftPanelView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("PipsLeft", &UiPipsLeftPanelView::m_pipsLeft);
        type.Optional("Button", &UiPipsLeftPanelView::m_button);
    }

    engine::Event<UiPipsLeftPanelView> OnUserPipsLeftPanelClicked;

    void Init(bool isNewOnboardingEnabled);
    void SetPipsLeft(int pipsLeft);

private:
    localization::LocalizedSdfTextField& Label() const
    {
        return *Owner().FindBelow<localization::LocalizedSdfTextField>();
    }

    engine::ObjectRef<engine::Text> m_pipsLeft;
    /// Only the user's panel has one.
    engine::ObjectRef<engine::Button> m_button;
    engine::Subscription m_clicked;
};

} // namespace table
