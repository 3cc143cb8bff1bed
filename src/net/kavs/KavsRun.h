#pragma once

#include "engine/TestHost.h"
#include "native_bridge/TestConfig.h"
#include "native_bridge/VellAppController.h"
#include "net/kavs/ResourcesProvider.h"
#include "platform/phone/PhoneRun.h"
#include "services/Services.h"

namespace net
{

using namespace services;

/// For tests: one run of a program that gets remote resources from the stand-in.
struct KavsRun : platform::PhoneRun
{
    struct TestHeaders final : net::IRequestsHeadersProvider
    {
        explicit TestHeaders(const native_bridge::VellAppController& app) : App(app) {}

        net::RequestsHeadersData Get() const override { return {.VAID = App.Vaid(), .Locale = "de"}; }

        const native_bridge::VellAppController& App;
    };

    explicit KavsRun(std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : PhoneRun({}, std::move(files))
    {
        All.Server.SetFaults([this](const Request& request) { return Meet(request); });
        Restart();
    }

    /// The next run of the program, with the same files.
    void Restart()
    {
        Provider.reset();
        Provider = std::make_unique<net::ResourcesProvider>(Config,
            net::KAVSServerLink{.Link = All.Server.Url() + "/kavs/api/v2/", .TimeOut = 10},
            std::make_unique<TestHeaders>(App), Network, 4);
    }

    /// For all requests whose path ends like this. Set it before they are sent.
    void SetFault(const std::string& ending, Fault fault)
    {
        std::lock_guard lock(m_mutex);
        m_faults[ending] = fault;
    }
    /// The requests since the last time, each with the seconds that had passed.
    std::string TakeRequests()
    {
        std::lock_guard lock(m_mutex);
        std::ranges::sort(m_requests); // some came at the same time
        std::vector<std::string> texts;
        for (const auto& [seconds, path] : std::exchange(m_requests, {}))
            texts.push_back(fmt::format("{:.1f} {}", seconds, path));
        return fmt::format("{}", fmt::join(texts, ", "));
    }

    /// Notes what its callbacks get, with the seconds that have passed.
    void Get(std::vector<std::string> ids)
    {
        const auto success = [this](std::string_view what)
        {
            return [this, what](const net::ResourceBytes& resources)
            {
                std::string text(what);
                for (const auto& [id, content] : resources)
                    text += fmt::format(" {}={}", id, std::string(content.begin(), content.end()));
                Note(text);
            };
        };
        const auto failure = [this](const std::vector<std::string>& failed)
        { Note(fmt::format("failed {}", fmt::join(failed, " "))); };
        Provider->GetResourcesAsBytesArrays(std::move(ids), success("got"), failure, success("later"));
    }
    void Note(std::string_view what) { Notes.push_back(fmt::format("{:.1f} {}", Host.Time.Seconds(), what)); }
    std::string TakeNotes() { return fmt::format("{}", fmt::join(std::exchange(Notes, {}), ", ")); }

    native_bridge::TestConfig Config;
    native_bridge::VellAppController App;
    net::VNetwork Network{App, Config};
    std::unique_ptr<net::ResourcesProvider> Provider;
    std::vector<std::string> Notes;

private:
    Fault Meet(const Request& request)
    {
        std::lock_guard lock(m_mutex);
        m_requests.emplace_back(Host.Time.Seconds(), request.Path.substr(request.Path.find('/', 1) + 1));
        for (const auto& [ending, fault] : m_faults)
            if (request.Path.ends_with(ending)) return fault;
        return {};
    }

    std::mutex m_mutex;
    std::map<std::string, Fault> m_faults;
    std::vector<std::pair<double, std::string>> m_requests;

public:
    Services All; // last member: its threads use all others
};

} // namespace net
