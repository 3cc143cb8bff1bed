/*
 * Draws a bridge-shaped arrow between two checkers, with dots and a counter on its line, and fades
 * it in and out. Show first lays out the parts and then animates them, while Hide fades them and
 * switches both groups off. Both replace the tween in m_moving, so one animation runs at a time.
 * The dots are kept and reused from one showing to the next.
 */
#include "table/tutorial/CheckersArrowAnimation.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace table
{

using engine::Tween;
using engine::Vector2;

namespace
{

// Seconds.
constexpr float ArrowFadeDuration = 0.3f;
constexpr float IndicatorsDelay = 0.1f;
constexpr float IndicatorsShowDuration = 0.2f;
constexpr float IndicatorsHideDuration = 0.35f;

constexpr float StartIndicatorsScale = 0.16f;
constexpr float HeadOverlap = 2;
constexpr float CounterHeight = 18; // above the line

} // namespace

void CheckersArrowAnimation::OnCreated()
{
    // The template's own dot is the first of the list, so copies are needed only from the second
    // on.
    m_dots.push_back(m_dot.Get());
    m_arrow->Owner().SetActive(false);
    m_indicators->Owner().SetActive(false);
}

void CheckersArrowAnimation::Show(Vector2 from, Vector2 to, const std::vector<Vector2>& passed)
{
    const float scale = Place().Scale().X; // its parts are drawn for phones
    // PlaceArrow sets m_lineY, which PlaceDots reads, so this order matters. Places are divided by
    // the scale because the parts lie inside the scaled object.
    PlaceArrow(from / scale, to / scale);
    PlaceDots(passed, scale);
    // The target counts as well as the points passed: five passed points show 6.
    m_counterText->SetText(fmt::to_string(passed.size() + 1));

    // A Hide that is still running would otherwise switch the groups off at its end, under the new
    // arrow.
    m_moving.Kill();
    for (engine::CanvasGroup* group : {m_arrow.Get(), m_indicators.Get()})
    {
        group->Owner().SetActive(true);
        group->SetOpacity(0);
    }
    const engine::Sequence sequence(*this);
    sequence.Append(Tween::Fade(m_arrow, 1, ArrowFadeDuration, ui::ControlsCurve()))
        .Insert(IndicatorsDelay, Tween::Fade(m_indicators, 1, IndicatorsShowDuration, ui::ControlsCurve()));
    std::vector<engine::Object*> growing = m_dots;
    growing.push_back(m_counter.Get());
    for (engine::Object* indicator : growing)
    {
        indicator->Place().SetScale(StartIndicatorsScale);
        sequence.Insert(
            IndicatorsDelay, Tween::Scale(*indicator, 1, IndicatorsShowDuration, ui::ControlsCurve()));
    }
    m_moving = sequence;
}

void CheckersArrowAnimation::Hide()
{
    m_moving.Kill();
    // The indicators start at 0.1 s and take 0.35 s, so they end at 0.45 s, after the arrow's 0.3
    // s. The groups are switched off only after both fades.
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_arrow, 0, ArrowFadeDuration, ui::ControlsCurve()))
                   .Insert(IndicatorsDelay,
                       Tween::Fade(m_indicators, 0, IndicatorsHideDuration, ui::ControlsCurve()))
                   .Call(
                       [this]
                       {
                           m_arrow->Owner().SetActive(false);
                           m_indicators->Owner().SetActive(false);
                       });
}

void CheckersArrowAnimation::PlaceArrow(Vector2 from, Vector2 to)
{
    // The line clears the higher of the two checkers. With heights 10 and 40 and the default
    // offsets it lies at 40 + 23 + 51 = 114.
    const float lineY = std::max(from.Y, to.Y) + m_checkerOffset + m_height;
    const float middleX = (from.X + to.X) / 2;

    engine::Placement& bridge = m_bridge->Place();
    const Vector2 line = m_sourceLeg->Place().Size(); // as wide as all lines
    // One line width more than the distance, so the bridge reaches the outer edges of both legs,
    // whichever way the checker goes.
    bridge.SetSize({std::abs(to.X - from.X) + line.X, bridge.Size().Y});
    // The bridge's upper edge lies half a line above lineY. With lineY 114, a line width of 4 and
    // a bridge 20 high, its middle is at 106 and it spans 96 to 116; the legs then hang from 96.
    bridge.SetLocalPosition(Vector2{middleX, lineY + line.X / 2 - bridge.Size().Y / 2});
    const float legsTop = lineY + line.X / 2 - bridge.Size().Y;
    const auto placeLeg = [&](engine::Object& leg, Vector2 checker)
    {
        // A leg is placed by its middle: from 96 down to a checker at 10 it ends at 33, is 63 long
        // and has its middle at 64.5.
        const float end = checker.Y + m_checkerOffset;
        leg.Place().SetSize({line.X, legsTop - end});
        leg.Place().SetLocalPosition(Vector2{checker.X, (legsTop + end) / 2});
    };
    placeLeg(*m_sourceLeg, from);
    placeLeg(*m_targetLeg, to);
    m_head->Place().SetLocalPosition(Vector2{to.X, to.Y + m_checkerOffset + HeadOverlap});
    m_counter->Place().SetLocalPosition(Vector2{middleX, lineY + CounterHeight});
    m_lineY = lineY;
}

void CheckersArrowAnimation::PlaceDots(const std::vector<Vector2>& passed, float scale)
{
    // The list only grows. Dots beyond the passed points are switched off below and wait for a
    // longer way.
    while (m_dots.size() < passed.size())
        m_dots.push_back(&engine::Copy(*m_dot, *m_dot->Parent()));
    for (std::size_t i = 0; i < m_dots.size(); ++i)
    {
        m_dots[i]->SetActive(i < passed.size());
        // Only X is divided here, since m_lineY was worked out from places that were already
        // scaled.
        if (i < passed.size()) m_dots[i]->Place().SetLocalPosition(Vector2{passed[i].X / scale, m_lineY});
    }
}

} // namespace table

template struct engine::Registered<table::CheckersArrowAnimation>;
