/*
 * Gives the settings controller typed access to the parts of the window's template. Describe ties
 * names to fields, the accessors hand out the buttons to listen to, and the setters change the
 * rows that aren't the same for each player. The option toggles have no fields here: they are
 * looked up by name on each call of Toggle.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "ui/controls/VellToggle.h"
#include "ui/kit/CounterBadge.h"
#include "ui/windows/AbstractWindowView.h"

namespace shell
{

class SettingsWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        // The base view adds its own names to the same description first.
        AbstractWindowView::Describe(type);
        // The names are the link to the template, so renaming an object there needs the same
        // change here.
        type("VibrationRow", &SettingsWindowView::m_vibrationRow);
        type("HowToPlayButton", &SettingsWindowView::m_howToPlayButton);
        type("HelpButton", &SettingsWindowView::m_helpButton);
        type("MessagesButton", &SettingsWindowView::m_messagesButton);
        type("MessagesBadge", &SettingsWindowView::m_messagesBadge);
        type("AboutButton", &SettingsWindowView::m_aboutButton);
        type("PrivacyPreferencesButton", &SettingsWindowView::m_privacyPreferencesButton);
        type("PrivacyPreferencesText", &SettingsWindowView::m_privacyPreferencesText);
        type("PrivacyRightsButton", &SettingsWindowView::m_privacyRightsButton);
        type("DoneButton", &SettingsWindowView::m_doneButton);
    }

    /// Of an option, by its name in the template.
    ui::VellToggle& Toggle(const char* name) const;
    // The accessors dereference their fields, so they may be called once the references have been
    // filled.
    engine::Button& HowToPlayButton() const { return *m_howToPlayButton; }
    engine::Button& HelpButton() const { return *m_helpButton; }
    engine::Button& MessagesButton() const { return *m_messagesButton; }
    engine::Button& AboutButton() const { return *m_aboutButton; }
    engine::Button& PrivacyPreferencesButton() const { return *m_privacyPreferencesButton; }
    engine::Button& PrivacyRightsButton() const { return *m_privacyRightsButton; }
    engine::Button& DoneButton() const { return *m_doneButton; }

    void SetActiveHapticToggle(bool isActive) { m_vibrationRow->SetActive(isActive); }
    // The count alone doesn't decide about the row: true with 0 keeps the way to old tickets open
    // without unread messages.
    void SetZendeskUnreadMessageCount(bool isRowShown, int count);
    // Takes a localization key such as "common_do_not_sell", not the text itself.
    void SetPrivacyPreferences(bool areAvailable, const std::string& textKey);

private:
    // The whole row and not just its toggle, so that the label goes with it.
    engine::ObjectRef<engine::Object> m_vibrationRow;
    engine::ObjectRef<engine::Button> m_howToPlayButton;
    engine::ObjectRef<engine::Button> m_helpButton;
    engine::ObjectRef<engine::Button> m_messagesButton;
    engine::ObjectRef<ui::CounterBadge> m_messagesBadge;
    engine::ObjectRef<engine::Button> m_aboutButton;
    engine::ObjectRef<engine::Button> m_privacyPreferencesButton;
    // Apart from its button, because the wording changes with the region.
    engine::ObjectRef<localization::LocalizedSdfTextField> m_privacyPreferencesText;
    engine::ObjectRef<engine::Button> m_privacyRightsButton;
    engine::ObjectRef<engine::Button> m_doneButton;
};

} // namespace shell
