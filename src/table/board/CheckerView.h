#pragma once

#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/canvas/Image.h"
#include "game/Views.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// One checker. It is where the rules say at once; only its picture takes the time to follow.
class CheckerView final : public engine::Component, public game::ICheckerView, public LiftedAsOne<CheckerView>
{
public:
    static void Describe(auto& type)
    {
        type("Picture", &CheckerView::m_picture);
        type("BoardSprite", &CheckerView::m_boardSprite);
        type("StackSprite", &CheckerView::m_stackSprite);
        type("SelectSprite", &CheckerView::m_selectSprite);
        type("HomeSprite", &CheckerView::m_homeSprite);
        type("MoveSpeed", &CheckerView::m_moveSpeed);
        type("ShortestMove", &CheckerView::m_shortestMove);
        type("ShortestHit", &CheckerView::m_shortestHit);
        type("MoveEase", &CheckerView::m_moveEase);
        type("SelectShift", &CheckerView::m_selectShift);
        type("SelectScale", &CheckerView::m_selectScale);
        type("SelectDuration", &CheckerView::m_selectDuration);
        type("SelectEase", &CheckerView::m_selectEase);
        type("FollowDuration", &CheckerView::m_followDuration);
    }

    engine::Event<CheckerView> AnimationFinished;

    /// The flag says for all checkers of a board that one is on its way.
    void Init(engine::Vector2 size, bool& isAnyMoving);

    float MoveToPosition(
        engine::Vector3 position, std::function<void()> onFinish, game::Motion motion) override;
    void SetPosition(engine::Vector3 position) override;
    void SetCheckerLocation(game::CheckerLocation location) override;
    void SetIsStacked(bool isStacked) override;
    void Select(bool isBottomStation, bool isSelected) override;
    void Remove() override;
    void SetMinAnimationTime(float seconds) override { m_minAnimationTime = seconds; }

private:
    /// It was put there in this frame, and hasn't been seen elsewhere.
    bool IsNew() const;
    void Lower();
    void PutDown();
    void UpdateSprite();
    void MovePicture(engine::Vector2 to, float scale, float seconds, engine::Ease ease);

    engine::ObjectRef<engine::Image> m_picture;
    engine::Sprite m_boardSprite;
    engine::Sprite m_stackSprite;
    engine::Sprite m_selectSprite;
    engine::Sprite m_homeSprite;
    float m_moveSpeed = 0; ///< units a second
    float m_shortestMove = 0;
    float m_shortestHit = 0;
    engine::Ease m_moveEase;
    float m_selectShift = 0; ///< towards the board's middle
    float m_selectScale = 1;
    float m_selectDuration = 0;
    engine::Ease m_selectEase;
    float m_followDuration = 0;

    bool* m_isAnyMoving = nullptr;
    game::CheckerLocation m_location = game::CheckerLocation::Bar;
    bool m_isStacked = false;
    /// Until it has been put down again.
    bool m_isInHand = false;
    float m_minAnimationTime = 0;
    std::int64_t m_placedInFrame = -1;
    engine::Tween m_moving;
    engine::Tween m_pictureMoving;
};

} // namespace table
