#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// Marks the six points of a home board along the rail.
class UiHomeIndicatorView final : public engine::Component, public LiftedAsOne<UiHomeIndicatorView>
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

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_highlightPanelPlaceholder;
};

} // namespace table
