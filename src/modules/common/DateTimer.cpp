#include "modules/common/DateTimer.h"

#include "core/PersistentComponent.h"
#include "core/VTime.h"
#include "engine/Alarm.h"

namespace modules::common
{

struct DateTimer::Wait
{
    engine::DateTime Date;
    std::function<void()> Callback;
};

class DateTimer::Waits final : public engine::Component, public engine::IEveryFrame
{
public:
    void Add(const std::shared_ptr<Wait>& wait) { m_waits.push_back(wait); }

    void OnFrame() override
    {
        if (m_waits.empty()) return;

        const engine::DateTime now = core::VTime::Now();
        std::erase_if(m_waits, [](const auto& wait) { return wait.expired() || !wait.lock()->Callback; });
        for (const auto& held : std::vector(m_waits)) // callbacks start and stop timers
        {
            const auto wait = held.lock();
            if (!wait || !wait->Callback) continue;

            GetHost().State<engine::Alarm>().RingIn(wait->Date.SecondsSince(now));
            if (now >= wait->Date) std::exchange(wait->Callback, nullptr)();
        }
    }

private:
    std::vector<std::weak_ptr<Wait>> m_waits;
};

void DateTimer::Start(engine::DateTime date, std::function<void()> callback)
{
    if (IsRunning() && m_wait->Date == date) return;

    Stop();
    if (core::VTime::Now() >= date)
    {
        callback();
        return;
    }
    m_wait = std::make_shared<Wait>(date, std::move(callback));
    core::PersistentComponent<Waits>().Add(m_wait);
}

bool DateTimer::IsRunning() const
{
    return m_wait && m_wait->Callback;
}

void DateTimer::CheckAll()
{
    core::PersistentComponent<Waits>().OnFrame();
}

} // namespace modules::common
