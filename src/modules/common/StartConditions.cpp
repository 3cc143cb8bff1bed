#include "modules/common/StartConditions.h"

#include <algorithm>

namespace modules::common
{

void IStartCondition::Start(std::function<void()> onReached)
{
    m_onReached = std::move(onReached);
    OnStart();
}

void IStartCondition::Reach()
{
    m_isReached = true;
    const auto onReached = m_onReached; // it may destroy this object
    onReached();
}

void StartConditions::Start(StartConditionList conditions, std::function<void()> onReached)
{
    const auto wait = std::make_shared<Wait>(std::move(conditions), std::move(onReached));
    m_wait = wait;
    if (wait->Conditions.empty()) return wait->OnReached();

    const auto look = [held = std::weak_ptr(wait)]
    {
        const auto wait = held.lock();
        if (wait && std::ranges::all_of(wait->Conditions, &IStartCondition::IsReached))
            std::exchange(wait->OnReached, [] {})();
    };
    for (const auto& condition : wait->Conditions)
    {
        if (wait.use_count() == 1) return; // the callback has aborted it
        condition->Start(look);
    }
}

std::optional<engine::DateTime> StartConditions::TryGetStartDate() const
{
    std::optional<engine::DateTime> earliest;
    if (!m_wait) return earliest;

    for (const auto& condition : m_wait->Conditions)
        if (const auto date = condition->TryGetStartDate(); date && (!earliest || *date < *earliest))
            earliest = date;
    return earliest;
}

} // namespace modules::common
