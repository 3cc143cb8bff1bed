#pragma once

#include "modules/events_core/banners/EventBannerBase.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// An event's place among the menu's banners. It goes with the menu.
class EventsCoreBannerHolder final : public engine::Component, public modules::events_core::IBannerHolder
{
public:
    explicit EventsCoreBannerHolder(shell::IBannerSlot& slot) : m_slot(slot) {}

    engine::Object& ContentParent() override { return Owner(); }
    bool IsFocus() const override { return m_slot.IsFocused(); }
    engine::EventSource<bool>& OnFocusChanged() override { return m_slot.FocusedChanged(); }
    void DoAnimationShow(bool isFirstShow, ui::Action onDone) override
    {
        m_slot.Animation()->Show(isFirstShow, std::move(onDone));
    }
    void DoAnimationHide(ui::Action onDone) override { m_slot.Animation()->Hide(true, std::move(onDone)); }
    void DoDestroy() override { m_slot.DoDestroy(); }

private:
    shell::IBannerSlot& m_slot;
};

} // namespace bindings
