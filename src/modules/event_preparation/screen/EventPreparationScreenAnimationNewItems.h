#pragma once

#include "modules/event_preparation/screen/EventPreparationScreenAnimation.h"

namespace modules::event_preparation
{

class EventPreparationController;

/// For each reward that was won since the last visit a gift flies from the strip into the picture, where new
/// things appear.
class EventPreparationScreenAnimationNewItems final : public EventPreparationScreenAnimation
{
public:
    using Level = EventPreparationAwardedLevelInfo;

    EventPreparationScreenAnimationNewItems(EventPreparationScreenView& view, PreparationEvent& event,
        EventPreparationController& module, std::vector<Level> levels);

    void InitLevelsPanel() override;
    void StartAnimation() override;
    void OnHide() override { m_running.Stop(); }
    bool IsRunning() const override { return m_running.IsRunning(); }

private:
    using Items = EventPreparationItemsContainer::Items;
    using ItemMotion = engine::Tween (EventPreparationItem::*)();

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
    LevelsPanelData StagesAt(
        int levelIndex, bool isWin, EventPreparationScreenHelper::Progress progress) const;
    bool IsWon() const { return m_event.Has(PreparationEventFlags::IsWin); }

    EventPreparationScreenView& m_view;
    PreparationEvent& m_event;
    EventPreparationController& m_module;
    std::vector<Level> m_levels;
    LevelsPanelData m_stages;
    engine::RoutineHandle m_running;
};

} // namespace modules::event_preparation
