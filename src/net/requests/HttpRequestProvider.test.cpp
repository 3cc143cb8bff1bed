#include "net/requests/HttpRequestProvider.h"

#include "core/GZipUtils.h"
#include "core/RoutineRunner.h"
#include "net/NetworkRun.h"

namespace net
{

namespace
{

struct HttpProviderRun : NetworkRun
{
    HttpProviderRun()
    {
        Server.Server.set_pre_routing_handler(
            [this](const httplib::Request& request, httplib::Response&)
            {
                std::lock_guard lock(m_mutex);
                LastRequest = request;
                return httplib::Server::HandlerResponse::Unhandled;
            });
        Server.Server.Put(
            "/body", [this](const httplib::Request& request, httplib::Response&) { Body = request.body; });
        Server.Server.Get("/silent",
            [](const httplib::Request& request, httplib::Response&)
            {
                engine::Host::Current().Outstanding().Hold(
                    std::stoull(request.get_header_value("x-transfer-number")), 1000);
            });
        Server.Server.Get("/packed", [](const httplib::Request& request, httplib::Response& response)
            { Pack(response, request.has_param("really")); });
    }

    static void Pack(httplib::Response& response, bool isReallyPacked)
    {
        platform::Bytes text = {'t', 'e', 'x', 't'};
        if (isReallyPacked) text = core::GZipUtils::Compress(text);
        response.set_header("content-encoding", "gzip");
        response.set_content(std::string(text.begin(), text.end()), "text/plain");
    }

    IWebRequestProvider::Callback Take()
    {
        return [this](const WebRequestResponse& response) { Responses.push_back(response); };
    }

    httplib::Request LastRequest;
    std::string Body;
    std::vector<WebRequestResponse> Responses;
    HttpRequestProvider Provider{core::RoutineRunner::Instance()};

private:
    std::mutex m_mutex; // some requests run at once

public:
    platform::LocalServer Server; // last member: its threads use all others
};

} // namespace

TEST_CASE("HeaderValidator: what may be sent")
{
    struct Case
    {
        std::string_view Key;
        std::optional<std::string> Value;
        HeaderErrorType Error;
    };
    const Case cases[] = {
        {"x-key|~", "a value; {1}, 'two'", HeaderErrorType::None},
        {"key", "", HeaderErrorType::None},
        {"key", {}, HeaderErrorType::NullValue},
        {"", "value", HeaderErrorType::EmptyKey},
        {" \t", "value", HeaderErrorType::EmptyKey},
        {"a key", "value", HeaderErrorType::IncorrectSymbolsKey},
        {"key:", "value", HeaderErrorType::IncorrectSymbolsKey},
        {"key", "(1)", HeaderErrorType::IncorrectSymbolsValue},
        {"key", "a\tb", HeaderErrorType::IncorrectSymbolsValue},
        {"key", "\u00e4", HeaderErrorType::IncorrectSymbolsValue},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Key);
        CHECK(HeaderValidator::ValidateHeaderKeyValue(c.Key, c.Value) == c.Error);
    }
}

TEST_CASE("HttpRequestProvider: a header that can't be sent, and its value stays secret")
{
    HttpProviderRun run;
    const RequestHeaders headers = {{"token", "\"secret\""}, {"fine", "yes"}};
    CHECK_FALSE(run.Provider.Get(run.Server.At("/none"), 5, run.Take(), {.Headers = headers}));
    REQUIRE(run.Responses.size() == 1);
    CHECK(run.Responses[0].Error == "Incorrect Headers");
    CHECK(run.Responses[0].Code == -1);

    CHECK(run.Provider.Get(
        run.Server.At("/none"), 5, run.Take(), {.Headers = headers, .AbortOnIncorrectHeader = false}));
    run.Host.Frames();
    CHECK(run.LastRequest.get_header_value("Fine") == "yes");
    CHECK_FALSE(run.LastRequest.has_header("token"));
    for (const std::string& error : run.Host.TakeErrors())
        CHECK(error == fmt::format("Invalid header. key: 'token', error: IncorrectSymbolsValue, url: '{}'",
                           run.Server.At("/none")));
}

