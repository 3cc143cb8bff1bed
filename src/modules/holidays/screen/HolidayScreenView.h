#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/common/CountdownText.h"
#include "modules/holidays/screen/HolidayItemsContainer.h"
#include "modules/holidays/screen/HolidayLevelsPanel.h"
#include "modules/holidays/screen/HolidayParticleSystemsContainer.h"
#include "modules/holidays/screen/HolidayScreenAppearAnimation.h"
#include "modules/holidays/screen/HolidayScreenUiSettings.h"
#include "modules/holidays/screen/HolidayTutorialHand.h"
#include "ui/windows/AbstractWindowView.h"

namespace modules::holidays
{

/// The picture of an event, the strip of its stages, and what the player can do.
class HolidayScreenView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Field", &HolidayScreenView::m_field);
        type("Items", &HolidayScreenView::m_items);
        type("Effects", &HolidayScreenView::m_effects);
        type("LevelsPanel", &HolidayScreenView::m_levelsPanel);
        type("Timer", &HolidayScreenView::m_timer);
        type("BackButton", &HolidayScreenView::m_backButton);
        type("HelpButton", &HolidayScreenView::m_helpButton);
        type("ActionButton", &HolidayScreenView::m_actionButton);
        type("ActionButtonText", &HolidayScreenView::m_actionButtonText);
        type("TutorialHand", &HolidayScreenView::m_tutorialHand);
    }

    void Configure(const HolidayScreenUiSettings& settings, const std::string& actionText);
    /// With the decorations that are there already. False when a picture is missing.
    bool ShowPictures(const std::shared_ptr<core::ContentBundle>& pictures,
        const HolidayScreenUiSettings& settings, const std::vector<std::string>& itemIds);

    HolidayField& Field() const { return *m_field; }
    HolidayItemsContainer& Items() const { return *m_items; }
    HolidayParticleSystemsContainer& Effects() const { return *m_effects; }
    HolidayLevelsPanel& LevelsPanel() const { return *m_levelsPanel; }
    common::CountdownText& Timer() const { return *m_timer; }
    engine::Button& BackButton() const { return *m_backButton; }
    engine::Button& HelpButton() const { return *m_helpButton; }
    engine::Button& ActionButton() const { return *m_actionButton; }
    HolidayTutorialHand& TutorialHand() const { return *m_tutorialHand; }
    HolidayScreenAppearAnimation& Cover() const { return *Owner().Find<HolidayScreenAppearAnimation>(); }

    /// While something is shown, nothing but the way back reacts.
    void SetButtonsInteractable(bool areInteractable);

protected:
    void HideLogic(const ui::Action& onComplete) override;

private:
    engine::ObjectRef<HolidayField> m_field;
    engine::ObjectRef<HolidayItemsContainer> m_items;
    engine::ObjectRef<HolidayParticleSystemsContainer> m_effects;
    engine::ObjectRef<HolidayLevelsPanel> m_levelsPanel;
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_helpButton;
    engine::ObjectRef<engine::Button> m_actionButton;
    engine::ObjectRef<engine::Text> m_actionButtonText;
    engine::ObjectRef<HolidayTutorialHand> m_tutorialHand;
};

} // namespace modules::holidays
