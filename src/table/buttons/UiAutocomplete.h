#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "table/buttons/UiBoardButton.h"

namespace table
{

/// Lets the computer finish the user's moves, and pauses it.
class UiAutocomplete : public UiBoardButton, public game::IAutocompleteButton
{
public:
    static void Describe(auto& type) { UiBoardButton::Describe(type); }

    void Show(bool isShown) override { UiBoardButton::Show(isShown); }
    void Enable(bool isEnabled) override { UiBoardButton::Enable(isEnabled); }
    bool IsInProgress() const { return m_isInProgress; }
    /// Every change is told, whoever makes it.
    void SetIsInProgress(bool isInProgress) override;
    engine::EventSource<bool>& OnAutocompleteChanged() override { return m_changed; }

protected:
    void Click() override { SetIsInProgress(!m_isInProgress); }
    virtual void SetVisual(bool isInProgress) = 0;

private:
    bool m_isInProgress = false;
    engine::Event<UiAutocomplete, bool> m_changed;
};

/// Shows an arrow, or a pause sign; or a word for each.
class UiAutocompleteButton final : public UiAutocomplete
{
public:
    static void Describe(auto& type)
    {
        UiAutocomplete::Describe(type);
        type("AutocompleteIcon", &UiAutocompleteButton::m_autocompleteIcon);
        type("PauseIcon", &UiAutocompleteButton::m_pauseIcon);
        type.Optional("HiddenWhileDisabled", &UiAutocompleteButton::m_hiddenWhileDisabled);
    }

protected:
    void OnEnableChanged(bool isEnabled, engine::Colour colour) override;
    void SetVisual(bool isInProgress) override;

private:
    engine::ObjectRef<engine::Graphic> m_autocompleteIcon;
    engine::ObjectRef<engine::Graphic> m_pauseIcon;
    engine::ObjectRef<engine::CanvasGroup> m_hiddenWhileDisabled;
};

} // namespace table
