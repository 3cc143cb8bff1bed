#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "ui/windows/WindowContracts.h"

#include <optional>

namespace ui
{

struct ToastColours
{
    engine::Colour Background, BackgroundIcon, IconOffline, Title, Description, CloseButtonBackground,
        CloseButtonCrossIcon;
};

struct ToastControllerSettings
{
    /// Shown as they are.
    std::string TitleText;
    std::string DescriptionText;
    /// What the close button does; the card stays until it is hidden.
    Action OnClickEvent;
    /// In place of the template's.
    std::optional<ToastColours> Colours;
};

/// A card that slides down into a screen, says what happened, and slides back up when its screen hides it.
class ToastController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Background", &ToastController::m_background);
        type("IconOfflineBackground", &ToastController::m_iconOfflineBackground);
        type("IconOffline", &ToastController::m_iconOffline);
        type("ButtonCloseBackground", &ToastController::m_buttonCloseBackground);
        type("IconClose", &ToastController::m_iconClose);
        type("Title", &ToastController::m_title);
        type("Description", &ToastController::m_description);
        type("CloseButton", &ToastController::m_closeButton);
        type("TabletContentWidth", &ToastController::m_tabletContentWidth);
        type("TitleMinHeight", &ToastController::m_titleMinHeight);
        type("MinimalHeight", &ToastController::m_minimalHeight);
        type("SpaceBeforeTexts", &ToastController::m_spaceBeforeTexts);
        type("SpaceBetweenTexts", &ToastController::m_spaceBetweenTexts);
        type("SpaceAfterTexts", &ToastController::m_spaceAfterTexts);
    }

    /// Before the first showing, when the card stands where it is to be seen.
    void OnInit(ToastControllerSettings settings);
    void OnSubscribe();
    void OnUnsubscribe() { m_closeClicked = {}; }

    void PlayShow(Action onComplete = {}, bool isAnimated = true);
    void PlayHide(Action onComplete = {}, bool isAnimated = true);
    void OnUnload() { m_running.Kill(); }

    void OnOrientationChanged() { Configure(); }
    void OnLanguageChange(std::string title, std::string description);

protected:
    void OnCreated() override { m_group = Owner().Find<engine::CanvasGroup>(); }

private:
    void Configure();
    void ConfigureLayoutHeight();
    void ConfigureColors();
    void PutAt(engine::Vector2 position);
    void MoveTo(engine::Vector2 position, float opacity, Action onArrived);
    void Hidden(const Action& onComplete);

    engine::ObjectRef<engine::Graphic> m_background;
    engine::ObjectRef<engine::Graphic> m_iconOfflineBackground;
    engine::ObjectRef<engine::Graphic> m_iconOffline;
    engine::ObjectRef<engine::Graphic> m_buttonCloseBackground;
    engine::ObjectRef<engine::Graphic> m_iconClose;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Button> m_closeButton;
    /// On the card itself.
    engine::ObjectRef<engine::CanvasGroup> m_group;
    float m_tabletContentWidth = 355;
    float m_titleMinHeight = 22;
    float m_minimalHeight = 90;
    float m_spaceBeforeTexts = 12;
    float m_spaceBetweenTexts = 4;
    float m_spaceAfterTexts = 12;
    ToastControllerSettings m_settings;
    engine::Vector2 m_startAnchoredPosition;
    /// Where the toast itself has left the card.
    std::optional<engine::Vector2> m_lastPut;
    bool m_isShown = false;
    engine::Tween m_running;
    engine::Subscription m_closeClicked;
};

} // namespace ui
