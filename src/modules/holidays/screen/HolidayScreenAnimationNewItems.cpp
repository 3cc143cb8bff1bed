/*
 * Reveals the rewards of newly won levels one after the other, as a coroutine that the view runs.
 * For each level the gift flies out of the strip and bursts, the picture's items change, and the
 * strip moves on. m_stages ties the rounds together: MoveStrip sets it to the stage whose gift the
 * next FlyGift takes. Buttons and strip stay locked from InitLevelsPanel until Finish.
 */
#include "modules/holidays/screen/HolidayScreenAnimationNewItems.h"

#include "modules/common/GiftBox.h"
#include "modules/holidays/HolidayController.h"
#include "modules/holidays/screen/HolidayGiftBoxAnimation.h"

namespace modules::holidays
{

namespace
{

constexpr float ItemAppearDelay = 0.5f; // seconds
constexpr float ItemTrailDuration = 0.85f;
constexpr float NewItemScrollingDuration = 0.4f;

engine::Vector2 CentreOf(const engine::Placement& place)
{
    return place.ToWorld() * place.OwnRect().Centre();
}

/// To where the item is by then: a tablet that is turned on the way lays the picture out anew.
engine::Tween FlyTo(
    const engine::ObjectRef<HolidayItem>& item, const HolidayParticleSystemsContainer::ParticleSystem& trail)
{
    // The start is read when the tween is made, so the trail has to be in its place before; the
    // target is read anew at each step.
    return engine::Tween::Value(0, 1, ItemTrailDuration,
        [item, trail, from = trail->Place().Position().XY()](float share)
        { trail->Place().SetPosition(engine::Lerp(from, CentreOf(item->Place()), share)); })
        .TiedTo(trail);
}

} // namespace

HolidayScreenAnimationNewItems::HolidayScreenAnimationNewItems(
    HolidayScreenView& view, Holiday& event, HolidayController& module, std::vector<Level> levels)
    : m_view(view), m_event(event), m_module(module), m_levels(std::move(levels))
{
    using enum HolidayScreenHelper::Progress;
    // The strip begins at the stage of the first level not yet awarded. With level 1 awarded last
    // and the player at 5, next is 2, and as 2 < 5 the ring stands at full, with its gift still to
    // open.
    const int next = event.LastAwardedLevelIndex() + 1;
    m_stages = StagesAt(next, false, next < event.CurrentLevelIndex() || IsWon() ? Full : AsItIs);
}

LevelsPanelData HolidayScreenAnimationNewItems::StagesAt(
    int levelIndex, bool isWin, HolidayScreenHelper::Progress progress) const
{
    return HolidayScreenHelper::GetDataForLevelsPanel(*m_event.Segment(), levelIndex, isWin, progress);
}

void HolidayScreenAnimationNewItems::InitLevelsPanel()
{
    HolidayLevelsPanel& panel = m_view.LevelsPanel();
    panel.Configure(m_stages.Stages, m_stages.CurrentIndex);
    panel.UpdateProgress();
    panel.SetTakesFinger(false);
    m_view.SetButtonsInteractable(false);
}

void HolidayScreenAnimationNewItems::StartAnimation()
{
    m_running = m_view.StartRoutine(Reveal());
}

// Needs at least one level, since the last one is read before the loop.
engine::Routine HolidayScreenAnimationNewItems::Reveal()
{
    // Whoever leaves in the middle finds everything there next time.
    m_event.SetLastAwardedLevel(m_levels.back().LevelIndex);
    for (const Level& level : m_levels)
    {
        co_await engine::RealSeconds(ItemAppearDelay);
        m_module.Sounds.PlayAnimationSound(m_event.EventId());
        co_await FlyGift();
        co_await ChangeItems(level);
        co_await MoveStrip(level);
    }
    Finish();
}

engine::Routine HolidayScreenAnimationNewItems::FlyGift()
{
    // Kept as an ObjectRef because the object may be gone by the end of the flight; it is checked
    // again before Destroy.
    const engine::ObjectRef flying = m_view.LevelsPanel().TakeGift(m_stages.CurrentIndex);
    if (!flying) co_return;

    auto& shaking = *flying->FindBelow<common::GiftBox>();
    shaking.SetStartAngle(0);
    shaking.SetEnabled(false);
    auto& flight = *flying->FindBelow<HolidayGiftBoxAnimation>();
    co_await flight.GetSequence(CentreOf(m_view.Field().Place()),
        [this, &flight] { m_view.Effects().PlayBurst(CentreOf(flight.Place())); });
    if (flying) flying->Destroy();
}

// Takes the level by value, so the coroutine's own frame holds the lists over the waits. Items to
// hide go before items to show, and a level with neither has its final hiding done at once,
// without an animation.
engine::Routine HolidayScreenAnimationNewItems::ChangeItems(Level level)
{
    if (!level.HideItemIds.empty())
        co_await HideAndReplace(level);
    else if (!level.ShowItemIds.empty())
        co_await ShowNew(level);
    else
    {
        m_view.Items().HideItems(level.FinalHideItemIds);
        m_view.Items().HideLighting(level.FinalHideItemIds);
    }
}

engine::Tween HolidayScreenAnimationNewItems::Trail(const Items& items)
{
    const auto trails = m_view.Effects().GetTrails(items.size());
    const engine::Sequence flight(m_view);
    for (std::size_t i = 0; i < items.size(); ++i)
    {
        trails[i]->Place().SetPosition(CentreOf(m_view.Field().Place()));
        trails[i]->Play();
        // Trails of lights get no flight and play on in the centre.
        if (!items[i]->IsLighting()) flight.Insert(0, FlyTo(items[i], trails[i]));
    }
    // Gives the sequence its full 0.85 seconds even if no item flies, so the waiting routine
    // doesn't rush on.
    flight.Insert(0, engine::Sequence().Interval(ItemTrailDuration));
    return flight
        .OnComplete(
            [trails]
            {
                for (const auto& trail : trails)
                    trail->Stop();
            })
        .RealTime();
}

void HolidayScreenAnimationNewItems::PlayEffects(const Items& items, const engine::Tween& light)
{
    m_view.Effects().PlaySparkles(items);
    const bool isAnyLight = std::ranges::any_of(items, [](const auto& item) { return item->IsLighting(); });
    if (light.IsActive() || isAnyLight) m_view.Effects().PlayLights();
}

// Everything is inserted at 0 and so starts together; awaiting the result waits for the longest
// part.
engine::Tween HolidayScreenAnimationNewItems::Together(
    const Items& items, ItemMotion motion, const engine::Tween& light)
{
    const engine::Sequence together(m_view);
    together.Insert(0, light);
    for (const auto& item : items)
        together.Insert(0, ((*item).*motion)());
    return together.RealTime();
}

engine::Routine HolidayScreenAnimationNewItems::HideAndReplace(Level level)
{
    HolidayItemsContainer& container = m_view.Items();
    // ShowItems also returns the items, which is how the ones about to leave are found.
    const Items leaving = container.ShowItems(level.HideItemIds);
    co_await Trail(leaving);

    const engine::Tween darkness = container.GetHideLightingTween(level.HideItemIds);
    PlayEffects(leaving, darkness);
    co_await Together(leaving, &HolidayItem::GetHideTween, darkness);
    // After the tween, so the items don't vanish before their motion has played.
    container.HideItems(level.HideItemIds);

    const Items coming = container.ShowItems(level.ShowItemIds);
    const engine::Tween light = container.GetShowLightingTween(level.ShowItemIds);
    co_await Together(coming, &HolidayItem::GetReplaceTween, light);
}

engine::Routine HolidayScreenAnimationNewItems::ShowNew(Level level)
{
    HolidayItemsContainer& container = m_view.Items();
    const Items coming = container.ShowItems(level.ShowItemIds);
    // Shown but transparent: the trails aim at the items' places, while the player sees nothing
    // there until they arrive.
    for (const auto& item : coming)
        item->SetAlpha(0);
    co_await Trail(coming);

    const engine::Tween light = container.GetShowLightingTween(level.ShowItemIds);
    PlayEffects(coming, light);
    co_await Together(coming, &HolidayItem::GetShowTween, light);
}

engine::Routine HolidayScreenAnimationNewItems::MoveStrip(Level level)
{
    using enum HolidayScreenHelper::Progress;
    HolidayLevelsPanel& panel = m_view.LevelsPanel();
    // The fade isn't awaited; the routine goes straight on to Finish.
    if (IsLast(level) && IsWon())
    {
        panel.RunHideAnimation();
        co_return;
    }
    // With levels 1 and 4 to reveal and the player at 6, the strip goes to level 2 with a full
    // ring first, then to level 6 with the progress as it is.
    m_stages = IsLast(level) ? StagesAt(m_event.CurrentLevelIndex(), IsWon(), AsItIs)
                             : StagesAt(level.LevelIndex + 1, false, Full);
    panel.MoveOn(m_stages.Stages, m_stages.CurrentIndex, NewItemScrollingDuration);
    co_await engine::RealSeconds(NewItemScrollingDuration);
}

void HolidayScreenAnimationNewItems::Finish()
{
    m_view.LevelsPanel().SetTakesFinger(true);
    m_view.SetButtonsInteractable(true);
    // The flag is set only if the pop-up did open, as && stops at the first false; one that is
    // refused doesn't count as shown.
    if (IsWon() && !m_event.Data().IsFinishScreenShown &&
        m_module.Ui.OpenFinishWinPopup(m_event, "ge_screen", nullptr))
        m_event.SetFinishScreenShown();
}

} // namespace modules::holidays
