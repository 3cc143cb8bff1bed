#pragma once

#include "engine/Event.h"
#include "engine/canvas/Image.h"
#include "game/Views.h"
#include "table/board/IClickable.h"
#include "table/board/UiBoardLayout.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// One of the 24 points.
class StationView final : public engine::Component,
                          public game::IStationView,
                          public IClickable,
                          public LiftedAsOne<StationView>
{
public:
    static void Describe(auto& type)
    {
        type("Circle", &StationView::m_circle);
        type("PossibleMoveSprite", &StationView::m_possibleMoveSprite);
        type("ImpossibleMoveSprite", &StationView::m_impossibleMoveSprite);
    }

    engine::Event<StationView> Clicked;

    void Init(const engine::Rect& place, bool isBottom, const UiBoardLayout& layout);

    bool IsBottom() const override { return m_isBottom; }
    engine::Vector3 SpotPosition(int checkersCount) const override;
    engine::Vector3 GetCirclePosition(int checkersCount) const override;
    void UpdateView(std::span<game::ICheckerView* const> checkers) override;
    void SetState(game::StationStates state, int checkersCount) override;
    void Click() override { Clicked.Raise(); }

private:
    engine::Vector3 CheckerPosition(int index, int checkersCount) const;

    engine::ObjectRef<engine::Image> m_circle;
    engine::Sprite m_possibleMoveSprite;
    engine::Sprite m_impossibleMoveSprite;
    StationLayoutInfo m_layout;
    bool m_isBottom = false;
};

} // namespace table
