#include "modules/tournaments/screen/TournamentsCalibrationScreen.h"

#include "core/extensions/ColorExt.h"
#include "core/extensions/ComponentExt.h"
#include "engine/Type.h"
#include "engine/canvas/Canvas.h"
#include "localization/TextOf.h"
#include "modules/tournaments/screen/TournamentsLeaderboardsScreen.h"
#include "themes/ThemeManager.h"

namespace modules::tournaments
{

namespace
{

using CloseAction = TournamentsAnalytics::CloseAction;

void ReplaceTag(std::string& text, std::string_view tag, const std::string& by)
{
    if (const auto place = text.find(tag); place != text.npos) text.replace(place, tag.size(), by);
}

/// The number of matches stands out.
std::string CalibrationText(int gamesLeft)
{
    std::string text = gamesLeft == 1
                           ? localization::TextOf("tournaments_calibration_description_1")
                           : localization::TextOf("tournaments_calibration_description", gamesLeft);
    const engine::Colour colour = themes::ThemeManager::GetColorStatic("tn_title").value_or(engine::Colour());
    ReplaceTag(text, "<c_desc_h>", fmt::format("<color={}>", core::ToStringHexRGB(colour)));
    ReplaceTag(text, "</c_desc_h>", "</color>");
    return text;
}

} // namespace

void TournamentsCalibrationScreenView::ShowLogic(const ui::Action& onComplete)
{
    const auto* tournaments = TournamentsController::Instance();
    const int order = tournaments ? tournaments->Services.Settings.ScreenSortingOrder : -1;
    auto* canvas = Owner().Find<engine::Canvas>();
    if (canvas && order >= 0) canvas->SetOrder(order);
    AbstractWindowView::ShowLogic(onComplete);
}

void TournamentsCalibrationScreenController::Open(const TournamentUISettings& settings)
{
    m_settings = settings;
    TournamentsAnalytics::TournamentScreen(settings.Tournament->Name(),
        TournamentsAnalytics::PopupType::tr_calibration, settings.Placement,
        settings.Tournament->CalibrationGamesLeft());
}

void TournamentsCalibrationScreenController::OnShow(bool playAnimation, ui::Action onComplete)
{
    m_settings.Tournament->VisitScreen();
    GetViewAs().PlayButton().Owner().SetActive(!m_settings.IsModal);
    ShowText();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    m_tournamentUpdated =
        m_ui.Tournaments.Events.TournamentUpdated.Subscribe([this] { OnTournamentUpdated(); });
}

void TournamentsCalibrationScreenController::OnHide(bool playAnimation, ui::Action onComplete)
{
    m_tournamentUpdated = {};
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
}

void TournamentsCalibrationScreenController::ShowText()
{
    if (m_settings.Tournament)
        GetViewAs().SetDescriptionText(CalibrationText(m_settings.Tournament->CalibrationGamesLeft()));
}

void TournamentsCalibrationScreenController::OnTournamentUpdated()
{
    if (m_ui.Tournaments.Events.Current() == m_settings.Tournament) return ShowText();
    Tell(CloseAction::close);
    Manager().Close<TournamentsCalibrationScreenController>();
}

void TournamentsCalibrationScreenController::OnSubscribe()
{
    const auto listen = [this](engine::Button& button, CloseAction action, ui::Action call)
    {
        m_buttons.Listen(button.Clicked,
            [this, action, call = std::move(call)]
            {
                Tell(action);
                call();
            });
    };
    listen(GetViewAs().BackButton(), CloseAction::back, [this] { Leave(); });
    listen(GetViewAs().HelpButton(), CloseAction::info, [this] { m_ui.ShowTutorialPopUp(); });
    listen(GetViewAs().PlayButton(), CloseAction::play,
        [this] { m_ui.Tournaments.Services.AppStateSender.PlayLevelRequested(); });
    Manager().SetOnEscape(
        [this]
        {
            Tell(CloseAction::back);
            Leave();
        });
    if (!m_ui.IsTutorialPopUpShown())
        core::DelayFrames(
            GetViewAs(),
            [this]
            {
                if (IsSubscribed()) m_ui.ShowTutorialPopUp();
            },
            1);
}

void TournamentsCalibrationScreenController::Leave()
{
    LeaveTournamentsScreen(Manager(), m_settings.IsModal);
}

void TournamentsCalibrationScreenController::Tell(CloseAction action)
{
    TournamentsAnalytics::TournamentScreenAction(
        m_settings.Tournament->Name(), TournamentsAnalytics::PopupType::tr_calibration, action);
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsCalibrationScreenView>;
