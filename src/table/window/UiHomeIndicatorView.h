#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// Marks the six points of a home board along the rail.
class UiHomeIndicatorView final : public engine::Component, public IElementAboveBackground
{
public:
    static void Describe(auto& type)
    {
        type("Group", &UiHomeIndicatorView::m_group);
        type("HighlightPanelPlaceholder", &UiHomeIndicatorView::m_highlightPanelPlaceholder);
    }

    engine::CanvasGroup& CanvasGroup() const { return *m_group; }
    /// Where a hint lights up the whole home board.
    engine::Object& HighlightPanelPlaceholder() const { return *m_highlightPanelPlaceholder; }

    void MoveAboveBackground(engine::Canvas& background) override { m_lifted.Lift(Owner(), background); }
    void MoveToInitialState() override { m_lifted.Return(Owner()); }

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_highlightPanelPlaceholder;
    LiftedPlace m_lifted;
};

} // namespace table
