#include "ui/windows/WindowMotion.h"

#include "engine/Log.h"

namespace ui
{

void WindowMotion::Running::RunLogic()
{
    if (const Action logic = std::exchange(Logic, nullptr)) logic();
}

std::shared_ptr<WindowMotion::Running> WindowMotion::Begin(Action logic, Action onComplete, Action stop)
{
    End();
    m_running = std::make_shared<Running>(Running{std::move(logic), std::move(onComplete), std::move(stop)});
    return m_running;
}

Action WindowMotion::LogicOf(std::shared_ptr<Running> running)
{
    return [running] { running->RunLogic(); };
}

Action WindowMotion::CompletionOf(std::shared_ptr<Running> running)
{
    return [this, running]
    {
        if (m_running != running) return;

        m_running = nullptr;
        running->RunLogic();
        if (running->OnComplete) running->OnComplete();
    };
}

void WindowMotion::Show(IShowAnimation& animation, Action logic, Action onComplete)
{
    const auto running =
        Begin(std::move(logic), std::move(onComplete), [&animation] { animation.StopShow(); });
    const Action complete = CompletionOf(running);
    Attempt([&] { animation.PlayShow(LogicOf(running), complete); }, complete);
}

void WindowMotion::Hide(IHideAnimation& animation, Action logic, Action onComplete)
{
    const auto running =
        Begin(std::move(logic), std::move(onComplete), [&animation] { animation.StopHide(); });
    const Action complete = CompletionOf(running);
    Attempt([&] { animation.PlayHide(LogicOf(running), complete); }, complete);
}

void WindowMotion::End()
{
    const auto running = std::exchange(m_running, nullptr);
    if (!running) return;

    Attempt(running->Stop);
    running->RunLogic();
    if (running->OnComplete) running->OnComplete();
}

void Attempt(const Action& call, const Action& otherwise)
{
    try
    {
        call();
    }
    catch (...)
    {
        engine::LogCurrentException("A window failed");
        if (otherwise) otherwise();
    }
}

Action Once(Action action)
{
    return [left = std::make_shared<Action>(std::move(action))]
    {
        if (const Action call = std::exchange(*left, nullptr)) call();
    };
}

} // namespace ui
