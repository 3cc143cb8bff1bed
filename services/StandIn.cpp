#include "services/StandIn.h"

#include "engine/Host.h"
#include "platform/LocalServer.h"

namespace services
{

namespace
{

Request RequestFrom(const httplib::Request& received)
{
    Request request{.Path = received.path, .Body = received.body, .Method = received.method};
    request.Query.insert(received.params.begin(), received.params.end());
    request.Headers.insert(received.headers.begin(), received.headers.end());
    const std::string number = received.get_header_value("x-transfer-number");
    const std::string time = received.get_header_value("x-world-time");
    if (!number.empty()) request.TransferNumber = std::stoull(number);
    request.Time = time.empty() ? engine::RealClock().UtcNow()
                                : engine::DateTime(std::stoll(time), engine::DateTimeKind::Utc);
    return request;
}

/// The connection ends after half of it.
void SendHalf(httplib::Response& response, std::string body)
{
    const std::size_t size = std::max<std::size_t>(body.size(), 2);
    body.resize(size / 2);
    response.set_content_provider(size, "application/octet-stream",
        [body = std::move(body)](std::size_t offset, std::size_t, httplib::DataSink& sink)
        { return offset == 0 && sink.write(body.data(), body.size()); });
}

} // namespace

StandIn::StandIn(int port) : m_server(std::make_unique<platform::LocalServer>(port))
{
    const auto answer = [this](const httplib::Request& received, httplib::Response& response)
    {
        Request request = RequestFrom(received);
        request.ServerUrl = m_url;
        request.Fault = FaultFor(request);
        Reply reply = Answer(request);
        response.status = reply.Status;
        for (const auto& [name, value] : reply.Headers)
            response.set_header(name, value);
        if (request.Fault.What == Fault::Kind::Cut)
            SendHalf(response, std::move(reply.Body));
        else
            response.set_content(reply.Body, "application/octet-stream");
    };
    m_url = m_server->At("");
    m_server->Server.Get(".*", answer);
    m_server->Server.Post(".*", answer);
    m_server->Server.Put(".*", answer);
}

StandIn::~StandIn()
{
    {
        std::lock_guard lock(m_mutex);
        m_isEnding = true;
    }
    m_ended.notify_all();
}

void StandIn::Add(IService& service)
{
    std::lock_guard lock(m_mutex);
    m_services.push_back(&service);
}

IService* StandIn::Find(std::string_view name)
{
    std::lock_guard lock(m_mutex);
    const auto found = std::ranges::find(m_services, name, &IService::Name);
    return found == m_services.end() ? nullptr : *found;
}

void StandIn::SetFault(std::string path, Fault fault)
{
    std::lock_guard lock(m_mutex);
    m_faults[std::move(path)] = fault;
}

void StandIn::SetFaults(ChooseFault choose)
{
    std::lock_guard lock(m_mutex);
    m_chooseFault = std::move(choose);
}

Fault StandIn::FaultFor(const Request& request)
{
    std::lock_guard lock(m_mutex);
    if (m_chooseFault) return m_chooseFault(request);
    Fault fault; // of the longest path
    for (const auto& [path, other] : m_faults)
        if (request.Path.starts_with(path)) fault = other;
    return fault;
}

Reply StandIn::Answer(const Request& request)
{
    const Fault fault = request.Fault;
    if (fault.What == Fault::Kind::Status) return {.Status = int(fault.Amount)};
    if (fault.What == Fault::Kind::Delay) Wait(request, fault.Amount);

    const std::size_t slash = request.Path.find('/', 1);
    IService* service = slash == request.Path.npos ? nullptr : Find(request.Path.substr(1, slash - 1));
    Reply reply = service ? service->Answer(request) : Reply{.Status = 404};
    if (fault.What == Fault::Kind::Byte && reply.IsContent && !reply.Body.empty())
        reply.Body[reply.Body.size() / 2] ^= 1;
    return reply;
}

void StandIn::Wait(const Request& request, double seconds)
{
    engine::Host* host = engine::Host::TryCurrent();
    if (host && host->WorldClock().IsVirtual())
        return host->Outstanding().Hold(request.TransferNumber, host->WorldClock().Seconds() + seconds);

    std::unique_lock lock(m_mutex);
    m_ended.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return m_isEnding; });
}

} // namespace services
