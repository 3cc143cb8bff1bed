#include "modules/daily_challenge/packages/DailyChallengeBackendApi.h"

#include "native_bridge/VellAbController.h"
#include "net/NetworkRun.h"
#include "services/Services.h"

namespace modules::daily_challenge
{

namespace
{

/// Notes what the client calls back with.
struct DailyServiceRun : net::NetworkRun
{
    std::string Cdn(const std::string& service, const std::string& hash = {})
    {
        Api->RequestCdn(
            service, hash, NoteError(), NoteList<std::string>([](const auto& url) { return url; }));
        return Answer();
    }
    std::string Content(const std::string& service, const std::string& to, const std::string& hash = {})
    {
        Api->RequestContent(service, hash, "11_2025", to, NoteError(),
            NoteList<DailyChallengeContent>([](const auto& month) { return month.date; }));
        return Answer();
    }
    std::string Time(const std::string& service)
    {
        Api->RequestServerTime(service, [this](std::optional<ServerTime> time)
            { m_answer = time ? fmt::format("{}_{}", time->month, time->year) : "unknown"; });
        return Answer();
    }

    DailyChallengeSettings Settings;
    native_bridge::VellAbController Groups;
    std::unique_ptr<DailyChallengeBackendApi> Api =
        std::make_unique<DailyChallengeBackendApi>(Settings, App, Groups);
    std::string Hash; ///< of the last list

private:
    DailyChallengeBackendApi::OnError NoteError()
    {
        return [this](const core::IFallbackData& error)
        {
            const auto* server = dynamic_cast<const core::ServerFallbackData*>(&error);
            m_answer = server ? fmt::format("{} {}", server->ServerCode, server->Message) : "unreadable";
        };
    }
    template <class T>
    DailyChallengeBackendApi::OnList<T> NoteList(std::string (*nameOf)(const T&))
    {
        return [this, nameOf](std::optional<std::vector<T>> list, const std::string& hash)
        {
            m_answer = list ? "list" : "unchanged";
            for (const T& entry : list.value_or(std::vector<T>()))
                m_answer += ' ' + nameOf(entry);
            Hash = hash;
        };
    }
    std::string Answer()
    {
        CHECK(m_answer.empty()); // never inside the call
        Host.Run(1);
        return std::exchange(m_answer, {});
    }

    std::string m_answer;
};

} // namespace

TEST_CASE("Daily challenge: what its service has")
{
    DailyServiceRun run;
    services::Services services;
    const std::string service = services.Server.Url() + "/daily";
    CHECK(run.Time(service) == "3_2026");
    CHECK(
        run.Cdn(service) == fmt::format("list {0}/daily/mirror1/ {0}/daily/mirror2/", services.Server.Url()));
    CHECK(run.Cdn(service, run.Hash) == "unchanged");

    CHECK(run.Content(service, "2_2026") == "list 11_2025 12_2025 1_2026 2_2026");
    const std::string hash = run.Hash;
    CHECK(run.Content(service, "2_2026", hash) == "unchanged");
    CHECK(run.Hash == hash);
    CHECK(run.Content(service, "3_2026", hash) == "list 11_2025 12_2025 1_2026 2_2026 3_2026");

    const auto package = run.Api->RequestResource(service + "/mirror2", "/months/3_2026", "/data/package");
    run.Host.Run(1);
    CHECK(package.Outcome() == platform::WebRequest::Result::Success);
    CHECK(platform::CurrentFiles()->IsFile("/data/package"));

    services.Server.SetFault("/daily/", {services::Fault::Kind::Status, 500});
    CHECK(run.Time(service) == "unknown");
    CHECK(run.Cdn(service).starts_with("500 "));
    CHECK(run.Content(service, "3_2026").starts_with("500 "));
}

TEST_CASE("Daily challenge: answers that are of no use")
{
    DailyServiceRun run;
    std::string body;
    platform::LocalServer server;
    server.Server.Get(".*", [&](const httplib::Request&, httplib::Response& response)
        { response.set_content(body, "application/json"); });
    const auto reports = [&run](const char* what)
    {
        return std::ranges::count_if(
            run.TakeReports(), [&](const std::string& report) { return report.find(what) != report.npos; });
    };

    const std::pair<const char*, const char*> dates[] = {{R"({"month":12,"year":2024})", "12_2024"},
        {R"({"month":0,"year":2024})", "unknown"}, {R"({"month":1,"year":10000})", "unknown"},
        {R"({"month":1,"year":0})", "unknown"}, {"<html>", "unknown"}, {"", "unknown"}};
    for (const auto& [text, answer] : dates)
    {
        body = text;
        CHECK_MESSAGE(run.Time(server.At("")) == answer, text);
    }

    const std::pair<const char*, const char*> mirrors[] = {{R"({"content":{"cdn":[]}})", "list"},
        {R"({"content":{"cdn":["file:///etc/","https://a"]}})", "list https://a"},
        {R"({"success":false,"errors":["a","b"]})", "1001 a\nb"},
        {R"({"content":{}})", "1001 result is null"}, {"[", "unreadable"}};
    for (const auto& [text, answer] : mirrors)
    {
        body = text;
        CHECK_MESSAGE(run.Cdn(server.At("")) == answer, text);
    }

    const auto month = [](const char* date, const char* updatedAt = "1", int award = 1)
    {
        return fmt::format(
            R"({{"date":"{}","dc_path":"p","updated_at":"{}","award_id":{}}})", date, updatedAt, award);
    };
    run.TakeReports();
    body = fmt::format("[{},{},{},{},{},{},{}]", month("0_2024"), month("13_2024"), month("5_10000"),
        month("5_2024_1"), month("5_2024", ""), month("05_2024"), month("6_2024", "1", 0));
    CHECK(run.Content(server.At(""), "3_2026") == "list 05_2024 6_2024");
    CHECK(reports("dc_error") == 6); // one month without an award is used all the same
    body = R"({"date":"3_2026"})";
    CHECK(run.Content(server.At(""), "3_2026") == "unreadable");
}

TEST_CASE("Daily challenge: nobody hears of a request that was left alone")
{
    DailyServiceRun run;
    services::Services services;
    run.Api->RequestServerTime(services.Server.Url() + "/daily", [](auto) { FAIL("The client is gone"); });
    run.Api.reset();
    run.Host.Run(1);
}

} // namespace modules::daily_challenge
