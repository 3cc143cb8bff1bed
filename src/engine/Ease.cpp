#include "engine/Ease.h"

#include "engine/Type.h"

#include <numbers>

namespace engine
{

namespace
{

/// The way in of each family; the way out is the same, turned round.
double EaseIn(int family, double time, double overshoot)
{
    switch (family)
    {
    case 0:
        return time * time;
    case 1:
        return time * time * time;
    case 2:
        return time * time * time * time;
    case 3:
        return 1 - std::cos(time * std::numbers::pi / 2);
    case 4:
        return 1 - std::sqrt(1 - time * time);
    case 5:
        return (std::exp2(10 * time) - 1) / 1023;
    default:
        return time * time * ((overshoot + 1) * time - overshoot);
    }
}

} // namespace

Ease Ease::Bezier(double x1, double y1, double x2, double y2)
{
    Ease ease;
    ease.m_isBezier = true;
    ease.m_numbers = {std::clamp(x1, 0., 1.), y1, std::clamp(x2, 0., 1.), y2};
    return ease;
}

double Ease::operator()(double time) const
{
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (m_isBezier) return BezierAt(time);
    if (m_curve == Linear) return time;

    const int family = (m_curve - InQuad) / 3;
    const double overshoot = m_numbers[0];
    switch ((m_curve - InQuad) % 3)
    {
    case 0:
        return EaseIn(family, time, overshoot);
    case 1:
        return 1 - EaseIn(family, 1 - time, overshoot);
    default:
        // Half the way leaves half the room to shoot past, so it does so by more.
        return time < 0.5 ? EaseIn(family, 2 * time, overshoot * 1.525) / 2
                          : 1 - EaseIn(family, 2 - 2 * time, overshoot * 1.525) / 2;
    }
}

double Ease::BezierAt(double time) const
{
    const auto at = [](double place, double first, double second)
    {
        const double rest = 1 - place;
        return place * (3 * rest * (rest * first + place * second) + place * place);
    };
    const auto [x1, y1, x2, y2] = m_numbers;
    // x only grows along the curve. Newton's steps, or halves where those would leave the range.
    double low = 0, high = 1, place = time;
    for (int i = 0; i < 40; ++i)
    {
        const double miss = at(place, x1, x2) - time;
        if (std::abs(miss) < 1e-7) break;

        (miss > 0 ? high : low) = place;
        const double rest = 1 - place;
        const double slope = 3 * (rest * rest * x1 + 2 * rest * place * (x2 - x1) + place * place * (1 - x2));
        const double next = place - miss / slope;
        place = next > low && next < high ? next : (low + high) / 2;
    }
    return at(place, y1, y2);
}

void ReadValue(std::string_view text, Ease& ease, const ValueScope&)
{
    const std::size_t blank = text.find(' ');
    if (const auto curve = EnumFrom<Ease::Curve>(text.substr(0, blank)))
    {
        ease = *curve;
        if (blank == text.npos) return;

        std::array<float, 1> overshoot;
        ReadNumbers(text.substr(blank), overshoot);
        if (curve != Ease::OutBack) throw std::runtime_error("only OutBack takes a number");
        ease = Ease::OutBackBy(overshoot[0]);
        return;
    }
    std::array<float, 4> numbers;
    ReadNumbers(text, numbers);
    ease = Ease::Bezier(numbers[0], numbers[1], numbers[2], numbers[3]);
}

} // namespace engine
