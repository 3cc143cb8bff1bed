#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/LayoutGroup.h"
#include "modules/liveops/screens/postcards/LiveOpsPostcardAnimation.h"
#include "modules/liveops/screens/postcards/PostcardLevelView.h"
#include "modules/liveops/screens/postcards/PostcardStageCounter.h"

namespace modules::liveops
{

/// What the postcards of an event show.
struct PostcardsContent
{
    LiveOpsStageBasedProgress Levels;
    int EventStage = 0; ///< may be the number of cards: then all are won
    PostcardLevelViewSettings Settings;
    std::vector<engine::Sprite> Pictures; ///< of the cards
    engine::Sprite Back;                  ///< of those that can't be played yet
};

/// A postcard, which is a stage of its event. Stamps hide its picture while it is played; before that it
/// shows its back.
class PostcardStageView final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("WinRoot", &PostcardStageView::m_winRoot);
        type("Locked", &PostcardStageView::m_locked);
        type("Picture", &PostcardStageView::m_picture);
        type("Back", &PostcardStageView::m_back);
        type("Stamps", &PostcardStageView::m_stamps);
        type("Counter", &PostcardStageView::m_counter);
        type("Group", &PostcardStageView::m_group);
        type("MissClickButton", &PostcardStageView::m_missClickButton);
        type.Optional("Animation", &PostcardStageView::m_animation);
        type("Gap", &PostcardStageView::m_gap);
        type("WinDelay", &PostcardStageView::m_winDelay);
    }

    enum class StageState
    {
        Locked = 0,
        Playing = 1,
        Complete = 2,
    };

    /// The content outlives it. Of several cards the first one with a stamp left is played, beginning with
    /// that of the event's stage.
    void Initialize(const PostcardsContent& content, int stage, bool isOtherPlayed);
    StageState State() const { return m_state; }
    /// Of a card that is played, in the order of its levels.
    const std::vector<engine::ObjectRef<PostcardLevelView>>& Stamps() const { return m_levelViews; }
    /// Null when none is left.
    PostcardLevelView* FirstOpenStamp() const;
    /// Beside the stamps.
    engine::Button& MissClickButton() const { return *m_missClickButton; }

    /// Neighbours of the card in view are pale, and have no counters.
    void SetInView(bool isInView, bool isAnimated);
    /// It dips and springs back.
    engine::Tween StartWinAnimation();

    void OnSizeChanged() override { ConfigureLevelsLayout(); }

private:
    void SetIsAnimated(bool isAnimated);
    void MakeStamps(const std::vector<LiveOpsLevel>& levels, const PostcardLevelViewSettings& settings);
    void ConfigureLevelsLayout();

    engine::ObjectRef<engine::Object> m_winRoot;
    engine::ObjectRef<engine::Object> m_locked;
    engine::ObjectRef<engine::Image> m_picture;
    engine::ObjectRef<engine::Image> m_back;
    engine::ObjectRef<engine::GridLayout> m_stamps;
    engine::ObjectRef<PostcardStageCounter> m_counter;
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Button> m_missClickButton;
    engine::ObjectRef<LiveOpsPostcardAnimationBase> m_animation;
    float m_gap = 4; ///< between stamps
    float m_winDelay = 0;

    StageState m_state = StageState::Locked;
    std::vector<engine::ObjectRef<PostcardLevelView>> m_levelViews;
    engine::Tween m_fade;
    engine::Tween m_win;
};

} // namespace modules::liveops
