#include "modules/events_core/StartConditions.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/common/DateTimer.h"

#include <algorithm>

namespace modules::events_core
{

namespace
{

class EventStartConditionDate final : public IEventStartCondition
{
public:
    enum class Sets
    {
        StartDate,
        Nothing,
    };

    EventStartConditionDate(engine::DateTime date, Sets sets) : m_date(date), m_sets(sets) {}

    std::optional<engine::DateTime> TryGetStartDate() const override
    {
        return m_sets == Sets::StartDate ? std::optional(m_date) : std::nullopt;
    }

private:
    void OnStart() override
    {
        m_timer.Start(m_date, [this] { Reach(); });
    }

    engine::DateTime m_date;
    Sets m_sets;
    common::DateTimer m_timer;
};

/// Looks again whenever something has changed.
template <class... Args>
class EventStartConditionState final : public IEventStartCondition
{
public:
    EventStartConditionState(std::function<bool()> isTrue, engine::EventSource<Args...>& changed)
        : m_isTrue(std::move(isTrue)), m_changed(changed)
    {
    }

private:
    void OnStart() override
    {
        m_subscription = m_changed.Subscribe([this](const Args&...) { Look(); });
        Look();
    }
    void Look()
    {
        if (!m_isTrue()) return;
        m_subscription.End();
        Reach();
    }

    std::function<bool()> m_isTrue;
    engine::EventSource<Args...>& m_changed;
    engine::Subscription m_subscription;
};

class EventStartConditionImpossibleToLaunch final : public IEventStartCondition
{
    void OnStart() override {}
};

} // namespace

void IEventStartCondition::Start(std::function<void()> onReached)
{
    m_onReached = std::move(onReached);
    OnStart();
}

void IEventStartCondition::Reach()
{
    m_isReached = true;
    const auto onReached = m_onReached; // it may destroy this object
    onReached();
}

EventStartConditionList SubControllerStartConditions::GetConditions(
    const persistence::Dictionary<std::uint32_t, std::uint32_t>& conditions) const
{
    EventStartConditionList list;
    for (const auto& [type, value] : conditions)
        if (auto condition = Make(EventConditionType(type), value)) list.push_back(std::move(condition));
    return list;
}

std::unique_ptr<IEventStartCondition> SubControllerStartConditions::Make(
    EventConditionType type, std::uint32_t value) const
{
    using Date = EventStartConditionDate;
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
        return std::make_unique<EventStartConditionState<std::uint32_t>>([&levels = m_levels, value]
            { return levels.CompletedLevelsCount() >= value; },
            m_levels.CompletedLevelsCountChanged());
    case EventConditionType::Sessions:
        return std::make_unique<EventStartConditionState<native_bridge::VellSessionState>>(
            [&app = m_app, value] { return app.SessionNumber() >= std::int64_t(value); },
            m_app.SessionStateChanged());
    case EventConditionType::Tutorial:
        return std::make_unique<EventStartConditionState<>>([&tutorial = m_tutorial]
            { return tutorial.IsTutorialCompleted(); },
            m_tutorial.TutorialCompleted());
    case EventConditionType::ImpossibleToLaunch:
        return std::make_unique<EventStartConditionImpossibleToLaunch>();
    }
    return nullptr;
}

void CommonEventStartConditions::Start(EventStartConditionList conditions, std::function<void()> onReached)
{
    const auto wait = std::make_shared<Wait>(std::move(conditions), std::move(onReached));
    m_wait = wait;
    if (wait->Conditions.empty()) return wait->OnReached();

    const auto look = [held = std::weak_ptr(wait)]
    {
        const auto wait = held.lock();
        if (wait && std::ranges::all_of(wait->Conditions, &IEventStartCondition::IsReached))
            std::exchange(wait->OnReached, [] {})();
    };
    for (const auto& condition : wait->Conditions)
    {
        if (wait.use_count() == 1) return; // the callback has aborted it
        condition->Start(look);
    }
}

std::optional<engine::DateTime> CommonEventStartConditions::TryGetStartDate() const
{
    std::optional<engine::DateTime> earliest;
    if (!m_wait) return earliest;

    for (const auto& condition : m_wait->Conditions)
        if (const auto date = condition->TryGetStartDate(); date && (!earliest || *date < *earliest))
            earliest = date;
    return earliest;
}

} // namespace modules::events_core
