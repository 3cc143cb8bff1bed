#pragma once

#include "engine/DateTime.h"
#include "platform/WebRequest.h"
#include "services/Fault.h"

#include <map>
#include <string>
#include <vector>

namespace services
{

struct Request
{
    /// Without what stands behind "?".
    std::string Path;
    std::string Body = {};
    std::string Method = "GET";
    /// Decoded. Of a name that is there twice the first value counts.
    std::map<std::string, std::string, std::less<>> Query = {};
    platform::WebHeaders Headers = {};
    /// Empty when it isn't there.
    std::string Header(const std::string& name) const;
    /// Without "/" at its end.
    std::string ServerUrl = {};
    /// When it was asked, in UTC: a service knows no other time. The player's own clock doesn't count.
    engine::DateTime Time = {};
    /// What the host calls the transfer on virtual time, else 0.
    std::uint64_t TransferNumber = 0;
    /// What it meets. Only lists of hosts have to see to it themselves.
    services::Fault Fault = {};
};

struct Reply
{
    int Status = 200;
    std::string Body = {};
    /// What is downloaded; else it is something that the client acts on.
    bool IsContent = false;
    platform::WebHeaders Headers = {};
};

/// One of the maker's web services. It knows its players only while it runs.
class IService
{
public:
    virtual ~IService() = default;

    /// "kavs" answers all below "/kavs/".
    virtual std::string Name() const = 0;
    /// On a thread of the server, several at a time.
    virtual Reply Answer(const Request& request) = 0;
    /// What a script says it shall play from now on: `tell NAME WORD ...`. The time is that of the world.
    /// Throws when it doesn't understand.
    virtual void Tell(const std::vector<std::string>& words, engine::DateTime time);
};

} // namespace services
