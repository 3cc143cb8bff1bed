/*
 * Looks up the option toggles by name and sets the rows whose presence or wording depends on the
 * player's messages and region.
 */
#include "shell/menu/SettingsWindowView.h"

#include "engine/Type.h"

#include <fmt/format.h>

namespace shell
{

ui::VellToggle& SettingsWindowView::Toggle(const char* name) const
{
    const engine::Object* object = Owner().FindChild(name);
    auto* toggle = object ? object->Find<ui::VellToggle>() : nullptr;
    // A missing object and an object without a toggle end here alike, with the name in the
    // message.
    if (!toggle) throw std::runtime_error(fmt::format("settings_window.xml has no {}", name));
    return *toggle;
}

void SettingsWindowView::SetZendeskUnreadMessageCount(bool isRowShown, int count)
{
    // Row and badge are set apart: a row may stay with a count of 0.
    m_messagesButton->Owner().SetActive(isRowShown);
    m_messagesBadge->SetCount(count);
}

void SettingsWindowView::SetPrivacyPreferences(bool areAvailable, const std::string& textKey)
{
    m_privacyPreferencesText->SetKey(textKey);
    m_privacyPreferencesButton->Owner().SetActive(areAvailable);
}

} // namespace shell

template struct engine::Registered<shell::SettingsWindowView>;
