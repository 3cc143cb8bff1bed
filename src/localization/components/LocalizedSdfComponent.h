#pragma once

#include "engine/canvas/Text.h"
#include "localization/fonts/SdfFontsController.h"

namespace localization
{

/// Its text follows the language of the game.
class LocalizedSdfComponent : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("FontStyle", &LocalizedSdfComponent::m_fontStyle);
        type("NeedUpdateFontStyleSettings", &LocalizedSdfComponent::m_needUpdateFontStyleSettings);
    }

    /// Its text or font has changed.
    engine::Event<LocalizedSdfComponent> Changed;

    /// Without a style the text keeps the font and the size of its template.
    std::optional<ProjectFontStyle> FontStyle() const { return m_fontStyle; }
    void SetFontStyle(ProjectFontStyle style);

protected:
    void OnCreated() override { Start(); }
    void OnStarted() override { Start(); }

    /// Whose texts and fonts it shows: those of the game, unless a module has its own. Null as long as there
    /// are none.
    virtual LocalizationControllerBase* FindLocalizationController() const
    {
        return LocalizationControllerBase::Instance();
    }
    virtual SdfFontsControllerBase* FindFontsController() const { return SdfFontsControllerBase::Instance(); }
    virtual void OnLanguageChange() {}
    /// It follows others from now on.
    void StartAnew();

    engine::Text* TextField() const { return Owner().Find<engine::Text>(); }
    void InvokeChanged() { Changed.Raise(); }

private:
    void Start();
    void UpdateFonts();

    std::optional<ProjectFontStyle> m_fontStyle;
    /// Else the text has the faces of its style, but keeps its own size and spacing.
    bool m_needUpdateFontStyleSettings = true;
    engine::Subscription m_languageChange;
    engine::Subscription m_textComponentsUpdate;
    engine::Subscription m_fontsUpdated;
};

/// Gives a text that others write the font of its style.
class LocalizedSdfFont final : public LocalizedSdfComponent
{
};

} // namespace localization
