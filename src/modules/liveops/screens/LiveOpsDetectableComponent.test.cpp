#include "modules/liveops/screens/LiveOpsDetectableComponent.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/Text.h"

namespace modules::liveops
{

TEST_CASE("LiveOpsDetectableComponent: is found by its id as long as it is there")
{
    engine::TestHost host;
    const auto find = [] { return LiveOpsDetectableComponent::GetComponent<engine::Text>("play_button"); };
    CHECK(find() == nullptr);
    engine::DefineTemplate(
        "detectable_test", R"(<Object><Text/><LiveOpsDetectableComponent Id="play_button"/></Object>)");
    engine::Object& first = engine::MakeFromTemplate("detectable_test", host.Make());
    engine::Object& second = engine::MakeFromTemplate("detectable_test", host.Make());
    CHECK(find() == first.Find<engine::Text>());
    first.Destroy();
    host.Frames();
    CHECK(find() == second.Find<engine::Text>());
}

} // namespace modules::liveops
