#pragma once

#include "engine/Ease.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Each names the way of the motion, whichever window moves.
enum class VSwipeAnimationType
{
    FromLeftToRight = 0,
    FromRightToLeft = 1,
    /// Upwards.
    Down = 2,
    /// Downwards.
    DownUp = 3,
};

/// The new window slides over the old one.
class WindowSwipeTransitionForward final : public IWindowTransition
{
public:
    WindowSwipeTransitionForward(VSwipeAnimationType type, float duration)
        : m_type(type), m_duration(duration)
    {
    }
    Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) override;

private:
    VSwipeAnimationType m_type;
    float m_duration;
};

/// The old window slides off the new one.
class WindowSwipeTransitionBack final : public IWindowTransition
{
public:
    WindowSwipeTransitionBack(VSwipeAnimationType type, float duration) : m_type(type), m_duration(duration)
    {
    }
    Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) override;

private:
    VSwipeAnimationType m_type;
    float m_duration;
};

enum class VellTransitionType
{
    Forward = 0,
    Back = 1,
};

enum class VellTransitionDirection
{
    FromLeftToRight = 0,
    FromRightToLeft = 1,
    UpToDown = 2,
    DownToUp = 3,
};

/// Slides the content of a window: forward the new one's in, back the old one's out.
class VellTransition : public IWindowTransition
{
public:
    static constexpr float AnimationDuration = 0.3f;

    VellTransition(VellTransitionType type, VellTransitionDirection direction)
        : m_type(type), m_direction(direction)
    {
    }
    Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) override;

protected:
    VellTransitionType Type() const { return m_type; }

private:
    VellTransitionType m_type;
    VellTransitionDirection m_direction;
};

/// Also darkens the window that lies under the moving one.
class VellTransitionWithFading final : public VellTransition
{
public:
    using VellTransition::VellTransition;
    Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) override;
};

enum class ModalOpenType
{
    /// A sheet rises over the current window.
    New = 0,
    /// One sheet's content takes the place of another's.
    Change = 1,
};

/// Sheets that rise from the lower edge and push the one below back.
class ModalWindowTransition final : public IWindowTransition
{
public:
    static constexpr float AnimationDuration = 0.3f;
    static constexpr float NavigationBarColorChangedDuration = 0.15f;
    static constexpr float NavigationBarColorChangedDelay = 0.15f;
    static constexpr float ScaleFactor = 0.95f;
    static constexpr float Offset = 12;

    ModalWindowTransition(VellTransitionType type, ModalOpenType openType)
        : m_type(type), m_openType(openType)
    {
    }
    Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) override;

private:
    Action ForwardNew(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) const;
    Action ForwardChange(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) const;
    Action BackNew(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) const;
    Action BackChange(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) const;

    VellTransitionType m_type;
    ModalOpenType m_openType;
};

} // namespace ui
