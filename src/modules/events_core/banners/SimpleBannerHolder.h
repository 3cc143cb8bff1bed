#pragma once

#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/events_core/banners/EventBannerBase.h"

namespace modules::events_core
{

/// A plain place for a banner, which fades in and out. The game's menu has places of its own.
class SimpleBannerHolder final : public engine::Component, public IBannerHolder
{
public:
    static void Describe(auto& type) { type("Group", &SimpleBannerHolder::m_group); }

    engine::Object& ContentParent() override { return Owner(); }
    bool IsFocus() const override { return m_isFocus; }
    engine::EventSource<bool>& OnFocusChanged() override { return m_focusChanged; }
    void DoAnimationShow(bool isFirstShow, ui::Action onDone) override;
    void DoAnimationHide(ui::Action onDone) override { Fade(0, std::move(onDone)); }
    void DoDestroy() override { Owner().Destroy(); }

    void FocusChanged(bool isFocus);

protected:
    void OnDestroyed() override { FocusChanged(false); }

private:
    void Fade(float opacity, ui::Action onDone);

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::Tween m_fading;
    bool m_isFocus = false;
    engine::Event<SimpleBannerHolder, bool> m_focusChanged;
};

} // namespace modules::events_core
