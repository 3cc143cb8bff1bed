#pragma once

#include "modules/holidays/screen/HolidayScreenHelper.h"
#include "modules/holidays/screen/HolidayScreenView.h"

namespace modules::holidays
{

/// What happens on the screen of an event when it has opened.
class HolidayScreenAnimation
{
public:
    virtual ~HolidayScreenAnimation() = default;

    /// Before the screen is seen.
    virtual void InitLevelsPanel() = 0;
    /// It is, and nothing covers it.
    virtual void StartAnimation() = 0;
    virtual void OnHide() {}
    /// It goes on below whatever covers the screen.
    virtual bool IsRunning() const { return false; }
};

/// There is nothing left to play.
class HolidayScreenAnimationCompleted final : public HolidayScreenAnimation
{
public:
    explicit HolidayScreenAnimationCompleted(HolidayScreenView& view) : m_view(view) {}

    void InitLevelsPanel() override { m_view.LevelsPanel().Owner().SetActive(false); }
    void StartAnimation() override {}

private:
    HolidayScreenView& m_view;
};

/// The strip moves on to the present stage, whose ring fills up.
class HolidayScreenAnimationNoNewItems final : public HolidayScreenAnimation
{
public:
    HolidayScreenAnimationNoNewItems(HolidayScreenView& view, Holiday& event);

    void InitLevelsPanel() override;
    void StartAnimation() override;

private:
    HolidayScreenView& m_view;
    LevelsPanelData m_stages;
};

} // namespace modules::holidays
