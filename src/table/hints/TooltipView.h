#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "table/hints/ITooltipController.h"

namespace table
{

/// On which edge of a tip its arrow lies, and towards which end.
enum class TooltipArrowLocation
{
    BottomLeft = 0,
    TopLeft = 1,
    RightBottom = 2,
    RightTop = 3,
    BottomRight = 4,
    RightMiddle = 5,
};

/// A box with a text and an arrow, whose tip lies on the object's own place.
class TooltipView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &TooltipView::m_group);
        type("Panel", &TooltipView::m_panel);
        type("Arrow", &TooltipView::m_arrow);
        type("Text", &TooltipView::m_text);
    }

    /// Some tips are as wide as a share of the board, or must not reach beyond it.
    void Init(const engine::Object& board) { m_board = &board; }

    void Show(engine::Vector2 position, TooltipType type);
    void Hide(std::function<void()> onHidden);
    /// The arrow goes on pointing at the same place, a little beside it.
    void SetArrowLocation(TooltipArrowLocation location, engine::Vector2 offset = {});

protected:
    void OnCreated() override { m_group->Owner().SetActive(false); }

private:
    struct Look;

    static Look LookOf(TooltipType type);
    void SetWidth(float widest);
    /// In the units of this object.
    engine::Rect PanelRect() const;
    /// From corner to corner, in the same units.
    engine::Rect RectOf(const engine::Object& object) const;
    bool CoversDices() const;

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_panel;
    engine::ObjectRef<engine::Object> m_arrow;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_text;
    engine::ObjectRef<const engine::Object> m_board;
    engine::Tween m_moving;
};

} // namespace table
