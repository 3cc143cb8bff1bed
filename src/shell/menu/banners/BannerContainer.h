#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "shell/menu/MenuModules.h"
#include "shell/menu/banners/BannerAnimation.h"

namespace shell
{

/// One banner's place in the row.
class BannerContainer final : public engine::Component, public IBannerSlot
{
public:
    static void Describe(auto& type)
    {
        type("CanvasGroup", &BannerContainer::m_canvasGroup);
        type("ContentParent", &BannerContainer::m_contentParent);
    }

    void Init(BannersController& controller, BannerData data);
    const BannerData& Data() const { return m_data; }

    engine::Object& ContentParent() const override { return *m_contentParent; }
    engine::CanvasGroup& CanvasGroup() const { return *m_canvasGroup; }
    std::shared_ptr<ui::IBannerAnimation> Animation() const override { return m_animation; }
    BannerAnimation& OwnAnimation() const { return *m_animation; }
    void DoDestroy() override;

    /// How much of a banner's room it takes, while it comes and goes: 0 to 1.
    float Share() const { return m_share; }
    void SetShare(float share) { m_share = share; }

    bool IsReadyForFocus() const { return m_isReadyForFocus; }
    void SetReadyForFocus(bool isReady);
    bool IsFocused() const override { return m_isFocused; }
    void SetFocused(bool isFocused);
    engine::EventSource<bool>& FocusedChanged() override { return m_focusedChanged; }

    /// Since the program has begun.
    bool WasBannerShownInCurrentSession() const;
    void OnShow();

protected:
    void OnDestroyed() override;

private:
    engine::ObjectRef<engine::CanvasGroup> m_canvasGroup;
    engine::ObjectRef<engine::Object> m_contentParent;
    std::shared_ptr<BannerAnimation> m_animation;
    BannerData m_data;
    float m_share = 1;
    bool m_isReadyForFocus = false;
    bool m_isFocused = false;
    engine::Event<BannerContainer, bool> m_focusedChanged;
};

} // namespace shell
