/*
 * Tests the curves in two ways: a sweep over the enumeration checks the ends and the symmetry
 * between curves, and a table checks single points against known results.
 */
#include "engine/Ease.h"
#include "engine/EnumNames.h"

#include <doctest/doctest.h>

namespace engine
{

TEST_CASE("Ease: every curve goes from 0 to 1, and turned round its way in is its way out")
{
    const auto near = [](double value) { return doctest::Approx(value).epsilon(1e-6); };
    for (int curve = Ease::Linear; curve <= Ease::InOutBack; ++curve)
    {
        CAPTURE(NameOf(Ease::Curve(curve)));
        const Ease ease = Ease::Curve(curve);
        CHECK(ease(-1) == 0);
        CHECK(ease(0) == 0);
        // Close to an end a steep curve has already moved: OutCirc gives about sqrt(2e-9) = 4.5e-5
        // here, which the tolerance still admits.
        CHECK(ease(1e-9) == doctest::Approx(0).epsilon(1e-4));
        CHECK(ease(1 - 1e-9) == doctest::Approx(1).epsilon(1e-4));
        CHECK(ease(1) == 1);
        // After Linear the curves come in threes of in, out and in-out, so remainder 0 mirrors
        // itself and remainder 1 is mirrored by the next value: InQuad(0.3) is 0.09, OutQuad(0.7)
        // is 0.91. New curves must keep this order.
        if (curve % 3 == 0) CHECK(ease(0.3) == near(1 - ease(0.7)));
        if (curve % 3 == 1) CHECK(ease(0.3) == near(1 - Ease(Ease::Curve(curve + 1))(0.7)));
    }
}

TEST_CASE("Ease: known places")
{
    struct Case
    {
        std::string_view Name;
        Ease Curve;
        double Time;
        double Way;
    };
    // OutBackBy(2) at 0.5, for example, is 1 - 3 * 0.125 + 2 * 0.25 = 1.125.
    const Case cases[] = {
        {"quad", Ease::OutQuad, 0.5, 0.75},
        {"cubic", Ease::InOutCubic, 0.25, 0.0625},
        {"quart", Ease::InQuart, 0.5, 0.0625},
        {"sine", Ease::OutSine, 1. / 3, 0.5},
        {"circ", Ease::InCirc, 0.6, 0.2},
        {"expo", Ease::OutExpo, 0.5, 0.96969},
        {"a tenth beyond the end", Ease::OutBack, 0.57989, 1.1},
        {"further beyond", Ease::OutBackBy(2), 0.5, 1.125},
        {"a straight Bézier curve", Ease::Bezier(0.2, 0.2, 0.7, 0.7), 0.3, 0.3},
        {"in and out", Ease::Bezier(0.42, 0, 0.58, 1), 0.5, 0.5},
        {"control points at the sides", Ease::Bezier(0, 1, 1, 0), 0.5, 0.5},
        {"a Bézier curve that shoots past", Ease::Bezier(0.23, 1.56, 0.57, 1.24), 0.425, 1.175},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(c.Curve(c.Time) == doctest::Approx(c.Way).epsilon(1e-4));
    }
}

} // namespace engine
