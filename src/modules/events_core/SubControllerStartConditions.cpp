#include "modules/events_core/SubControllerStartConditions.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"

namespace modules::events_core
{

namespace
{

class EventStartConditionImpossibleToLaunch final : public common::IStartCondition
{
    void OnStart() override {}
};

} // namespace

common::StartConditionList SubControllerStartConditions::GetConditions(
    const Configured& conditions, Configured* unknown) const
{
    common::StartConditionList list;
    for (const auto& [type, value] : conditions)
        if (auto condition = Make(EventConditionType(type), value))
            list.push_back(std::move(condition));
        else if (unknown)
            (*unknown)[type] = value;
    return list;
}

std::unique_ptr<common::IStartCondition> SubControllerStartConditions::Make(
    EventConditionType type, std::uint32_t value) const
{
    using Date = common::StartConditionDate;
    const engine::DateTime date = core::FromUnixTimestamp(value);
    switch (type)
    {
    case EventConditionType::DateLocal:
        return std::make_unique<Date>(date, Date::Sets::StartDate);
    case EventConditionType::DateUtc:
    {
        const int offset = engine::Host::Current().WorldClock().OffsetAt(core::VTime::UtcNow());
        return std::make_unique<Date>(date.AddSeconds(offset), Date::Sets::StartDate);
    }
    case EventConditionType::Days:
    {
        constexpr double SevenHours = 7 * 3600;
        const engine::DateTime installed = m_app.InstallDate().Date();
        return std::make_unique<Date>(installed.AddSeconds(SevenHours).AddDays(value), Date::Sets::Nothing);
    }
    case EventConditionType::Levels:
        return std::make_unique<common::StartConditionState<std::uint32_t>>([&levels = m_levels, value]
            { return levels.CompletedLevelsCount() >= value; },
            m_levels.CompletedLevelsCountChanged());
    case EventConditionType::Sessions:
        return std::make_unique<common::StartConditionState<native_bridge::VellSessionState>>(
            [&app = m_app, value] { return app.SessionNumber() >= std::int64_t(value); },
            m_app.SessionStateChanged());
    case EventConditionType::Tutorial:
        return std::make_unique<common::StartConditionState<>>([&tutorial = m_tutorial]
            { return tutorial.IsTutorialCompleted(); },
            m_tutorial.TutorialCompleted());
    case EventConditionType::ImpossibleToLaunch:
        return std::make_unique<EventStartConditionImpossibleToLaunch>();
    }
    return nullptr;
}

} // namespace modules::events_core
