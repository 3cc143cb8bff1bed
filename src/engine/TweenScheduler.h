#pragma once

#include "engine/Event.h"
#include "engine/TweenRun.h"

#include <vector>

namespace engine
{

/// Runs all tweens of a host that are no steps, in the order of their making.
class TweenScheduler
{
public:
    TweenScheduler();
    ~TweenScheduler();
    TweenScheduler(const TweenScheduler&) = delete;
    TweenScheduler& operator=(const TweenScheduler&) = delete;

    void Add(std::shared_ptr<TweenRun> run);
    const std::vector<std::shared_ptr<TweenRun>>& Runs() const { return m_runs; }

private:
    void Update();
    void CleanUp();

    std::vector<std::shared_ptr<TweenRun>> m_runs;
    Subscription m_stageReached;
};

} // namespace engine
