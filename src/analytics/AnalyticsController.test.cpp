#include "analytics/AnalyticsController.h"

#include "profile/SmallSettings.h"
#include "run/MenuRun.h"

namespace analytics
{

namespace
{

/// Live modules tell of themselves, whenever they like.
bool IsOfGame(std::string_view event)
{
    return event.starts_with("g_") || event.starts_with("solved") || event.starts_with("every");
}

/// The names of the game's own events that the call sends.
std::string EventsOf(run::HeadlessGame& game, const std::function<void()>& call)
{
    constexpr std::string_view Sent = "AnalyticsPlugin.AnalyticsSendEvent(";
    const std::size_t known = game.Log().size();
    call();
    std::string events;
    const auto log = game.Log();
    for (const std::string& line : log | std::views::drop(known))
    {
        if (!line.starts_with(Sent)) continue;
        const std::string event = line.substr(Sent.size(), line.find(',') - Sent.size());
        if (IsOfGame(event)) events += event + ' ';
    }
    return events;
}

} // namespace

TEST_CASE("AnalyticsController: games and matches that count")
{
    run::MenuRun game;
    auto& analytics = game.Get<AnalyticsController>();
    auto& counts = game.Profile().AnalyticsSettings;
    const std::pair<int, std::string_view> games[] = {{1, "solved1 "}, {4, ""}, {100, "solved100 "},
        {120, ""}, {150, "solved150 "}, {1000, "solved1000 "}, {1050, ""}};
    for (const auto& [count, events] : games)
    {
        CAPTURE(count);
        counts.GameNumberComplete = count;
        CHECK(EventsOf(game, [&] { analytics.SendSolvedGameNumber(); }) == events);
    }
    const std::pair<int, std::string_view> matches[] = {
        {7, ""}, {60, "every5game every10game every30game "}, {75, "every5game every75game "}};
    for (const auto& [count, events] : matches)
    {
        CAPTURE(count);
        counts.MatchNumberComplete = count;
        CHECK(EventsOf(game, [&] { analytics.SendEveryNGame(); }) == events);
    }
}

TEST_CASE("AnalyticsController: the start screen counts once a session")
{
    run::MenuRun game;
    CHECK(EventsOf(game, [&] { game.OpenMenuAnew(); }) == "g_screen ");
    CHECK(EventsOf(game,
              [&]
              {
                  game.LeaveFor(60);
                  game.Run(0.1);
              }) == "");
    CHECK(EventsOf(game,
              [&]
              {
                  game.LeaveFor(1000);
                  game.Run(0.1);
              }) == "g_start_screen ");
}

} // namespace analytics
