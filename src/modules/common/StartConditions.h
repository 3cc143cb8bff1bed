#pragma once

#include "engine/DateTime.h"
#include "engine/Event.h"
#include "modules/common/DateTimer.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace modules::common
{

/// Something that an event waits for. What has come true once stays so.
class IStartCondition
{
public:
    virtual ~IStartCondition() = default;

    bool IsReached() const { return m_isReached; }
    /// Calls back once, perhaps inside this call. Its wait ends with it.
    void Start(std::function<void()> onReached);
    /// Of the event, when the condition sets it. Known once it has started.
    virtual std::optional<engine::DateTime> TryGetStartDate() const { return {}; }

protected:
    virtual void OnStart() = 0;
    void Reach();

private:
    std::function<void()> m_onReached;
    bool m_isReached = false;
};

using StartConditionList = std::vector<std::unique_ptr<IStartCondition>>;

/// On the device's own clock.
class StartConditionDate final : public IStartCondition
{
public:
    enum class Sets
    {
        StartDate,
        Nothing,
    };

    StartConditionDate(engine::DateTime date, Sets sets) : m_date(date), m_sets(sets) {}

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
    DateTimer m_timer;
};

/// Looks again whenever something has changed.
template <class... Args>
class StartConditionState final : public IStartCondition
{
public:
    StartConditionState(std::function<bool()> isTrue, engine::EventSource<Args...>& changed)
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

/// All that an event waits for. It may be aborted, started anew or destroyed from its own callback.
class StartConditions
{
public:
    /// Calls back once all of them are reached, perhaps inside this call; without any, at once.
    void Start(StartConditionList conditions, std::function<void()> onReached);
    void Abort() { m_wait.reset(); }
    /// The earliest one that a condition sets.
    std::optional<engine::DateTime> TryGetStartDate() const;

private:
    struct Wait
    {
        StartConditionList Conditions;
        std::function<void()> OnReached;
    };

    std::shared_ptr<Wait> m_wait;
};

} // namespace modules::common
