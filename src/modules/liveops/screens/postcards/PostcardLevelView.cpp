#include "modules/liveops/screens/postcards/PostcardLevelView.h"

#include "engine/Strings.h"
#include "engine/Type.h"

namespace modules::liveops
{

void PostcardLevelView::Initialize(const LiveOpsLevel& level, const PostcardLevelViewSettings& settings)
{
    constexpr float SmallestProgress = 0.000001f;

    m_settings = &settings;
    m_level = level;
    m_isNewLevel = std::abs(level.Progress) < SmallestProgress;
    m_content->SetActive(level.State != LiveOpsLevelState::Complete);
    m_button->SetIsInteractable(
        level.State == LiveOpsLevelState::Unlocked || level.State == LiveOpsLevelState::Played);

    m_ring->Owner().SetActive(!m_isNewLevel);
    m_ring->SetProgress(level.Progress);
    m_restingScale = m_isNewLevel ? settings.IconUnlockedScale : settings.IconInProgressScale;
    const bool hasPaper = level.BgId > 0 && level.BgId <= int(m_papers.size());
    m_paper->Owner().SetActive(hasPaper);
    if (hasPaper) m_paper->SetSprite(m_papers[std::size_t(level.BgId - 1)]);
    Select(false);
}

void PostcardLevelView::Select(bool isSelected)
{
    m_selection.Kill();
    m_icon->Place().SetScale(m_restingScale);
    SetColours(isSelected ? m_settings->SelectedItemDifficult : m_level.Difficulty);
    if (isSelected)
        m_selection =
            engine::Tween::Scale(m_icon->Owner(), m_restingScale * m_settings->SelectedAnimationScale,
                m_settings->SelectedAnimationDuration, engine::Ease::InOutCubic)
                .Loops(engine::Tween::Endless, engine::Loop::Yoyo)
                .RealTime();
}

/// Nothing is seen on the stamps of a difficulty that the event doesn't know.
void PostcardLevelView::SetColours(int difficulty)
{
    const PostcardLevelViewDifficultySetting* colours = m_settings->Find(difficulty);
    const auto colourOf = [&](std::string PostcardLevelViewDifficultySetting::*text)
    {
        const auto colour = colours ? engine::TryParseColour(colours->*text) : std::nullopt;
        return colour.value_or(engine::Colour{0, 0, 0, 0});
    };
    const engine::Colour main = colourOf(&PostcardLevelViewDifficultySetting::MainColor);
    m_background->SetColour(colourOf(&PostcardLevelViewDifficultySetting::BackgroundColor));
    m_icon->SetColour(main);
    for (engine::Image* part : m_ring->Owner().FindAllBelow<engine::Image>())
        part->SetColour(main);
    m_ringTrack->SetColour(colourOf(&PostcardLevelViewDifficultySetting::ProgressBackgroundColor));
}

void PostcardLevelView::OnSizeChanged()
{
    if (m_content) m_content->Place().SetScale(Place().Size().X / m_content->Place().Size().X);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardLevelView>;
