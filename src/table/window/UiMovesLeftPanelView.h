#pragma once

#include "engine/Event.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace table
{

/// How many pips a side still has to go. A tap on the user's own lets the hints explain that.
class UiMovesLeftPanelView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("MovesLeft", &UiMovesLeftPanelView::m_movesLeft);
        type.Optional("Button", &UiMovesLeftPanelView::m_button);
    }

    engine::Event<UiMovesLeftPanelView> OnUserMovesLeftPanelClicked;

    void Init(bool isNewOnboardingEnabled);
    void SetMovesLeft(int movesLeft);

private:
    localization::LocalizedSdfTextField& Label() const
    {
        return *Owner().FindBelow<localization::LocalizedSdfTextField>();
    }

    engine::ObjectRef<engine::Text> m_movesLeft;
    /// Only the user's panel has one.
    engine::ObjectRef<engine::Button> m_button;
    engine::Subscription m_clicked;
};

} // namespace table