TEST_CASE("HttpRequestProvider: each request gets its own answer, errors too")
{
    HttpProviderRun run;
    const auto first = run.Provider.Get(run.Server.At("/packed?really"), 5, run.Take());
    const auto second = run.Provider.Get(run.Server.At("/packed"), 5, run.Take());
    CHECK(second->Id > first->Id);
    run.Provider.Head(run.Server.At("/packed"), 5, run.Take());
    run.Provider.Get(run.Server.At("/none"), 5, run.Take());
    run.Provider.Get("http://127.0.0.1:1/", 5, run.Take());
    CHECK(run.Responses.empty());
    run.Host.Frames(2); // what is packed takes one more
    REQUIRE(run.Responses.size() == 5);
    std::ranges::sort(run.Responses, {}, [](const auto& response) { return response.WebRequest->Id; });
    for (int i : {0, 1})
    {
        CHECK(run.Responses[i].Success);
        CHECK(run.Responses[i].GetText() == "text");
        CHECK(run.Responses[i].GetHeader("Content-Type") == "text/plain");
        CHECK(run.Responses[i].GetHeader("none") == "");
    }
    CHECK(run.Responses[0].WebRequest->Id == first->Id);
    CHECK(run.Responses[2].GetText() == "");
    CHECK_FALSE(run.Responses[3].Success);
    CHECK(run.Responses[3].GetHeader("responseCode") == "404");
    CHECK(run.Responses[3].Code == 404);
    CHECK(run.Responses[4].GetHeader("responseCode") == "0");
    CHECK_FALSE(run.Responses[4].ClientTimedOut);
}

TEST_CASE("HttpRequestProvider: bodies go as they are, or packed")
{
    for (const bool isPacked : {false, true})
    {
        HttpProviderRun run;
        run.Provider.Put(
            run.Server.At("/body"), 5, run.Take(), {.Data = {1, 2, 3}, .UseGzipCompression = isPacked});
        run.Host.Frames();
        CHECK(run.LastRequest.get_header_value("Content-Encoding") == (isPacked ? "gzip" : ""));
        CHECK(run.Body == "\1\2\3"); // the server unpacks it by itself
    }
}

TEST_CASE("HttpRequestProvider: when nothing comes any more")
{
    struct Case
    {
        int TimeOut;
        WebRequestDetails Details;
        double Seconds;
        std::string_view Error;
        bool IsServer;
    };
    const Case cases[] = {
        {3, {}, 3, "Request timeout", false},
        {9, {.FirstByteDownloadedTimeOutSeconds = 2}, 2, "Server connection timeout", true},
        {9, {.DownloadedBytesChangedTimeoutSeconds = 1}, 1, "Client connection timeout", false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Error);
        HttpProviderRun run;
        run.Provider.Get(run.Server.At("/silent"), c.TimeOut, run.Take(), c.Details);
        run.Host.Run(c.Seconds - 1.0 / 64);
        CHECK(run.Responses.empty());
        run.Host.Frames();
        REQUIRE(run.Responses.size() == 1);
        CHECK(run.Responses[0].Error == c.Error);
        CHECK(run.Responses[0].ServerTimedOut == c.IsServer);
        CHECK(run.Responses[0].ClientTimedOut == !c.IsServer);
    }
}

TEST_CASE("HttpRequestProvider: nobody hears of an aborted request")
{
    HttpProviderRun run;
    const auto request = run.Provider.Get(run.Server.At("/none"), 5, run.Take());
    run.Provider.Get(run.Server.At("/silent"), 1, run.Take());
    run.Provider.Abort(request->Id);
    run.Provider.Abort(request->Id);
    run.Host.Frames();
    run.Provider.AbortAll();
    run.Host.Run(2);
    CHECK(run.Responses.empty());
}

} // namespace net
