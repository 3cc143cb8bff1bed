#include "modules/liveops/screens/postcards/PostcardStageView.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace modules::liveops
{

void PostcardStageView::Initialize(const PostcardsContent& content, int stage, bool isOtherPlayed)
{
    if (m_animation) m_animation->Initialize(stage);
    const std::vector<LiveOpsLevel> levels = content.Levels.GetLevels(stage);
    const int left = content.Levels.GetIncompleteCount(stage);
    const bool isNext = !isOtherPlayed && content.EventStage < stage;
    if (stage == content.EventStage || isNext)
        m_state = StageState::Playing;
    else
        m_state = left == 0 ? StageState::Complete : StageState::Locked;

    const bool isLocked = m_state == StageState::Locked;
    m_locked->SetActive(isLocked);
    m_picture->Owner().SetActive(!isLocked);
    if (isLocked)
    {
        m_back->SetSprite(content.Back);
        m_counter->Hide();
        return;
    }
    if (stage < int(content.Pictures.size())) m_picture->SetSprite(content.Pictures[std::size_t(stage)]);
    m_counter->Activate(int(levels.size()) - left, int(levels.size()));
    if (m_state == StageState::Playing) MakeStamps(levels, content.Settings);
}

void PostcardStageView::MakeStamps(
    const std::vector<LiveOpsLevel>& levels, const PostcardLevelViewSettings& settings)
{
    for (const LiveOpsLevel& level : levels)
    {
        engine::Object& stamp = engine::MakeFromTemplate("liveops/postcards/stamp", m_stamps->Owner());
        stamp.SetName(fmt::format("Stamp{}", m_levelViews.size() + 1));
        m_levelViews.push_back(stamp.Find<PostcardLevelView>());
        m_levelViews.back()->Initialize(level, settings);
    }
    ConfigureLevelsLayout();
}

/// The stamps stand in a square.
void PostcardStageView::ConfigureLevelsLayout()
{
    if (m_levelViews.empty()) return;

    const int columns = int(std::lround(std::sqrt(double(m_levelViews.size()))));
    const float side = (m_stamps->Place().Size().X - float(columns - 1) * m_gap) / float(columns);
    m_stamps->SetColumns(columns);
    m_stamps->SetSpacing({m_gap, m_gap});
    m_stamps->SetCellSize({side, side});
    engine::RebuildLayout(m_stamps->Owner());
}

PostcardLevelView* PostcardStageView::FirstOpenStamp() const
{
    for (const auto& stamp : m_levelViews)
        if (stamp->Level().State != LiveOpsLevelState::Complete) return stamp.Get();
    return nullptr;
}

void PostcardStageView::SetInView(bool isInView, bool isAnimated)
{
    constexpr float NeighbourOpacity = 0.2f;
    constexpr double FadeDuration = 0.33;

    SetIsAnimated(isInView && m_state == StageState::Complete);
    m_group->SetBlocksTouches(isInView);
    m_counter->Fade(isInView, isAnimated);
    const float opacity = isInView ? 1 : NeighbourOpacity;
    m_fade.Kill();
    if (isAnimated)
        m_fade = engine::Tween::Fade(engine::ObjectRef<engine::IOpacity>(*m_group), opacity, FadeDuration)
                     .RealTime();
    else
        m_group->SetOpacity(opacity);
}

void PostcardStageView::SetIsAnimated(bool isAnimated)
{
    if (!m_animation) return;
    if (isAnimated)
        m_animation->StartAnimation();
    else
        m_animation->StopAnimation();
}

engine::Tween PostcardStageView::StartWinAnimation()
{
    constexpr float DipScale = 0.4f;
    constexpr double DipDuration = 0.33, SpringDuration = 0.5;

    SetIsAnimated(true);
    engine::Object& root = *m_winRoot;
    m_win.Kill();
    m_win = engine::Sequence(*this)
                .Interval(m_winDelay)
                .Append(engine::Tween::Scale(root, DipScale, DipDuration, engine::Ease::OutQuad))
                .Append(engine::Tween::Scale(root, 1, SpringDuration, engine::Ease::OutBack))
                .RealTime();
    return m_win;
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardStageView>;
