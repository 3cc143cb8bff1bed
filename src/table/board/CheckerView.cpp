#include "table/board/CheckerView.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace table
{

using engine::Vector3;
using game::CheckerLocation;

namespace
{

/// Nearer than all that lies on the board.
const Vector3 MovePositionShift{0, 0, -2};
constexpr float SelectDepth = -1;
/// A checker is about twice as high as its edge, on which it comes to stand in a home.
constexpr float TippingStretch = 2;

} // namespace

void CheckerView::Init(engine::Vector2 size, bool& isAnyMoving)
{
    m_isAnyMoving = &isAnyMoving;
    Place().SetScale(size.X / Place().Size().X);
    Owner().SetActive(false);
}

float CheckerView::MoveToPosition(Vector3 position, std::function<void()> onFinish, game::Motion motion)
{
    m_moving.Complete();
    Owner().SetActive(true);
    if (motion == game::Motion::Instant)
    {
        PutDown();
        Place().SetLocalPosition(position);
        m_placedInFrame = GetHost().GameTime().Frame();
        onFinish();
        return 0;
    }

    // One that is taken back from a home doesn't cross the board on its edge.
    if (m_location == CheckerLocation::Home) SetCheckerLocation(CheckerLocation::Station);
    // One in the hand is carried to its place, and only then put down.
    if (m_isInHand) m_pictureMoving.Kill();
    *m_isAnyMoving = true;
    const Vector3 from = Place().LocalPosition();
    const float speed = m_moveSpeed * Place().Scale().X;
    const float seconds = std::max({(position - from).XY().Length() / speed, m_minAnimationTime,
        motion == game::Motion::Hit ? m_shortestHit : m_shortestMove});
    Place().SetLocalPosition(from + MovePositionShift);
    m_moving = engine::Tween::MoveLocal(*this, position + MovePositionShift, seconds, m_moveEase)
                   .OnComplete(
                       [this, position, onFinish = std::move(onFinish)]
                       {
                           *m_isAnyMoving = false;
                           Place().SetLocalPosition(position);
                           if (m_isInHand) Lower();
                           onFinish();
                           AnimationFinished.Raise();
                       });
    return seconds;
}

void CheckerView::SetPosition(Vector3 position)
{
    // On its way to the last place; when it lands, all of the point find theirs.
    if (m_moving.IsActive()) return;

    const engine::Vector2 way = (position - Place().LocalPosition()).XY();
    Place().SetLocalPosition(position);
    if (IsNew() || m_isInHand || way == engine::Vector2()) return;

    engine::Placement& picture = m_picture->Place();
    picture.SetLocalPosition(picture.LocalPosition().XY() - way / Place().Scale().X);
    MovePicture({}, 1, m_followDuration, engine::Ease::OutQuad);
}

void CheckerView::SetCheckerLocation(CheckerLocation location)
{
    if (location == m_location) return;

    m_location = location;
    UpdateSprite();
    if (location != CheckerLocation::Home) return;

    PutDown();
    if (IsNew()) return;

    m_picture->Place().SetScale({1, TippingStretch, 1});
    MovePicture({}, 1, m_followDuration, engine::Ease::OutQuad);
}

void CheckerView::SetIsStacked(bool isStacked)
{
    m_isStacked = isStacked;
    UpdateSprite();
}

void CheckerView::Select(bool isBottomStation, bool isSelected)
{
    if (m_location == CheckerLocation::Home) return;

    if (isSelected)
    {
        m_isInHand = true;
        UpdateSprite();
        MovePicture({0, isBottomStation ? m_selectShift : -m_selectShift}, m_selectScale, m_selectDuration,
            m_selectEase);
    }
    else if (m_isInHand)
        Lower();
}

void CheckerView::Remove()
{
    if (m_moving.IsActive()) *m_isAnyMoving = false;
    m_moving.Kill();
    PutDown();
    Owner().SetActive(false);
}

bool CheckerView::IsNew() const
{
    return m_placedInFrame == GetHost().GameTime().Frame();
}

void CheckerView::Lower()
{
    MovePicture({}, 1, m_selectDuration, m_selectEase);
    m_pictureMoving.OnComplete([this] { PutDown(); });
}

void CheckerView::PutDown()
{
    m_pictureMoving.Kill();
    m_isInHand = false;
    m_picture->Place().SetLocalPosition(Vector3());
    m_picture->Place().SetScale(1);
    UpdateSprite();
}

void CheckerView::UpdateSprite()
{
    const bool isHome = m_location == CheckerLocation::Home;
    m_picture->SetSprite(isHome        ? m_homeSprite
                         : m_isInHand  ? m_selectSprite
                         : m_isStacked ? m_stackSprite
                                       : m_boardSprite);
    m_picture->SetNativeSize();
}

void CheckerView::MovePicture(engine::Vector2 to, float scale, float seconds, engine::Ease ease)
{
    engine::Placement& picture = m_picture->Place();
    const engine::Vector2 from = picture.LocalPosition().XY();
    const Vector3 scaleBefore = picture.Scale();
    const float depth = m_isInHand ? SelectDepth : 0;
    m_pictureMoving.Kill();
    m_pictureMoving = engine::Tween::Value(
        0, 1, seconds,
        [=, &picture](float share)
        {
            picture.SetLocalPosition(Vector3(engine::Lerp(from, to, share), depth));
            picture.SetScale(engine::Lerp(scaleBefore, Vector3(scale, scale, 1), share));
        },
        ease)
                          .TiedTo(*this);
}

} // namespace table

template struct engine::Registered<table::CheckerView>;
