#pragma once

#include "services/IService.h"

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace platform
{
class LocalServer;
}

namespace services
{

/// Plays the maker's web services on this machine: one server, each service under its own path. On virtual
/// time its delays take virtual time. Nobody is asked any more when it has ended: declare it after all that
/// serves here.
class StandIn
{
public:
    using ChooseFault = std::function<Fault(const Request&)>;

    /// On a free port when none is given.
    explicit StandIn(int port = 0);
    ~StandIn();
    StandIn(const StandIn&) = delete;
    StandIn& operator=(const StandIn&) = delete;

    /// Without "/" at its end.
    const std::string& Url() const { return m_url; }
    void Add(IService& service);
    /// Null when there is none of this name.
    IService* Find(std::string_view name);

    /// For all requests whose path begins like this, until it is set anew.
    void SetFault(std::string path, Fault fault);
    /// Asked for each request, on a thread of the server.
    void SetFaults(ChooseFault choose);

private:
    Fault FaultFor(const Request& request);
    Reply Answer(const Request& request);
    void Wait(const Request& request, double seconds);

    std::mutex m_mutex;
    std::condition_variable m_ended;
    bool m_isEnding = false;
    std::vector<IService*> m_services;
    std::map<std::string, Fault> m_faults;
    ChooseFault m_chooseFault;
    std::string m_url;
    std::unique_ptr<platform::LocalServer> m_server; // last member: its threads use all others
};

} // namespace services
