#include "modules/liveops/screens/LiveOpsDetectableComponent.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace modules::liveops
{

namespace
{

struct DetectableComponents
{
    std::vector<const LiveOpsDetectableComponent*> Instances;
};

std::vector<const LiveOpsDetectableComponent*>& DetectableInstances()
{
    return engine::Host::Current().State<DetectableComponents>().Instances;
}

} // namespace

void LiveOpsDetectableComponent::OnCreated()
{
    DetectableInstances().push_back(this);
}

void LiveOpsDetectableComponent::OnDestroyed()
{
    std::erase(DetectableInstances(), this);
}

const LiveOpsDetectableComponent* LiveOpsDetectableComponent::Find(std::string_view id)
{
    const auto& all = DetectableInstances();
    const auto found = std::ranges::find(all, id, &LiveOpsDetectableComponent::m_id);
    return found == all.end() ? nullptr : *found;
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsDetectableComponent>;
