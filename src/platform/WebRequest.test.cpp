/*
 * Sends requests to a web server inside the test and looks at them from the main thread, frame by
 * frame. A request stays in progress after Send until the test lets frames pass; an abort alone
 * shows at once. Each case declares the server before the host, so the host is destroyed first.
 * The handlers mostly send back what they received, so the text of an answer proves what went over
 * the wire.
 */
#include "platform/WebRequest.h"

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/LocalServer.h"
#include "platform/RunningTransfer.h"
#include "platform/files/MemoryFiles.h"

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
    LocalServer server;
    server.Server.Get("/greet",
        [](const httplib::Request& request, httplib::Response& response)
        {
            response.set_header("ETag", "\"7\"");
            response.set_content(request.get_header_value("name"), "text/plain");
        });
    server.Server.Get("/moved",
        [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/greet"); });
    server.Server.Post("/echo",
        [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
        });
    server.Server.Post("/form",
        [](const httplib::Request& request, httplib::Response& response)
        {
            const auto file = request.get_file_value("picture");
            response.set_content(file.filename + " " + file.content_type + " " + file.content, "text/plain");
        });

    engine::TestHost test;
    // The parameter is a copy, but copies share one transfer, so the caller's own object shows the
    // answer too.
    const auto answer = [&](WebRequest request)
    {
        request.Send();
        // Even if the server has answered already, the outcome may not change before a frame.
        CHECK_FALSE(request.IsDone());
        test.Frames();
        CHECK(request.IsDone());
        CHECK(request.Progress() == 1);
        return request;
    };

    WebRequest greeting(server.At("/greet"));
    CHECK(greeting.SetHeader("name", "Bob"));
    // The line break would smuggle in a second header. The refused call must leave "Bob" as it
    // was.
    CHECK_FALSE(greeting.SetHeader("name", "Ann\r\nadmin: yes"));
    CHECK_FALSE(greeting.SetHeader("", "Ann"));
    // This replaces "Bob" although the spelling differs; the server sends the value back, so "Ann"
    // below shows that it was the one sent.
    CHECK(greeting.SetHeader("Name", "Ann"));
    CHECK(greeting.Header("NAME") == "Ann");
    answer(greeting);
    CHECK(greeting.Outcome() == WebRequest::Result::Success);
    CHECK(greeting.Error().empty());
    CHECK(greeting.ResponseCode() == 200);
    // The server wrote "ETag"; the lookup works because answers use the same comparison of names.
    CHECK(greeting.ResponseHeaders().at("etag") == "\"7\"");
    CHECK(WebRequestText(greeting) == "Ann");

    WebRequest echo(server.At("/echo"), "POST");
    echo.SetBody({'h', 'i'});
    // No Content-Type was set, so this one is filled in for a plain body.
    CHECK(WebRequestText(answer(echo)) == "application/octet-stream hi");
    // 24 letters of the type, a space and the 2 bytes of the body make 27.
    CHECK(echo.TakeData().size() == 27);
    CHECK(echo.Data().empty());
    WebRequest form(server.At("/form"), "POST");
    // A section without a file name is a plain field; the handler looks only at the picture.
    form.AddFormSection({"name", {'A', 'n', 'n'}, {}, {}});
    form.AddFormSection({"picture", {1, 2}, "face.png", "image/png"});
    CHECK(WebRequestText(answer(form)) == "face.png image/png \x01\x02");
    // The status is that of the page at the end of the redirect, not that of the redirect itself.
    CHECK(answer(WebRequest(server.At("/moved"))).ResponseCode() == 200);

    const WebRequest missing = answer(WebRequest(server.At("/nowhere")));
    CHECK(missing.Outcome() == WebRequest::Result::ProtocolError);
    CHECK(missing.Error() == "The server answered with status 404");
    // A port where no server is expected, a scheme that isn't HTTP and a text without a scheme:
    // none brings an answer, so each is a ConnectionError, unlike the 404 above.
    for (const char* url : {"http://127.0.0.1:1/", "file:///etc/passwd", "nonsense"})
    {
        const WebRequest refused = answer(WebRequest(url));
        CHECK(refused.Outcome() == WebRequest::Result::ConnectionError);
        CHECK_FALSE(refused.Error().empty());
        CHECK(refused.Data().empty());
    }
}

TEST_CASE("WebRequest: a body goes along when its request is led elsewhere")
{
    LocalServer server;
    // Sends back both method and body, so a change of either on the way shows up.
    const auto answer = [](const httplib::Request& request, httplib::Response& response)
    { response.set_content(request.method + " " + request.body, "text/plain"); };
    // GET is served as well: a request that was turned into one would get "GET " back and fail on
    // the text, not on a missing page.
    server.Server.Get("/there", answer).Put("/there", answer);
    for (const int status : {301, 302, 303, 307})
    {
        const auto lead = [status](const httplib::Request&, httplib::Response& response)
        { response.set_redirect("/there", status); };
        const std::string path = fmt::format("/{}", status);
        server.Server.Put(path, lead).Post(path, lead);
    }
    engine::TestHost test;
    // HTTP clients commonly go on with GET after a 303; here PUT and its body have to survive all
    // four.
    for (const int status : {301, 302, 303, 307})
    {
        CAPTURE(status);
        WebRequest request(server.At(fmt::format("/{}", status)), "PUT");
        request.SetBody({'h', 'i'});
        request.Send();
        test.Frames();
        CHECK(WebRequestText(request) == "PUT hi");
    }
}

TEST_CASE("WebRequest: an answer that is kept in memory has an end, whatever the host sends")
{
    LocalServer server;
    // Atomic, because the server's thread adds to it while the main thread may read.
    std::atomic<std::size_t> sent = 0;
    server.Server.Get("/endless",
        [&](const httplib::Request&, httplib::Response& response)
        {
            // The provider never says that it is done, so the answer ends only when the client
            // hangs up and a write fails.
            response.set_chunked_content_provider("text/plain",
                [&, block = std::string(1 << 20, 'x')](std::size_t, httplib::DataSink& sink)
                {
                    sent += block.size();
                    return sink.write(block.data(), block.size());
                });
        });
    engine::TestHost test;
    WebRequest request(server.At("/endless"));
    request.Send();
    test.Frames();
    CHECK(request.IsDone());
    CHECK(request.Outcome() == WebRequest::Result::DataProcessingError);
    // What had come up to the limit is dropped, not handed out as if it were whole.
    CHECK(request.Data().empty());
    // The limit is 64 MiB, so fewer than 128 blocks of 1 MiB may have been sent. The count runs
    // ahead of what the client has taken, hence the double.
    CHECK(sent < 2 * RunningTransfer::MaxSizeInMemory);
}

TEST_CASE("WebRequest: a file is replaced when all of the new one has come")
{
    LocalServer server;
    std::string content(3'000'000, 'x');
    // Content is captured by reference: clearing it further down makes the same address serve an
    // empty file.
    server.Server.Get("/file", [&](const httplib::Request&, httplib::Response& response)
        { response.set_content(content, "text/plain"); });
    server.Server.Get("/cut",
        [&](const httplib::Request&, httplib::Response& response)
        {
            // Announces 3,000,000 bytes, sends 1,500,000 and then fails at the second call, whose
            // offset isn't 0. The client sees the connection end too early.
            response.set_content_provider(content.size(), "text/plain",
                [&](std::size_t offset, std::size_t, httplib::DataSink& sink)
                { return offset == 0 && sink.write(content.data(), content.size() / 2); });
        });
    server.Server.Get("/broken",
        [](const httplib::Request&, httplib::Response& response)
        {
            response.status = 500;
            response.set_content("sorry", "text/plain");
        });

    engine::TestHost test;
    const auto files = std::make_shared<MemoryFiles>();
    // Has to come before any SaveTo, which takes the files in use at that moment.
    SetFiles(files);
    const auto download = [&](std::string_view path, const char* file)
    {
        WebRequest request(server.At(path));
        request.SaveTo(file);
        request.Send();
        test.Frames();
        return request;
    };
    const auto stored = [&]
    {
        Bytes bytes;
        files->Read("/new/page", bytes);
        return std::string(bytes.begin(), bytes.end());
    };

    const WebRequest whole = download("/file", "/new/page");
    CHECK(whole.Outcome() == WebRequest::Result::Success);
    CHECK(whole.DownloadedBytes() == content.size());
    // The content went into the file only, yet its CRC is known.
    CHECK(whole.Data().empty());
    CHECK(whole.DataCrc() == 0xF0E94F8F);
    CHECK(stored() == content);

    const WebRequest cut = download("/cut", "/new/page");
    CHECK(cut.Outcome() == WebRequest::Result::ConnectionError);
    // A status line had come, but without the whole content it doesn't count.
    CHECK(cut.ResponseCode() == 0);
    CHECK(stored() == content);
    CHECK(files->List("/new") == std::vector<std::string>{"page"}); // nothing half done is left by now

    const WebRequest broken = download("/broken", "/new/page");
    CHECK(broken.Outcome() == WebRequest::Result::ProtocolError);
    // The text of the error is kept in memory, so it can be read while the old file stays.
    CHECK(WebRequestText(broken) == "sorry");
    CHECK(stored() == content);

    // "/new/page" is a file, so nothing can lie below it. The server's answer is fine, but storing
    // fails, and then no status is reported either.
    const WebRequest misplaced = download("/file", "/new/page/below");
    CHECK(misplaced.Outcome() == WebRequest::Result::DataProcessingError);
    CHECK(misplaced.Error() == "Not a directory");
    CHECK(misplaced.ResponseCode() == 0);

    // The vector starts with four copies of one request, which share a transfer. Each is therefore
    // replaced by a new one below.
    std::vector<WebRequest> together(4, WebRequest(""));
    for (WebRequest& request : together)
    {
        request = WebRequest(server.At("/file"));
        // All four write to one place at the same time; their unfinished contents must not mix.
        request.SaveTo("/new/page");
        request.Send();
    }
    test.Frames();
    for (const WebRequest& request : together)
        CHECK(request.Outcome() == WebRequest::Result::Success);
    CHECK(stored() == content);

    content.clear();
    CHECK(download("/file", "/new/page").Outcome() == WebRequest::Result::Success);
    CHECK(stored().empty());
    // The listing tells an empty file from a missing one: an answer without content still replaces
    // the old file.
    CHECK(files->List("/new") == std::vector<std::string>{"page"});
}

TEST_CASE("WebRequest: a late answer, a time-out and an abort come in their frame")
{
    LocalServer server;
    server.Server.Get("/late",
        [](const httplib::Request& request, httplib::Response& response)
        {
            const auto number = std::stoull(request.get_header_value("x-transfer-number"));
            // Holds back this transfer's answer by the host's time, so that its frame is the same
            // in every run.
            engine::Host::Current().Outstanding().Hold(number, 1);
            response.set_content("late", "text/plain");
        });
    engine::TestHost test;
    WebRequest patient(server.At("/late")), impatient(server.At("/late")), aborted(server.At("/late"));
    impatient.SetTimeout(0.5);
    patient.SetTimeout(1.5);
    // All are sent before the first frame, so their times count from the same moment.
    for (WebRequest* request : {&patient, &impatient, &aborted})
        request->Send();
    aborted.Abort();
    // No frame has passed yet: an abort takes effect at once.
    CHECK(aborted.Error() == "Request aborted");

    // The time-out of 0.5 shows at frame 32 and the answer held for 1 at frame 64, as with 64
    // frames a second. The frame before each is checked too, so neither may come early.
    test.Frames(31);
    CHECK_FALSE(impatient.IsDone());
    test.Frames();
    CHECK(impatient.Error() == WebRequest::TimeoutError);
    test.Frames(31);
    CHECK_FALSE(patient.IsDone());
    test.Frames();
    CHECK(WebRequestText(patient) == "late");
    // Neither the time-out of 1.5 nor a late answer may change a request that is finished.
    test.Run(1);
    CHECK(patient.Outcome() == WebRequest::Result::Success);
    CHECK(aborted.Error() == "Request aborted");
}

TEST_CASE("WebRequest: without a network nothing arrives")
{
    LocalServer server;
    server.Server.Get("/", [](const httplib::Request&, httplib::Response&) {});
    engine::TestHost test;
    WebRequest unsent(server.At("/")), later(server.At("/"));
    Application::Current().SetNetwork(false);
    unsent.Send();
    // Being offline is reported like any other failure, in a frame after Send and not within it.
    CHECK_FALSE(unsent.IsDone());
    test.Frames();
    CHECK(unsent.Outcome() == WebRequest::Result::ConnectionError);
    CHECK(unsent.Error() == "There is no network");
    Application::Current().SetNetwork(true);
    // This request was made before the network went, but only sent once it was back.
    later.Send();
    test.Frames();
    CHECK(later.Outcome() == WebRequest::Result::Success);
}

} // namespace platform
