#include "services/StandIn.h"

#include "engine/TestHost.h"
#include "platform/Surroundings.h"

#include <fmt/format.h>

namespace services
{

namespace
{

/// Says what it has heard.
struct EchoService final : IService
{
    std::string Name() const override { return "echo"; }
    Reply Answer(const Request& request) override
    {
        const auto header = request.Headers.find("x-vell-state");
        return {
            .Body = fmt::format("{} {} day={} state={} body={}", request.Method, request.Path,
                request.Query.at("day"), header == request.Headers.end() ? "" : header->second, request.Body),
            .Headers = {{"X-Vell-Update-Time", std::to_string(request.Time.Ticks())}}};
    }
};

} // namespace

TEST_CASE("StandIn: a service hears all of a request, and the world's time")
{
    engine::TestHost host;
    EchoService echo;
    StandIn server;
    server.Add(echo);
    const engine::DateTime now = host.Time.UtcNow();
    host.Time.SetUtcNow(now.AddDays(-3)); // by the player
    platform::Surroundings::Current().ClockIsAhead = -3 * engine::DateTime::TicksPerDay;

    const auto answerTo = [&](const std::string& path)
    {
        platform::WebRequest request(server.Url() + path, "POST");
        request.SetHeader("X-Vell-State", "7");
        request.SetBody({'a', 'b'});
        request.Send();
        host.Frames(3);
        REQUIRE(request.IsDone());
        return request;
    };
    const auto answer = answerTo("/echo/scores?day=2%2F3&day=4");
    CHECK(std::string(answer.Data().begin(), answer.Data().end()) ==
          "POST /echo/scores day=2/3 state=7 body=ab");
    CHECK(answer.ResponseHeaders().at("x-vell-update-time") == std::to_string(now.Ticks()));
    CHECK(answerTo("/echoes/scores").ResponseCode() == 404);
    CHECK_THROWS(echo.Tell({"more"}, now));
}

} // namespace services
