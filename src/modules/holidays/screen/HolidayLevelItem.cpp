#include "modules/holidays/screen/HolidayLevelItem.h"

#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

constexpr float ShowLevelProgressDuration = 0.4f; // seconds
constexpr float ShowGiftDuration = 0.3f;

} // namespace

engine::CanvasGroup& HolidayLevelItem::GroupOf(StageState state) const
{
    switch (state)
    {
    case StageState::Current:
        return *m_current;
    case StageState::Locked:
        return *m_locked;
    case StageState::Completed:
    case StageState::CompletedLast:
        break;
    }
    return *m_completed;
}

void HolidayLevelItem::Take(const HolidayLevelData& data)
{
    m_fading.Kill();
    m_data = data;
    m_number->SetText(data.Text);
}

void HolidayLevelItem::Show(const HolidayLevelData& data)
{
    Take(data);
    ShowGroups();
}

void HolidayLevelItem::ShowGroups()
{
    const engine::CanvasGroup& shown = GroupOf(m_data.State);
    for (const auto& group : {m_completed, m_current, m_locked})
    {
        group->Owner().SetActive(group.Get() == &shown);
        group->SetOpacity(1);
    }
}

void HolidayLevelItem::ShowSlowly(const HolidayLevelData& data, double seconds)
{
    Take(data);
    const engine::CanvasGroup& shown = GroupOf(m_data.State);
    engine::Sequence fading(*this);
    for (const auto& group : {m_completed, m_current, m_locked})
    {
        const bool isShown = group.Get() == &shown, wasShown = group->Owner().IsActiveSelf();
        if (isShown == wasShown) continue;

        group->SetOpacity(isShown ? 0 : group->Opacity());
        group->Owner().SetActive(true);
        fading.Insert(0, engine::Tween::Fade(group, isShown ? 1.f : 0.f, isShown ? seconds : seconds / 2));
    }
    m_fading = fading.OnComplete([this] { ShowGroups(); }).RealTime();
}

void HolidayLevelItem::ShowProgress(float progress)
{
    m_progress = progress;
    m_ring->SetProgress(progress);
}

engine::Tween HolidayLevelItem::FillRing()
{
    constexpr float Nothing = 0.01f;
    if (m_data.Progress <= Nothing) return {};

    return engine::Tween::To([this] { return m_progress; },
        [this](float progress) { ShowProgress(progress); }, m_data.Progress, ShowLevelProgressDuration)
        .TiedTo(*this);
}

engine::Tween HolidayLevelItem::ShowGift()
{
    return engine::Tween::Scale(m_giftBox, 1, ShowGiftDuration, engine::Ease::OutBack);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayLevelItem>;
