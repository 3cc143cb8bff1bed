#include "shell/menu/SettingsWindowView.h"

#include "engine/Type.h"

namespace shell
{

void SettingsWindowView::SetZendeskUnreadMessageCount(bool isRowShown, int count)
{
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
