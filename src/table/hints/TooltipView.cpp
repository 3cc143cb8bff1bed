/*
 * Lays out a tip from its settings so that the point of its arrow lies on the given place, and
 * fades it in and out. Show moves this object there, fits the panel to its text and sets it
 * against the arrow. Tips that have an offset for lying beside are then narrowed or moved, to keep
 * within the board and off the dice. The board must have been given through Init before.
 */
#include "table/hints/TooltipView.h"

#include "engine/Assets.h"
#include "engine/DeviceKind.h"
#include "engine/EnumNames.h"
#include "engine/Host.h"
#include "engine/Type.h"
#include "table/board/DiceView.h"
#include "ui/ControlsCurve.h"

#include <nlohmann/json.hpp>

namespace table
{

using engine::Tween;
using engine::Vector2;

namespace
{

constexpr float AnimationDuration = 0.3f; // seconds
constexpr float TipHideYOffset = -9;

const engine::Ease ComeCurve = engine::Ease::Bezier(0.23, 1.56, 0.57, 1.24);

const nlohmann::json& TooltipSettings()
{
    // Read and parsed at the first tip, then kept for the rest of the run.
    static const auto settings = nlohmann::json::parse(engine::ReadAsset("settings/tooltips.json"));
    return settings;
}

Vector2 ToVector(const nlohmann::json& pair)
{
    return {pair.at(0), pair.at(1)};
}

} // namespace

struct TooltipView::Look
{
    std::string TextKey;
    TooltipArrowLocation Arrow;
    float Width = 0;
    float ShareOfBoard = 0; ///< in place of the width
    Vector2 Offset;
    /// Of one about a checker. It lies beside that where it would reach beyond the board, or cover the dice.
    std::optional<Vector2> OffsetBeside;
};

// Text and arrow are required, and a missing one throws; width and offsets may be left out. Where
// a share or an offset is given, it needs an entry for this kind of device. The settings are
// const, and a const json must not be indexed with an absent key, hence each check with contains.
TooltipView::Look TooltipView::LookOf(TooltipType type)
{
    const std::string device(engine::KindOfDevice());
    const auto& tip = TooltipSettings().at("tips").at(std::string(engine::NameOf(type)));
    Look look{.TextKey = tip.at("text"),
        .Arrow = engine::EnumFrom<TooltipArrowLocation>(tip.at("arrow").get<std::string>()).value(),
        .Width = tip.value("width", 0.f)};
    if (tip.contains("widthOfBoard")) look.ShareOfBoard = tip["widthOfBoard"].at(device);
    if (tip.contains("offset")) look.Offset = ToVector(tip["offset"].at(device));
    if (tip.contains("beside")) look.OffsetBeside = ToVector(tip["beside"].at(device));
    return look;
}

void TooltipView::Show(Vector2 position, TooltipType type)
{
    m_moving.Kill();
    // Moved before anything is measured: RectOf gives the board relative to this object, so a rect
    // taken earlier would be off by the move.
    Place().SetPosition(position);
    const Look look = LookOf(type);
    m_text->SetKey(look.TextKey);
    const engine::Rect board = RectOf(*m_board);
    const float width = look.ShareOfBoard > 0 ? board.Width * look.ShareOfBoard : look.Width;
    const auto layOut = [&](TooltipArrowLocation arrow, Vector2 offset)
    {
        SetWidth(width);
        SetArrowLocation(arrow, offset);
        // How far the panel sticks out on the left. With the board starting at -200 and the panel
        // at -230 it is 30, so a panel 300 wide may then take 270 at most and its text wraps into
        // more lines.
        const float beyond = board.X - PanelRect().X;
        if (!look.OffsetBeside || beyond <= 0) return;

        SetWidth(PanelRect().Width - beyond);
        SetArrowLocation(arrow, offset);
    };
    layOut(look.Arrow, look.Offset);
    if (look.OffsetBeside)
    {
        // The dice come first, and only one of the two moves is made. Both put the arrow on the
        // panel's right edge, so that the panel lies left of the place; layOut narrows it again if
        // it now sticks out there.
        if (CoversDices())
            layOut(TooltipArrowLocation::RightTop, *look.OffsetBeside);
        else if (PanelRect().Right() > board.Right())
            layOut(TooltipArrowLocation::RightBottom, *look.OffsetBeside);
    }

    // Taken after the last layout, since that decides where the panel comes to rest; it starts 9
    // units below.
    const float restingY = m_panel->Place().LocalPosition().Y;
    m_group->Owner().SetActive(true);
    m_group->SetOpacity(0);
    m_panel->Place().SetLocalPosition(Vector2{m_panel->Place().LocalPosition().X, restingY + TipHideYOffset});
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_group, 1, AnimationDuration, ComeCurve))
                   .Join(Tween::MoveLocalY(m_panel, restingY, AnimationDuration, ComeCurve))
                   .RealTime();
}

