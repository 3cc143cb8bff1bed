#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "modules/liveops/event/LiveOpsLevels.h"

namespace modules::liveops
{

/// A level that the bubble is to show.
struct LevelPreviewData
{
    LiveOpsLevel Level;
    engine::ObjectRef<engine::Object> Area;   ///< it stays between its sides
    engine::ObjectRef<engine::Object> Target; ///< beside which it floats
    float Scale = 1;                          ///< of the target
    bool IsNewLevel = true;
};

/// A bubble with a picture of a level's board: above the level, or below one in the upper half of its card,
/// where it would cover what stands there.
class LiveOpsLevelPreviewController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Arrow", &LiveOpsLevelPreviewController::m_arrow);
        type("Picture", &LiveOpsLevelPreviewController::m_picture);
        type("Group", &LiveOpsLevelPreviewController::m_group);
        type("Button", &LiveOpsLevelPreviewController::m_button);
        type("HideDuration", &LiveOpsLevelPreviewController::m_hideDuration);
        type("ShowDuration", &LiveOpsLevelPreviewController::m_showDuration);
        type("OffsetClean", &LiveOpsLevelPreviewController::m_offsetClean);
        type("OffsetWithProgress", &LiveOpsLevelPreviewController::m_offsetWithProgress);
    }

    /// Gives the picture of a level; an empty one when there is none.
    using Pictures = std::function<engine::Sprite(const LiveOpsLevel&)>;

    /// It is hidden, and no level's card takes it along any more.
    void OnScreenShow(engine::Object& screen, Pictures pictures);
    void OnScreenHide();

    /// Nothing is seen of it before `ChangeView`.
    void SetData(LevelPreviewData data) { m_next = std::move(data); }
    /// Goes to the level that was set last, and shows itself there.
    void ChangeView(bool isAnimated);
    /// Does nothing while another level waits for `ChangeView`.
    void ShowAnimation(bool isAnimated, double delay = 0);
    void HideAnimation(bool isAnimated) { Fade(false, isAnimated); }
    /// After anything around it has changed its place; its target perhaps has another scale now.
    void UpdatePosition(float targetScale);

    bool IsShown() const { return m_isShown; }
    /// -1 without a level.
    int Stage() const { return m_current ? m_current->Level.Stage : -1; }
    engine::Button& Button() const { return *m_button; }

private:
    void SwitchToTarget();
    void PlaceBesideTarget();
    void Fade(bool isShown, bool isAnimated, double delay = 0, std::function<void()> then = {});
    void EndFade();

    engine::ObjectRef<engine::Object> m_arrow;
    engine::ObjectRef<engine::Image> m_picture;
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Button> m_button;
    float m_hideDuration = 0.2f;
    float m_showDuration = 0.33f;
    // Between the target and the arrow.
    float m_offsetClean = 4;
    float m_offsetWithProgress = 2;

    Pictures m_pictures;
    std::optional<LevelPreviewData> m_current;
    std::optional<LevelPreviewData> m_next;
    bool m_isShown = false;
    engine::Tween m_fade;
    std::function<void()> m_then; ///< when it ends, also early
};

} // namespace modules::liveops
