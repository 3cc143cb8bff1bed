#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "ui/controls/ProgressRing.h"

namespace modules::events_core
{

/// An avatar that an event offers, in a ring that fills up until it is won.
class CommonAvatarBadge final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Button", &CommonAvatarBadge::m_button);
        type("Canvas", &CommonAvatarBadge::m_canvas);
        type("Root", &CommonAvatarBadge::m_root);
        type("Content", &CommonAvatarBadge::m_content);
        type("Ring", &CommonAvatarBadge::m_ring);
        type("Avatar", &CommonAvatarBadge::m_avatar);
        type("Locker", &CommonAvatarBadge::m_locker);
    }

    void Show(const engine::Sprite& avatar, float progress);
    engine::EventSource<>& Clicked() { return m_button->Clicked; }

    /// It jumps; the call comes at the highest point.
    void DoAnimateClick(std::function<void()> onComplete);
    /// It slides in from the side and then shows what it offers; meanwhile it lies at this order.
    void DoPromoAnimation(int sorting);

private:
    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<engine::Canvas> m_canvas;
    engine::ObjectRef<engine::Object> m_root;
    engine::ObjectRef<engine::CanvasGroup> m_content;
    engine::ObjectRef<ui::ProgressRing> m_ring;
    engine::ObjectRef<engine::Image> m_avatar;
    engine::ObjectRef<engine::Object> m_locker; ///< seen until the avatar is won
    engine::Tween m_motion;
};

} // namespace modules::events_core
