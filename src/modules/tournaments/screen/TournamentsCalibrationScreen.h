#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/tournaments/screen/TournamentsUiController.h"
#include "ui/windows/AbstractWindowController.h"

namespace modules::tournaments
{

/// The player has no place yet: how many matches are left.
class TournamentsCalibrationScreenView : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("BackButton", &TournamentsCalibrationScreenView::m_backButton);
        type("HelpButton", &TournamentsCalibrationScreenView::m_helpButton);
        type("PlayButton", &TournamentsCalibrationScreenView::m_playButton);
        type.Optional("Description", &TournamentsCalibrationScreenView::m_description);
    }

    engine::Button& BackButton() const { return *m_backButton; }
    engine::Button& HelpButton() const { return *m_helpButton; }
    engine::Button& PlayButton() const { return *m_playButton; }
    void SetDescriptionText(std::string text) { m_description->SetText(std::move(text)); }

protected:
    void ShowLogic(const ui::Action& onComplete) override;

private:
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_helpButton;
    engine::ObjectRef<engine::Button> m_playButton;
    engine::ObjectRef<engine::Text> m_description;
};

class TournamentsCalibrationScreenController final
    : public ui::AbstractWindowController<TournamentsCalibrationScreenView>,
      public ui::IOpen<TournamentUISettings>
{
public:
    std::string ScreenId() const override { return "tournaments_calibration"; }
    void Open(const TournamentUISettings& settings) override;

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_buttons.clear(); }
    void OnLanguageChanged(const std::string&) override { ShowText(); }

private:
    void ShowText();
    void OnTournamentUpdated();
    void Leave();
    void Tell(TournamentsAnalytics::CloseAction action);

    TournamentsUiController& m_ui = *TournamentsUiController::Instance();
    TournamentUISettings m_settings;
    engine::Subscriptions m_buttons;
    engine::Subscription m_tournamentUpdated;
};

} // namespace modules::tournaments
