#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/draw/SpriteLibrary.h"
#include "modules/liveops/event/LiveOpsLevels.h"
#include "modules/liveops/screens/postcards/PostcardLevelViewSettings.h"
#include "ui/controls/ProgressRing.h"

namespace modules::liveops
{

/// A stamp on a postcard: a level that hides a part of its picture until it is won. All on it grows with it.
class PostcardLevelView final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Content", &PostcardLevelView::m_content);
        type("Background", &PostcardLevelView::m_background);
        type("Paper", &PostcardLevelView::m_paper);
        type("Icon", &PostcardLevelView::m_icon);
        type("Ring", &PostcardLevelView::m_ring);
        type("RingTrack", &PostcardLevelView::m_ringTrack);
        type("Button", &PostcardLevelView::m_button);
        type("Papers", &PostcardLevelView::m_papers);
    }

    /// The settings outlive it.
    void Initialize(const LiveOpsLevel& level, const PostcardLevelViewSettings& settings);
    void Select(bool isSelected);

    const LiveOpsLevel& Level() const { return m_level; }
    /// It was never begun.
    bool IsNewLevel() const { return m_isNewLevel; }
    /// What stands out on it, as large as it is before it grows.
    engine::Object& Mark() const { return m_isNewLevel ? m_icon->Owner() : m_ring->Owner(); }
    /// How much all on it has grown.
    float CellScale() const { return m_content->Place().Scale().Y; }
    engine::Button& Button() const { return *m_button; }

    void OnSizeChanged() override;

protected:
    // Unseen it would keep a still screen awake.
    void OnEnabled() override { m_selection.Resume(); }
    void OnDisabled() override { m_selection.Pause(); }

private:
    void SetColours(int difficulty);

    engine::ObjectRef<engine::Object> m_content;
    engine::ObjectRef<engine::Image> m_background;
    engine::ObjectRef<engine::Image> m_paper;
    engine::ObjectRef<engine::Image> m_icon;
    engine::ObjectRef<ui::ProgressRing> m_ring;
    engine::ObjectRef<engine::Image> m_ringTrack;
    engine::ObjectRef<engine::Button> m_button;
    std::vector<engine::Sprite> m_papers; ///< by the background that a level asks for, from 1

    const PostcardLevelViewSettings* m_settings = nullptr;
    LiveOpsLevel m_level;
    bool m_isNewLevel = true;
    float m_restingScale = 1; ///< of the icon
    engine::Tween m_selection;
};

} // namespace modules::liveops
