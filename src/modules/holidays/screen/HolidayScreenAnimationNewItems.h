#pragma once

#include "modules/holidays/screen/HolidayScreenAnimation.h"

namespace modules::holidays
{

class HolidayController;

/// For each reward that was won since the last visit a gift flies from the strip into the picture, where new
/// things appear.
class HolidayScreenAnimationNewItems final : public HolidayScreenAnimation
{
public:
    using Level = HolidayAwardedLevelInfo;

    HolidayScreenAnimationNewItems(
        HolidayScreenView& view, Holiday& event, HolidayController& module, std::vector<Level> levels);

    void InitLevelsPanel() override;
    void StartAnimation() override;
    void OnHide() override { m_running.Stop(); }
    bool IsRunning() const override { return m_running.IsRunning(); }

private:
    using Items = HolidayItemsContainer::Items;
    using ItemMotion = engine::Tween (HolidayItem::*)();

    engine::Routine Reveal();
    engine::Routine FlyGift();
    engine::Routine ChangeItems(Level level);
    engine::Routine HideAndReplace(Level level);
    engine::Routine ShowNew(Level level);
    engine::Tween Trail(const Items& items);
    void PlayEffects(const Items& items, const engine::Tween& light);
    engine::Tween Together(const Items& items, ItemMotion motion, const engine::Tween& light);
    engine::Routine MoveStrip(Level level);
    void Finish();

    bool IsLast(const Level& level) const { return level.LevelIndex == m_levels.back().LevelIndex; }
    LevelsPanelData StagesAt(int levelIndex, bool isWin, HolidayScreenHelper::Progress progress) const;
    bool IsWon() const { return m_event.Has(HolidayFlags::IsWin); }

    HolidayScreenView& m_view;
    Holiday& m_event;
    HolidayController& m_module;
    std::vector<Level> m_levels;
    LevelsPanelData m_stages;
    engine::RoutineHandle m_running;
};

} // namespace modules::holidays
