#pragma once

#include "modules/event_preparation/screen/EventPreparationScreenHelper.h"
#include "modules/event_preparation/screen/EventPreparationScreenView.h"

namespace modules::event_preparation
{

/// What happens on the screen of an event when it has opened.
class EventPreparationScreenAnimation
{
public:
    virtual ~EventPreparationScreenAnimation() = default;

    /// Before the screen is seen.
    virtual void InitLevelsPanel() = 0;
    /// It is, and nothing covers it.
    virtual void StartAnimation() = 0;
    virtual void OnHide() {}
    /// It goes on below whatever covers the screen.
    virtual bool IsRunning() const { return false; }
};

/// There is nothing left to play.
class EventPreparationScreenAnimationCompleted final : public EventPreparationScreenAnimation
{
public:
    explicit EventPreparationScreenAnimationCompleted(EventPreparationScreenView& view) : m_view(view) {}

    void InitLevelsPanel() override { m_view.LevelsPanel().Owner().SetActive(false); }
    void StartAnimation() override {}

private:
    EventPreparationScreenView& m_view;
};

/// The strip moves on to the present stage, whose ring fills up.
class EventPreparationScreenAnimationNoNewItems final : public EventPreparationScreenAnimation
{
public:
    EventPreparationScreenAnimationNoNewItems(EventPreparationScreenView& view, PreparationEvent& event);

    void InitLevelsPanel() override;
    void StartAnimation() override;

private:
    EventPreparationScreenView& m_view;
    LevelsPanelData m_stages;
};

} // namespace modules::event_preparation
