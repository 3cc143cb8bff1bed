#pragma once

#include "engine/canvas/Graphic.h"
#include "game/board/Board.h"
#include "table/board/BoardView.h"
#include "table/hints/IBackgroundController.h"
#include "table/window/GameWindowView.h"

namespace table
{

/// A dark layer over the table. What is lit is lifted above it, and keeps its order there.
class BackgroundController final : public engine::Component, public IBackgroundController
{
public:
    static void Describe(auto& type)
    {
        type("Canvas", &BackgroundController::m_canvas);
        type("Layer", &BackgroundController::m_layer);
    }

    void Init(game::Board& board, BoardView& boardView, const GameWindowView& window);

    bool IsShown() const override { return m_isShown; }
    engine::Tween Show(const std::vector<ElementAboveBackground>& elements, BoardTouches touches) override;
    void Hide() override;

    void MoveCheckersAboveBackground(game::OwnerTypes owner) override;
    void MoveCheckerInBarAboveBackground(game::OwnerTypes owner) override;
    void MoveLastCheckerOnStationAboveBackground(int id) override;
    void MoveCheckersOnStationAboveBackground(int id) override;
    void MoveCircleOnStationAboveBackground(int id) override;
    void MoveDiceAboveBackground(game::OwnerTypes owner, int index) override;

protected:
    void OnCreated() override;

private:
    void LiftElement(ElementAboveBackground element);
    void Lift(IElementAboveBackground& element);
    void LiftLastChecker(const game::CheckerHolder& holder);
    void LiftCheckers(game::OwnerTypes owner, auto isMeant);
    void RestoreAll();

    engine::ObjectRef<engine::Canvas> m_canvas;
    engine::ObjectRef<engine::Graphic> m_layer;
    game::Board* m_board = nullptr;
    BoardView* m_boardView = nullptr;
    const GameWindowView* m_window = nullptr;
    std::vector<IElementAboveBackground*> m_lifted;
    float m_fullOpacity = 1;
    bool m_isShown = false;
    engine::Tween m_fading;
};

} // namespace table
