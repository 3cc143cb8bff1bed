#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Routine.h"
#include "native_bridge/IVellAbController.h"
#include "persistence/records/Collections.h"

namespace native_bridge
{

/// Ready with the first message about the groups, whatever it says; 3 seconds after the start without one.
class VellAbController final : public IVellAbController, public core::VInitializeBase
{
public:
    ~VellAbController() override { m_wait.Stop(); }

    std::vector<core::TypeId> WaitsFor() const override;

    std::optional<std::string> GetGroup(const std::string& testName) const override;
    std::vector<std::string> ActualGroups() const override;
    engine::EventSource<const std::vector<std::string>&>& ActualGroupsUpdated() override
    {
        return m_actualGroupsUpdated;
    }

private:
    void OnInitialize() override;
    void OnAbTestsUpdated(const std::string& json);

    persistence::Dictionary<std::string, std::string> m_groups; ///< by test
    engine::RoutineHandle m_wait;
    engine::Event<VellAbController, const std::vector<std::string>&> m_actualGroupsUpdated;
    engine::Subscription m_nativeMessages;
};

} // namespace native_bridge
