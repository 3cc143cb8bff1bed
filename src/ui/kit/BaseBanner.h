#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/kit/IBannerAnimation.h"

#include <memory>

namespace ui
{

enum class BannerState
{
    /// Before the first one is set.
    None = 0,
    Hidden = 1,
    Active = 4,
    /// Changes nothing on screen.
    Loading = 5,
    /// Shown too; the banner tells it from `Active`.
    ActiveStub = 6,
};

/// The part of a banner that doesn't depend on the type of its view.
class BannerBase : public engine::Component, public engine::IFocusChanged
{
public:
    static void Describe(auto& type)
    {
        type.Optional("Root", &BannerBase::m_rootBannerObject);
        type("CanvasGroup", &BannerBase::m_canvasGroup);
    }

    /// Before anything else; without an animation it takes the kit's.
    void Initialize(std::unique_ptr<IBannerAnimation> bannerAnimation = nullptr);

    void Show();
    void Hide();
    void Subscribe();
    void Unsubscribe();

    BannerState State() const { return m_state; }
    /// The callback runs when a banner has come or gone; not for `Loading`, nor for the state that it has.
    void SetBannerState(BannerState state, bool animated = true, Action callback = {});

    engine::Object& GetRoot() const { return m_rootBannerObject ? *m_rootBannerObject : Owner(); }
    engine::CanvasGroup* GetCanvasGroup() const { return m_canvasGroup.Get(); }

    void OnFocusChanged(bool hasFocus) override;

protected:
    void OnEnabled() override;

    virtual bool CanSubscribe() const { return !m_isSubscribed; }
    virtual void OnStateUpdated() {}
    virtual void OnShow() { UpdateBannerState(); }
    virtual void OnInitialize() = 0;
    virtual void OnBecomeVisible() = 0;
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    /// The player is back, and may see something old.
    virtual void OnFocused() = 0;
    virtual void UpdateBannerState() = 0;
    virtual bool HasView() const = 0;

private:
    engine::ObjectRef<engine::Object> m_rootBannerObject;
    engine::ObjectRef<engine::CanvasGroup> m_canvasGroup;
    BannerState m_state = BannerState::None;
    std::unique_ptr<IBannerAnimation> m_animation;
    bool m_isSubscribed = false;
    bool m_isShown = false;
};

/// A block of the main menu that leads to a module's current event. `View` is what the module shows in it.
template <class View>
class BaseBanner : public BannerBase
{
protected:
    View* BannerView() const { return m_bannerView.Get(); }
    void SetBannerView(View* view) { m_bannerView = view; }

private:
    bool HasView() const final { return bool(m_bannerView); }

    engine::ObjectRef<View> m_bannerView;
};

} // namespace ui