void TooltipView::Hide(std::function<void()> onHidden)
{
    m_moving.Kill();
    // Reckoned from where the panel is now: one caught 4 units below its rest ends 13 below. This
    // doesn't add up, as the next Show sets the position anew.
    const float y = m_panel->Place().LocalPosition().Y + TipHideYOffset;
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_group, 0, AnimationDuration, ui::ControlsCurve()))
                   .Join(Tween::MoveLocalY(m_panel, y, AnimationDuration, ui::ControlsCurve()))
                   .RealTime()
                   .OnComplete(
                       [this, onHidden = std::move(onHidden)]
                       {
                           // Must come before the callback, which may show the next tip at once;
                           // the other way round, that tip would be switched off.
                           m_group->Owner().SetActive(false);
                           onHidden();
                       });
}

/// The panel takes no more of it than its text needs.
void TooltipView::SetWidth(float widest)
{
    constexpr Vector2 Margin{16, 12};

    const Vector2 text = m_text->Owner().Find<engine::Text>()->PreferredSize(widest - 2 * Margin.X);
    // With 300 allowed, the text is measured in 268. If it needs 120.4, the panel becomes 121 + 32
    // = 153 wide. Rounding up keeps the last word from wrapping for want of a fraction.
    m_panel->Place().SetSize({std::min(widest, std::ceil(text.X) + 2 * Margin.X), text.Y + 2 * Margin.Y});
}

void TooltipView::SetArrowLocation(TooltipArrowLocation location, Vector2 offset)
{
    const auto& arrow = TooltipSettings().at("arrows").at(std::string(engine::NameOf(location)));
    const Vector2 anchor = ToVector(arrow.at("anchor")), position = ToVector(arrow.at("position"));
    engine::Placement& place = m_arrow->Place();
    place.SetAnchors(anchor);
    place.SetAnchoredPosition(position);
    place.SetRotation(arrow.at("rotation"));

    // From the arrow's centre to its point, which is at the bottom when it isn't turned. At height
    // 20 that is (0, -10), and (10, 0) after a quarter turn counter-clockwise.
    const Vector2 tip = engine::Matrix::Place({}, place.Rotation(), {1, 1}).Turn({0, -place.Size().Y / 2});
    m_panel->Place().SetPivot(anchor);
    // Works back from the point to the panel. With no offset, the arrow at (30, -5) and its point
    // at (0, -10) from there, the panel goes to (-30, 15), which brings the point to (0, 0). The
    // division cancels this object's own scale, so the offset looks the same at any scale.
    m_panel->Place().SetLocalPosition(offset / Place().Scale().X - position - tip);
}

engine::Rect TooltipView::RectOf(const engine::Object& object) const
{
    const auto corners = object.Place().WorldCorners();
    const engine::Matrix fromWorld = Place().FromWorld();
    // Two opposite corners are enough as long as the object isn't turned against this one. They
    // are sorted below, since the conversion may swap them.
    const Vector2 a = fromWorld * corners[0], b = fromWorld * corners[2];
    return engine::Rect::Between(
        {std::min(a.X, b.X), std::min(a.Y, b.Y)}, {std::max(a.X, b.X), std::max(a.Y, b.Y)});
}

bool TooltipView::CoversDices() const
{
    const engine::Rect panel = PanelRect();
    // Dice that can't be seen don't push a tip aside.
    return std::ranges::any_of(m_board->FindAllBelow<DiceView>(),
        [&](const DiceView* dice) { return dice->IsSeen() && RectOf(dice->Owner()).Overlaps(panel); });
}

engine::Rect TooltipView::PanelRect() const
{
    const engine::Placement& panel = m_panel->Place();
    const engine::Rect own = panel.OwnRect();
    // The panel's position is that of its pivot, so the corner of its own rect has to be added.
    // This holds while the panel itself is neither scaled nor turned.
    const Vector2 corner = panel.LocalPosition().XY() + own.Min();
    return {corner.X, corner.Y, own.Width, own.Height};
}

} // namespace table

template struct engine::Registered<table::TooltipView>;
