#pragma once

#include "engine/Component.h"
#include "modules/events_core/EventPlay.h"
#include "ui/windows/WindowContracts.h"

namespace modules::events_core
{

/// A place for a banner in the game's menu.
class IBannerHolder
{
public:
    virtual ~IBannerHolder() = default;

    virtual engine::Object& ContentParent() = 0;
    /// The player sees it.
    virtual bool IsFocus() const = 0;
    virtual engine::EventSource<bool>& OnFocusChanged() = 0;
    virtual void DoAnimationShow(bool isFirstShow, ui::Action onDone) = 0;
    virtual void DoAnimationHide(ui::Action onDone) = 0;
    /// With the banner in it.
    virtual void DoDestroy() = 0;
};

/// What an event shows in the menu. Each event type has a banner of its own.
class EventBannerBase : public engine::Component
{
public:
    static void Describe(auto&) {}

    void Configure(IBannerHolder& holder, const EventKey& event);
    IBannerHolder& Holder() const { return *m_holder; }

    virtual void Show(ui::Action onDone) { m_holder->DoAnimationShow(true, std::move(onDone)); }
    virtual void Hide(ui::Action onDone) { m_holder->DoAnimationHide(std::move(onDone)); }
    /// The player can tap it from now on.
    void Subscribe();
    void Unsubscribe();

protected:
    const EventKey& Event() const { return m_event; }

    virtual void OnConfigured() {}
    virtual void OnFocusChanged(bool) {}
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;

private:
    IBannerHolder* m_holder = nullptr;
    EventKey m_event;
    bool m_isSubscribed = false;
    engine::Subscription m_focusChanged;
};

} // namespace modules::events_core
