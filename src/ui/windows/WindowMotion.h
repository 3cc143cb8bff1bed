#pragma once

#include "ui/windows/WindowContracts.h"

#include <memory>

namespace ui
{

/// The running show or hide of one window. However it ends, its logic and its completion run exactly once.
class WindowMotion
{
public:
    void Show(IShowAnimation& animation, Action logic, Action onComplete);
    void Hide(IHideAnimation& animation, Action logic, Action onComplete);
    /// Stops it where it stands; what is left of logic and completion runs now.
    void End();
    bool IsRunning() const { return m_running != nullptr; }

private:
    struct Running
    {
        Action Logic;
        Action OnComplete;
        Action Stop;

        void RunLogic();
    };

    std::shared_ptr<Running> Begin(Action logic, Action onComplete, Action stop);
    Action LogicOf(std::shared_ptr<Running> running);
    Action CompletionOf(std::shared_ptr<Running> running);

    std::shared_ptr<Running> m_running;
};

/// For a motion of a window's own making: the first call runs the action, later ones do nothing.
Action Once(Action action);

/// One window that fails must not hold the others: the error is told, and `otherwise` follows at once.
void Attempt(const Action& call, const Action& otherwise = nullptr);

} // namespace ui
