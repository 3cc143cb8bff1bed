#include "platform/WebRequest.h"

#include "engine/TestHost.h"
#include "platform/TestServer.h"

namespace platform
{

namespace
{

std::string WebRequestText(const WebRequest& request)
{
    return {request.Data().begin(), request.Data().end()};
}

} // namespace

TEST_CASE("WebRequest: what is sent and what comes back")
{
    TestServer server;
    server.Server.Get("/greet",
        [](const httplib::Request& request, httplib::Response& response)
        {
            response.set_header("ETag", "\"7\"");
            response.set_content(request.get_header_value("name"), "text/plain");
        });
    server.Server.Get("/moved",
        [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/greet"); });
    server.Server.Post("/echo", [](const httplib::Request& request, httplib::Response& response)
        { response.set_content(request.body, "text/plain"); });

    engine::TestHost test;
    const auto answer = [&](WebRequest request)
    {
        request.Send();
        CHECK_FALSE(request.IsDone());
        test.Frames();
        CHECK(request.IsDone());
        CHECK(request.Progress() == 1);
        return request;
    };

    WebRequest greeting(server.At("/greet"));
    CHECK(greeting.SetHeader("name", "Ann"));
    CHECK_FALSE(greeting.SetHeader("name", "Ann\r\nadmin: yes"));
    CHECK_FALSE(greeting.SetHeader("", "Ann"));
    answer(greeting);
    CHECK(greeting.Outcome() == WebRequest::Result::Success);
    CHECK(greeting.Error().empty());
    CHECK(greeting.ResponseCode() == 200);
    CHECK(greeting.ResponseHeaders().at("etag") == "\"7\"");
    CHECK(WebRequestText(greeting) == "Ann");

    WebRequest echo(server.At("/echo"), "POST");
    echo.SetBody({'h', 'i'});
    CHECK(WebRequestText(answer(echo)) == "hi");
    CHECK(answer(WebRequest(server.At("/moved"))).ResponseCode() == 200);

    const WebRequest missing = answer(WebRequest(server.At("/nowhere")));
    CHECK(missing.Outcome() == WebRequest::Result::ProtocolError);
    CHECK(missing.Error() == "The server answered with status 404");
    for (const char* url : {"http://127.0.0.1:1/", "file:///etc/passwd", "nonsense"})
    {
        const WebRequest refused = answer(WebRequest(url));
        CHECK(refused.Outcome() == WebRequest::Result::ConnectionError);
        CHECK_FALSE(refused.Error().empty());
        CHECK(refused.Data().empty());
    }
}

TEST_CASE("WebRequest: a late answer, a time-out and an abort come in their frame")
{
    TestServer server;
    server.Server.Get("/late",
        [](const httplib::Request& request, httplib::Response& response)
        {
            const auto number = std::stoull(request.get_header_value("x-transfer-number"));
            engine::Host::Current().Outstanding().Hold(number, 1);
            response.set_content("late", "text/plain");
        });
    engine::TestHost test;
    WebRequest patient(server.At("/late")), impatient(server.At("/late")), aborted(server.At("/late"));
    impatient.SetTimeout(0.5);
    patient.SetTimeout(1.5);
    for (WebRequest* request : {&patient, &impatient, &aborted})
        request->Send();
    aborted.Abort();
    CHECK(aborted.Error() == "Request aborted");

    test.Frames(31);
    CHECK_FALSE(impatient.IsDone());
    test.Frames();
    CHECK(impatient.Error() == WebRequest::TimeoutError);
    test.Frames(31);
    CHECK_FALSE(patient.IsDone());
    test.Frames();
    CHECK(WebRequestText(patient) == "late");
    test.Run(1);
    CHECK(patient.Outcome() == WebRequest::Result::Success);
    CHECK(aborted.Error() == "Request aborted");
}

} // namespace platform
