/*
 * Builds a small tree from a template and checks the opacity and touches that PaintOrder collects
 * for its pictures. The outer group fades to half and lets touches through. The inner one ignores
 * its parents and so starts afresh.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/PaintOrder.h"

namespace engine
{

TEST_CASE("CanvasGroup: fades its object's own picture, too, wherever its tag stands")
{
    // Both orders of the tags must give the same result.
    for (const char* parts : {"<Image/><CanvasGroup {}/>", "<CanvasGroup {}/><Image/>"})
    {
        CAPTURE(std::string_view(parts));
        TestHost test;
        const std::string faded = fmt::format(fmt::runtime(parts), "Opacity=\"0.5\" BlocksTouches=\"false\"");
        const std::string own = fmt::format(fmt::runtime(parts), "IgnoresParents=\"true\"");
        DefineTemplate("faded", fmt::format("<Object><Canvas/>{}<Object><Image/></Object><Object>{}</Object>"
                                            "</Object>",
                                    faded, own));
        PaintOrder order;
        order.Collect({&MakeFromTemplate("faded", test.Make())});
        REQUIRE(order.Items().size() == 3);
        for (std::size_t i = 0; i < 3; ++i)
        {
            // The first two pictures, on the root and on a plain child, follow the outer group;
            // the third has the inner group beside it.
            CHECK(order.Items()[i].Opacity == (i == 2 ? 1 : 0.5f));
            CHECK(order.Items()[i].TakesTouches == (i == 2));
        }
    }
}

} // namespace engine
