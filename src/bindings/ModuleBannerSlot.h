#pragma once

#include "engine/ObjectRef.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// Where the menu shows the one banner of a module. Each event gets a slot of its own.
class ModuleBannerSlot
{
public:
    /// Of a new menu.
    void SetSlots(shell::IBannerSlots& slots);
    /// The row of banners is empty each time.
    void SetMenuShown(bool isShown);
    bool IsMenuShown() const { return m_isMenuShown && m_slots; }

    bool IsFor(std::string_view event) const { return m_slot && m_event == event; }
    /// In place of the last one. `Show` brings it into the row.
    shell::IBannerSlot& Make(const shell::BannerData& data);
    void Show(bool isFirstTime);
    /// With all that is in it, once it has left the row.
    void Remove();
    /// The player sees it whole, and at rest.
    bool IsFocused() const { return m_isVisible && m_slot && m_slot->IsFocused(); }

private:
    engine::ObjectRef<shell::IBannerSlots> m_slots; ///< gone with its menu
    engine::ObjectRef<shell::IBannerSlot> m_slot;
    std::string m_event; ///< whose slot it is
    bool m_isMenuShown = false;
    bool m_isVisible = false;
};

} // namespace bindings
