#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/common/CountdownText.h"
#include "modules/event_preparation/screen/EventPreparationItemsContainer.h"
#include "modules/event_preparation/screen/EventPreparationLevelsPanel.h"
#include "modules/event_preparation/screen/EventPreparationParticleSystemsContainer.h"
#include "modules/event_preparation/screen/EventPreparationScreenAppearAnimation.h"
#include "modules/event_preparation/screen/EventPreparationScreenUiSettings.h"
#include "modules/event_preparation/screen/EventPreparationTutorialHand.h"
#include "ui/windows/AbstractWindowView.h"

namespace modules::event_preparation
{

/// The picture of an event, the strip of its stages, and what the player can do.
class EventPreparationScreenView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Field", &EventPreparationScreenView::m_field);
        type("Items", &EventPreparationScreenView::m_items);
        type("Effects", &EventPreparationScreenView::m_effects);
        type("LevelsPanel", &EventPreparationScreenView::m_levelsPanel);
        type("Timer", &EventPreparationScreenView::m_timer);
        type("BackButton", &EventPreparationScreenView::m_backButton);
        type("HelpButton", &EventPreparationScreenView::m_helpButton);
        type("ActionButton", &EventPreparationScreenView::m_actionButton);
        type("ActionButtonText", &EventPreparationScreenView::m_actionButtonText);
        type("TutorialHand", &EventPreparationScreenView::m_tutorialHand);
    }

    void Configure(const EventPreparationScreenUiSettings& settings, const std::string& actionText);
    /// With the decorations that are there already. False when a picture is missing.
    bool ShowPictures(const std::shared_ptr<core::ContentBundle>& pictures,
        const EventPreparationScreenUiSettings& settings, const std::vector<std::string>& itemIds);

    EventPreparationField& Field() const { return *m_field; }
    EventPreparationItemsContainer& Items() const { return *m_items; }
    EventPreparationParticleSystemsContainer& Effects() const { return *m_effects; }
    EventPreparationLevelsPanel& LevelsPanel() const { return *m_levelsPanel; }
    common::CountdownText& Timer() const { return *m_timer; }
    engine::Button& BackButton() const { return *m_backButton; }
    engine::Button& HelpButton() const { return *m_helpButton; }
    engine::Button& ActionButton() const { return *m_actionButton; }
    EventPreparationTutorialHand& TutorialHand() const { return *m_tutorialHand; }
    EventPreparationScreenAppearAnimation& Cover() const
    {
        return *Owner().Find<EventPreparationScreenAppearAnimation>();
    }

    /// While something is shown, nothing but the way back reacts.
    void SetButtonsInteractable(bool areInteractable);

protected:
    void HideLogic(const ui::Action& onComplete) override;

private:
    engine::ObjectRef<EventPreparationField> m_field;
    engine::ObjectRef<EventPreparationItemsContainer> m_items;
    engine::ObjectRef<EventPreparationParticleSystemsContainer> m_effects;
    engine::ObjectRef<EventPreparationLevelsPanel> m_levelsPanel;
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_helpButton;
    engine::ObjectRef<engine::Button> m_actionButton;
    engine::ObjectRef<engine::Text> m_actionButtonText;
    engine::ObjectRef<EventPreparationTutorialHand> m_tutorialHand;
};

} // namespace modules::event_preparation
