#pragma once

#include <array>
#include <string_view>

namespace engine
{

class ValueScope;

/// How a motion spreads over its time: takes the share of time that has passed, gives the share of the way.
/// Both begin at 0 and end at exactly 1; between them the way may leave that range.
class Ease
{
public:
    enum Curve : int
    {
        Linear,
        InQuad,
        OutQuad,
        InOutQuad,
        InCubic,
        OutCubic,
        InOutCubic,
        InQuart,
        OutQuart,
        InOutQuart,
        InSine,
        OutSine,
        InOutSine,
        InCirc,
        OutCirc,
        InOutCirc,
        InExpo,
        OutExpo,
        InOutExpo,
        InBack,
        OutBack,
        InOutBack,
    };

    constexpr Ease(Curve curve = OutQuad) : m_curve(curve) {}
    /// Shoots past its end and comes back; `OutBack` alone does so by 1.70158, which is a tenth of the way.
    static constexpr Ease OutBackBy(double overshoot)
    {
        Ease ease(OutBack);
        ease.m_numbers[0] = overshoot;
        return ease;
    }
    /// From (0, 0) to (1, 1) with two control points, whose x lies between 0 and 1.
    static Ease Bezier(double x1, double y1, double x2, double y2);

    double operator()(double time) const;
    bool IsLinear() const { return m_curve == Linear && !m_isBezier; }

    bool operator==(const Ease&) const = default;

private:
    double BezierAt(double time) const;

    Curve m_curve;
    bool m_isBezier = false;
    /// The overshoot, or the control points.
    std::array<double, 4> m_numbers{1.70158};
};

/// "OutCubic", "OutBack 2", or the four numbers of a Bézier curve: "0.25 0.1 0.25 1".
void ReadValue(std::string_view text, Ease& ease, const ValueScope&);

} // namespace engine
