#pragma once

#include "engine/Event.h"
#include "engine/Sequence.h"
#include "engine/canvas/Image.h"
#include "game/Views.h"
#include "table/board/IClickable.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// A die that lies on the board.
class DiceView final : public engine::Component,
                       public game::IDiceView,
                       public IClickable,
                       public LiftedAsOne<DiceView>
{
public:
    static void Describe(auto& type)
    {
        type("Face", &DiceView::m_face);
        type("Shadow", &DiceView::m_shadow);
        type.Optional("CanNotUseOverlay", &DiceView::m_canNotUseOverlay);
        type("Sides", &DiceView::m_sides);
        type("ActiveColour", &DiceView::m_activeColour);
        type("UsedColour", &DiceView::m_usedColour);
        type("CanNotUseColour", &DiceView::m_canNotUseColour);
        type("HiddenColour", &DiceView::m_hiddenColour);
        type("ChangeColourDuration", &DiceView::m_changeColourDuration);
        type("FirstMoveDelay", &DiceView::m_firstMoveDelay);
        type("FirstMoveDuration", &DiceView::m_firstMoveDuration);
        type("FirstMoveShowEase", &DiceView::m_firstMoveShowEase);
        type("FirstMoveHideEase", &DiceView::m_firstMoveHideEase);
    }

    engine::Event<DiceView> Clicked;

    void Init(const engine::Rect& place, bool isNewOnboardingEnabled);

    /// Back to its place, from where a doublet has moved it.
    void UpdatePosition();
    const engine::Rect& Pivot() const { return m_pivot; }
    float FullScale() const { return m_pivot.Width / Place().Size().X; }
    int Side() const { return m_side; }
    bool IsSeen() const { return Owner().IsActiveSelf() && m_face->GetColour().A > 0; }
    engine::Object& FaceObject() const { return m_face->Owner(); }
    const engine::Sprite& SpriteOf(int side) const { return m_sides.at(std::size_t(side - 1)); }

    void SetState(game::DiceStates state, game::Motion motion) override;
    void SetSide(int side) override;
    void PlayFirstMoveShowAnimation(std::function<void()> onFinish) override;
    void PlayFirstMoveHideAnimation(std::function<void()> onFinish) override;
    void Click() override { Clicked.Raise(); }

    /// From one share of its full look to another: 0 can't be seen, and is `smallScale` as large.
    engine::Tween Appear(float from, float to, float smallScale, float seconds, engine::Ease ease);

private:
    void SetColour(engine::Colour colour, game::Motion motion);
    void Paint(engine::Colour colour);
    void ShowCanNotUse();

    engine::ObjectRef<engine::Image> m_face;
    engine::ObjectRef<engine::Image> m_shadow;
    /// Only Black's dice have one.
    engine::ObjectRef<engine::Image> m_canNotUseOverlay;
    std::vector<engine::Sprite> m_sides;
    engine::Colour m_activeColour;
    engine::Colour m_usedColour;
    engine::Colour m_canNotUseColour;
    engine::Colour m_hiddenColour;
    float m_changeColourDuration = 0.3f;
    float m_firstMoveDelay = 1;
    float m_firstMoveDuration = 0.4f;
    engine::Ease m_firstMoveShowEase;
    engine::Ease m_firstMoveHideEase;

    engine::Rect m_pivot;
    bool m_isNewOnboardingEnabled = false;
    int m_side = 1;
    engine::Tween m_colourChanging;
};

} // namespace table
