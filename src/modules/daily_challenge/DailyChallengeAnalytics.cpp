#include "modules/daily_challenge/DailyChallengeAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

namespace
{

using native_bridge::VellMontAnalytics;

std::string YearAndMonth(engine::DateTime date)
{
    const auto fields = date.Calendar();
    return fmt::format("{:04}_{:02}", fields.Year, fields.Month);
}

/// Empty for what is no month's key.
std::string YearAndMonth(const std::string& key)
{
    const auto date = FromDateStringBackend(key);
    return date ? YearAndMonth(*date) : std::string();
}

std::string FirstDay(engine::DateTime date)
{
    const auto fields = date.Calendar();
    return fmt::format("{:04}-{:02}-01", fields.Year, fields.Month);
}

std::string TwoDecimals(float value)
{
    return fmt::format("{:.2f}", value);
}

/// Never in the middle of a character.
std::string Shortened(std::string text, std::size_t length)
{
    if (text.size() <= length) return text;
    while (length > 0 && (std::uint8_t(text[length]) & 0xC0) == 0x80)
        --length;
    text.resize(length);
    return text;
}

/// 0 is today, and yesterday -1.
int DaysFromToday(engine::DateTime day)
{
    return int((day.Date().Ticks() - Today().Ticks()) / engine::DateTime::TicksPerDay);
}

const char* CurrentOrPast(engine::DateTime day)
{
    return DaysFromToday(day) == 0 ? "current" : "past";
}

void Send(VellMontAnalytics& event)
{
    event.AddParam("module_ver", DailyChallengeAnalytics::ModuleVersion).Send();
}

/// Levels that come with the program are in no state.
std::string_view TextOf(DailyChallengeAnalytics::LoadingState state)
{
    return state == DailyChallengeAnalytics::LoadingState::local ? "" : engine::NameOf(state);
}

const char* KindOf(const std::vector<std::string>& widgets)
{
    return widgets.empty() ? "default" : "widget";
}

void AddLevel(VellMontAnalytics& event, const std::vector<std::string>& widgets, const std::string& levelId,
    engine::DateTime day)
{
    event.AddParam("widgets", fmt::format("{}", fmt::join(widgets, "/")));
    event.AddParam("level_id", levelId).AddParam("month", FirstDay(day));
    event.AddParam("day", CurrentOrPast(day)).AddParam("day_diff", std::to_string(DaysFromToday(day)));
}

} // namespace

void DailyChallengeAnalytics::DailyChallengeCalendarShow(ShowCalendarPlacement placement, LoadingState state)
{
    Send(VellMontAnalytics::Create("dc_calendar_show")
             .AddParam("from", placement)
             .AddParam("state", TextOf(state)));
}

void DailyChallengeAnalytics::DailyChallengeCalendarInfoShow()
{
    auto event = VellMontAnalytics::Create("dc_calendar_info_show");
    Send(event);
}

void DailyChallengeAnalytics::DailyChallengeMonthShow(engine::DateTime month, CalendarMoving by)
{
    auto event = VellMontAnalytics::Create("dc_calendar_month_show");
    Send(event.AddParam("month", YearAndMonth(month)).AddParam("by", by));
}

void DailyChallengeAnalytics::DailyChallengeCalendarPlay(const Play& play)
{
    const bool isWon = IsComplete(play.Progress);
    auto event = VellMontAnalytics::Create("dc_calendar_play");
    event.AddParam("day", CurrentOrPast(play.Day));
    event.AddParam("day_diff", std::to_string(DaysFromToday(play.Day)));
    event.AddParam("month", YearAndMonth(play.Day));
    event.AddParam("month_diff", std::to_string(MonthDifference(play.Day, Today())));
    event.AddParam("state", isWon ? "completed" : play.Progress > 0 ? "inprogress" : "new");
    event.AddParam("progress", TwoDecimals(play.WonShare));
    event.AddParam("available", TwoDecimals(play.AvailableShare));
    event.AddParam("user_level", play.UserLevel).AddParam("level_id", play.LevelId);
    event.AddParam("source", play.Source).AddParam("type", isWon ? "restart" : "start");
    Send(event);
}

void DailyChallengeAnalytics::DailyChallengeCupGot(
    int count, engine::DateTime month, const std::string& userLevel)
{
    auto event = VellMontAnalytics::Create("dc_calendar_cupGot");
    event.AddParam("count", std::to_string(count));
    event.AddParam("month_diff", std::to_string(MonthDifference(month, Today())));
    Send(event.AddParam("month", YearAndMonth(month)).AddParam("user_level", userLevel));
}

void DailyChallengeAnalytics::DailyChallengeBanner(LoadingState state)
{
    Send(VellMontAnalytics::Create("dc_banner").AddParam("state", TextOf(state)));
}

void DailyChallengeAnalytics::DailyChallengeNoContent(PopupReason reason)
{
    if (reason == PopupReason::storage_full) reason = PopupReason::no_content;
    Send(VellMontAnalytics::Create("dc_no_content").AddParam("reason", reason));
}

void DailyChallengeAnalytics::DailyChallengeWinScreen(
    const std::vector<std::string>& widgets, const std::string& levelId, engine::DateTime day)
{
    auto event = VellMontAnalytics::Create("dc_win_screen");
    event.AddParam("type", KindOf(widgets));
    AddLevel(event, widgets, levelId, day);
    Send(event);
}

void DailyChallengeAnalytics::DailyChallengeLoseScreen(const std::vector<std::string>& widgets,
    int completedPercent, const std::string& levelId, engine::DateTime day)
{
    auto event = VellMontAnalytics::Create("dc_lose_screen");
    event.AddParam("type", KindOf(widgets)).AddParam("issue", completedPercent);
    AddLevel(event, widgets, levelId, day);
    Send(event);
}

void DailyChallengeAnalytics::DailyChallengeLoseScreenClose(
    const std::vector<std::string>& widgets, LoseScreenAction action)
{
    auto event = VellMontAnalytics::Create("dc_lose_screen_close");
    Send(event.AddParam("type", KindOf(widgets)).AddParam("action", action));
}

void DailyChallengeAnalytics::DailyChallengeToastShow(ToastScreen screen, ToastType type)
{
    Send(VellMontAnalytics::Create("dc_toast_show").AddParam("screen", screen).AddParam("type", type));
}

void DailyChallengeAnalytics::DailyChallengeError(ErrorCode code, const std::string& context, ErrorType type)
{
    constexpr std::size_t LongestMessage = 32;
    auto event = VellMontAnalytics::Create("dc_error");
    event.AddParam("type", type);
    Send(event.AddParam("message", Shortened(fmt::format("{}:{}", int(code), context), LongestMessage)));
}

void DailyChallengeAnalytics::DailyChallengeDownloadCatalogFinished(
    const std::string& from, const std::string& to, const std::string& error)
{
    auto event = VellMontAnalytics::Create("dc_download_catalog_finish");
    event.AddParam("from", YearAndMonth(from)).AddParam("to", YearAndMonth(to));
    Send(event.AddParam("success", error.empty() ? 1 : 0).AddParam("error", error));
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackStart(const std::string& month)
{
    auto event = VellMontAnalytics::Create("dc_download_pack_start");
    Send(event.AddParam("month", YearAndMonth(month)));
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackFinish(
    const std::string& month, const std::string& error)
{
    auto event = VellMontAnalytics::Create("dc_download_pack_finish");
    event.AddParam("month", YearAndMonth(month));
    Send(event.AddParam("success", error.empty() ? 1 : 0).AddParam("error", error));
}

} // namespace modules::daily_challenge
