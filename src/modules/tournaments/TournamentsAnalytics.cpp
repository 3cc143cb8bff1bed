#include "modules/tournaments/TournamentsAnalytics.h"

#include "modules/tournaments/TournamentsSettings.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>

namespace modules::tournaments
{

namespace
{

using native_bridge::VellMontAnalytics;

/// An event about a tournament, which goes out with its holder.
class TournamentReport
{
public:
    TournamentReport(std::string_view event, const std::string& name)
        : m_event(VellMontAnalytics::Create(event))
    {
        m_event.AddParam("id", name).AddParam("module_ver", ModuleVersion);
    }
    ~TournamentReport() { m_event.Send(); }

    template <class T>
    TournamentReport& With(std::string_view key, const T& value)
    {
        m_event.AddParam(key, value);
        return *this;
    }

private:
    VellMontAnalytics m_event;
};

std::string_view WordFor(TournamentsAnalytics::CloseAction action)
{
    return action == TournamentsAnalytics::CloseAction::continue_ ? "continue" : engine::NameOf(action);
}

std::string StepScreen(TournamentsAnalytics::PopupType screen, int step)
{
    return fmt::format("{}{}", engine::NameOf(screen), step);
}

} // namespace

void TournamentsAnalytics::TournamentCalibrationFinish(
    const std::string& name, int games, int scoreGroup, int timezone)
{
    TournamentReport("tournaments_calibration_finish", name)
        .With("loc", games)
        .With("skill_group", scoreGroup)
        .With("time_zone", timezone);
}

void TournamentsAnalytics::TournamentScreen(
    const std::string& name, PopupType screen, const std::string& placement, int number)
{
    if (screen == PopupType::tr_banner) return;

    TournamentReport report("tournaments_screen", name);
    report.With("screen", screen).With("placement", placement);
    if (screen == PopupType::tr_calibration) report.With("number", std::to_string(number));
}

void TournamentsAnalytics::TournamentScreenAction(
    const std::string& name, PopupType screen, CloseAction action)
{
    TournamentReport("tournaments_screen_action", name)
        .With("action", WordFor(action))
        .With("screen", screen);
}

void TournamentsAnalytics::TournamentScreenWithStep(
    const std::string& name, PopupType screen, const std::string& placement, int step)
{
    if (screen != PopupType::tr_onboarding) return;

    TournamentReport("tournaments_screen", name)
        .With("screen", StepScreen(screen, step))
        .With("placement", placement);
}

void TournamentsAnalytics::TournamentScreenActionWithStep(
    const std::string& name, PopupType screen, CloseAction action, int step)
{
    TournamentReport("tournaments_screen_action", name)
        .With("action", WordFor(action))
        .With("screen", StepScreen(screen, step));
}

void TournamentsAnalytics::TournamentFinish(const std::string& name, const Finish& finish)
{
    TournamentReport("tournaments_finish", name)
        .With("award_sum", finish.AwardSum)
        .With("place_sum", finish.PlaceSum)
        .With("award_best", finish.AwardBest)
        .With("place_best", finish.PlaceBest);
}

void TournamentsAnalytics::DownLoadError(const std::string& name)
{
    TournamentReport("tournaments_download_error", name).With("content", "resources").With("message", "");
}

void TournamentsAnalytics::ContentError(const std::string& name)
{
    TournamentReport("tournaments_content_error", name).With("content", "resources");
}

void TournamentsAnalytics::NewTournament(const std::string& name, bool hasBegun)
{
    TournamentReport("tournaments_new", name).With("state", hasBegun ? "active" : "wait");
}

void TournamentsAnalytics::ShowBannerFirst(const std::string& name)
{
    const TournamentReport report("tournaments_show_banner", name);
}

void TournamentsAnalytics::ClickBanner(const std::string& name)
{
    TournamentReport("tournaments_banner_click", name)
        .With("action", "play")
        .With("screen", PopupType::tr_banner);
}

void TournamentsAnalytics::Deeplink(const std::string& target, bool isOpened)
{
    auto event = VellMontAnalytics::Create("tournaments_deeplink");
    event.AddParam("url", target).AddParam("result", int(isOpened)).Send();
}

} // namespace modules::tournaments
