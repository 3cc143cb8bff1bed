#pragma once

#include "engine/DateTime.h"

#include <functional>
#include <memory>

namespace modules::common
{

/// Calls back when a date has come on the device's own clock, also when that has been set. Whoever waits for
/// several things has a timer for each; its wait ends with it.
class DateTimer
{
public:
    /// Calls back inside this call when the date has come already. One that waits for this very date goes on
    /// waiting.
    void Start(engine::DateTime date, std::function<void()> callback);
    void Stop() { m_wait.reset(); }
    bool IsRunning() const;

    /// Those that are due call back now, in the order in which they were started; else it happens in the next
    /// frame.
    static void CheckAll();

private:
    struct Wait;
    class Waits;

    std::shared_ptr<Wait> m_wait;
};

} // namespace modules::common
