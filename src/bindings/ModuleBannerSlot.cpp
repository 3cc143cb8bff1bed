#include "bindings/ModuleBannerSlot.h"

namespace bindings
{

void ModuleBannerSlot::SetSlots(shell::IBannerSlots& slots)
{
    m_slots = slots;
    m_event.clear();
    m_isVisible = false;
}

void ModuleBannerSlot::SetMenuShown(bool isShown)
{
    m_isMenuShown = isShown;
    m_isVisible = false;
}

shell::IBannerSlot& ModuleBannerSlot::Make(const shell::BannerData& data)
{
    if (m_slot) m_slot->DoDestroy();
    shell::IBannerSlot& slot = m_slots->AddSlot(data);
    m_slot = slot;
    m_event = data.Event;
    m_isVisible = false;
    return slot;
}

void ModuleBannerSlot::Show(bool isFirstTime)
{
    if (!std::exchange(m_isVisible, true)) m_slot->Animation()->Show(isFirstTime, [] {});
}

void ModuleBannerSlot::Remove()
{
    const auto slot = std::exchange(m_slot, {});
    const bool wasVisible = std::exchange(m_isVisible, false);
    if (!slot) return;

    if (wasVisible)
        slot->Animation()->Hide(true,
            [slot]
            {
                if (slot) slot->DoDestroy();
            });
    else
        slot->DoDestroy();
}

} // namespace bindings
