#pragma once

#include "modules/liveops/LiveOpsConfig.h"
#include "services/IService.h"

#include <mutex>

namespace services
{

/// The server of the map and the postcards, with two mirrors for their packages. It offers what it was told
/// to, else the event of the week; and the one that a player has begun already, by whatever run of this
/// service: an id says all about its event.
class LiveOpsService final : public IService
{
public:
    std::string Name() const override { return "liveops"; }
    Reply Answer(const Request& request) override;
    /// "map 600" or "postcards 600": one of so many seconds, which no player has had yet. "none": no event.
    void Tell(const std::vector<std::string>& words, engine::DateTime time) override;

    /// In place of all others.
    void SetEvents(std::vector<modules::liveops::LiveOpsEventConfig> events);
    /// Such an event as `Tell` starts.
    modules::liveops::LiveOpsEventConfig MakeEvent(
        modules::liveops::LiveOpsEventType type, int seconds, engine::DateTime time);
    /// In place of a file of `assets/packages`.
    void SetPackage(const std::string& file, std::string content);
    /// What is answered in place of the list of events, when it isn't empty.
    void SetDocument(std::string document);
    /// What "?" and all behind it have said the last time.
    std::map<std::string, std::string, std::less<>> LastQuery();

private:
    std::string Document(const Request& request);
    std::string ReadPackage(const std::string& path);

    std::mutex m_mutex;
    std::optional<std::vector<modules::liveops::LiveOpsEventConfig>> m_events;
    std::map<std::string, std::string, std::less<>> m_packages;
    std::string m_document;
    std::map<std::string, std::string, std::less<>> m_query;
    std::uint32_t m_lastNumber = 0;
};

} // namespace services
