/*
 * Plays the listed tweens at the Moving stage and drops the ended ones at the Cleaning stage, so a
 * killed tween stays listed until then. Callbacks may add tweens during either walk, which is why
 * both go by index and read the size anew.
 */
#include "engine/TweenScheduler.h"

#include "engine/Alarm.h"
#include "engine/Host.h"

namespace engine
{

TweenScheduler::TweenScheduler()
{
    m_stageReached = Host::Current().StageReached.Subscribe(
        [this](Host::Stage stage)
        {
            if (stage == Host::Stage::Moving) Update();
            if (stage == Host::Stage::Cleaning) CleanUp();
        });
}

TweenScheduler::~TweenScheduler()
{
    for (const auto& run : m_runs)
        run->Forget();
}

void TweenScheduler::Add(std::shared_ptr<TweenRun> run)
{
    run->StartedAt = run->Moment();
    m_runs.push_back(std::move(run));
}

void TweenScheduler::Update()
{
    if (m_runs.empty()) return;

    Host& host = Host::Current();
    const Time& time = host.GameTime();
    auto& alarm = host.State<Alarm>();
    // Without passing time the rate is 0 instead of a division by zero; a delta of 0.02 gives 50.
    const TweenPass game{time.Delta() > 0 ? 1. / time.Delta() : 0};
    const TweenPass real{time.RealDelta() > 0 ? 1. / time.RealDelta() : 0};
    // Runs from this index on were added during this pass. Those below Shortest wait for the next
    // one, or a tween that starts itself anew would keep the loop going.
    const std::size_t count = m_runs.size();
    for (std::size_t i = 0; i < m_runs.size(); ++i)
    {
        TweenRun& run = *m_runs[i];
        if (run.IsStep || run.PausedAt) continue;
        alarm.RingIn(0);
        // What a callback has just started goes on from its moment, or chains would lose time.
        if (i >= count && run.Total() < TweenRun::Shortest) continue;

        if (run.IsRealTime)
            run.Play(time.RealNow() - run.StartedAt, real);
        else
            run.Play(time.Now() - run.StartedAt, game);
    }
}

void TweenScheduler::CleanUp()
{
    const auto isOver = [](const auto& run) { return run->IsStep || run->IsKilled(); };
    bool hasEnded = false;
    for (std::size_t i = 0; i < m_runs.size(); ++i)
    {
        m_runs[i]->KillGone();
        hasEnded |= isOver(m_runs[i]);
    }
    if (!hasEnded) return;

    // Outside the list, since what callbacks held may start others as it goes.
    std::vector<std::shared_ptr<TweenRun>> ended;
    // These copies keep the runs alive after they leave the list. Steps only leave it, since their
    // sequence still needs their callbacks.
    std::ranges::copy_if(m_runs, std::back_inserter(ended), isOver);
    std::erase_if(m_runs, isOver);
    for (const auto& run : ended)
        if (!run->IsStep) run->Forget();
}

} // namespace engine
