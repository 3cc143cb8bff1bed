#include "native_bridge/VellAbController.h"

#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/IConfigController.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/VellDispatcher.h"
#include "native_bridge/VellInitializationException.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

namespace native_bridge
{

namespace
{

constexpr float AbTimeout = 3;

} // namespace

std::vector<core::TypeId> VellAbController::WaitsFor() const
{
    return core::TypesOf<IVellAppController, IConfigController>();
}

void VellAbController::OnInitialize()
{
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data)
        {
            if (message == "VABTestUpdated") OnAbTestsUpdated(data);
        });
    AndroidInvoker::CallStatic(AndroidModule::Ab, "AbTestInit");
    m_wait = core::InvokeAction(
        core::RoutineRunner::Instance(),
        [this]
        {
            if (!IsInitialized()) SetInitialized();
        },
        AbTimeout, core::DelayTime::Real);
}

void VellAbController::OnAbTestsUpdated(const std::string& json)
{
    persistence::Dictionary<std::string, std::string> groups;
    if (!persistence::FromJson(json, groups))
    {
        VellMontAnalytics::WrappersException(
            "[ab]", HandledExceptionReason::parse_error, "abTestsJson", json);
        groups.Clear();
    }

    bool isChanged = false;
    for (const auto& [test, group] : groups)
    {
        const std::string* known = m_groups.Find(test);
        if (known && *known == group) continue;
        m_groups[test] = group;
        isChanged = true;
    }

    const bool isFirst = !IsInitialized();
    if (isFirst) SetInitialized();
    if (isFirst || isChanged) m_actualGroupsUpdated.Raise(ActualGroups());
}

std::optional<std::string> VellAbController::GetGroup(const std::string& testName) const
{
    if (!IsInitialized())
        throw VellInitializationException("Application needs to wait for event AllTestsStarted");

    const std::string* group = m_groups.Find(testName);
    return group ? std::optional(*group) : std::nullopt;
}

std::vector<std::string> VellAbController::ActualGroups() const
{
    std::vector<std::string> groups;
    for (const auto& [test, group] : m_groups)
        if (!group.empty()) groups.push_back(group);
    return groups;
}

} // namespace native_bridge
