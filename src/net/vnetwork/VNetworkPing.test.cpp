#include "net/vnetwork/VNetworkPing.h"

#include "net/NetworkRun.h"
#include "net/vnetwork/VNetworkRequestHelper.h"

namespace net
{

namespace
{

/// Each address answers after so many seconds.
struct ScriptedProbe final : platform::INetworkProbe
{
    struct ScriptedPing final : platform::IPing
    {
        ScriptedPing(int& openCount, double answer) : OpenCount(++openCount), Answer(answer) {}
        ~ScriptedPing() override { --OpenCount; }
        bool IsAnswered() override { return engine::Host::Current().WorldClock().Seconds() >= Answer; }

        int& OpenCount;
        double Answer;
    };

    std::unique_ptr<platform::IPing> Ping(const std::string& address) override
    {
        ++AskedCount;
        return std::make_unique<ScriptedPing>(
            OpenCount, engine::Host::Current().WorldClock().Seconds() + Delays.at(address));
    }
    std::vector<std::string> Resolve(const std::string& host) override
    {
        ++ResolvedCount;
        return host == "host.example" && ResolvedCount > 1 ? std::vector<std::string>{"1.1.1.1", "1.1.1.1"}
                                                           : std::vector<std::string>();
    }

    std::map<std::string, double> Delays = {{"1.1.1.1", 100}, {"9.9.9.9", 100}};
    int AskedCount = 0;
    int OpenCount = 0;
    std::atomic<int> ResolvedCount = 0;
};

struct VNetworkPingRun
{
    VNetworkPingRun() { platform::SetNetworkProbe(Probe); }

    /// When and what it answers.
    auto Ask()
    {
        const auto answer = std::make_shared<std::optional<std::pair<double, bool>>>();
        Number = Ping.Ping(
            [this, answer](bool isReachable) {
                *answer = {Host.Time.Seconds(), isReachable};
            });
        return answer;
    }

    engine::TestHost Host;
    std::shared_ptr<ScriptedProbe> Probe = std::make_shared<ScriptedProbe>();
    VNetworkPing Ping{Host.Make().Add<VNetworkRequestHelper>()};
    int Number = 0;
};

using Answer = std::pair<double, bool>;

} // namespace

TEST_CASE("VNetworkPing: the first answer counts, and everybody who waits gets it")
{
    VNetworkPingRun run;
    run.Probe->Delays["9.9.9.9"] = 0.25;
    run.Ping.Initialize(VNetworkPingSettings::GetDefaultSettings());
    const auto first = run.Ask();
    run.Host.Frames();
    const auto second = run.Ask();
    run.Host.Run(1);
    CHECK(*first == Answer(0.25, true));
    CHECK(*second == Answer(0.25, true));
    CHECK(run.Probe->AskedCount == 2);
    CHECK(run.Probe->OpenCount == 0);

    run.Probe->Delays["9.9.9.9"] = 100;
    const auto third = run.Ask();
    run.Host.Run(6);
    CHECK(*third == Answer(1.015625 + 5.015625, false));

    const auto withdrawn = run.Ask();
    run.Host.Frames();
    run.Ping.RemovePingCallback(run.Number);
    run.Host.Run(6);
    CHECK_FALSE(*withdrawn);
    CHECK(run.Probe->OpenCount == 0);
}

TEST_CASE("VNetworkPing: settings without anybody to ask or time to wait are refused")
{
    struct Case
    {
        std::string_view Name;
        VNetworkPingSettings Settings;
        bool IsValid;
    };
    const Case cases[] = {
        {"the usual ones", VNetworkPingSettings::GetDefaultSettings(), true},
        {"both versions", {.Ips = {" 1.1.1.1 ", "::1"}}, true},
        {"a name among the addresses", {.Ips = {"1.1.1.1", "host.example"}}, false},
        {"a host", {.HostOrUrl = "host.example"}, true},
        {"nobody to ask", {}, false},
        {"the shortest wait", {.Ips = {"1.1.1.1"}, .ResponseWaitLimit = 2}, true},
        {"too short a wait", {.Ips = {"1.1.1.1"}, .ResponseWaitLimit = 1}, false},
        {"no checks", {.Ips = {"1.1.1.1"}, .ResponseCheckRate = 0}, false},
    };
    VNetworkPingRun run;
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(c.Settings.IsValid() == c.IsValid);
    }

    run.Ping.Initialize({.Ips = {"1.1.1.1", "x"}});
    CHECK(run.Host.TakeTexts() ==
          std::vector<std::string>{
              "PingSettings is not valid, setting: 'Ips:1.1.1.1,x;HostOrUrl:;MaxConnectionAttempts:-1;"
              "ConnectionAttemptsInterval:5;ResponseWaitLimit:5000;ResponseCheckRate:0.01;'"});
    CHECK(*run.Ask() == Answer(0, true));
}

TEST_CASE("VNetworkPing: a host's addresses are looked up until they are found")
{
    VNetworkPingRun run;
    run.Probe->Delays["1.1.1.1"] = 1;
    run.Ping.Initialize({.HostOrUrl = "https://host.example/page", .ConnectionAttemptsInterval = 2});
    run.Host.Run(1);
    CHECK(*run.Ask() == Answer(1, true));
    CHECK(run.Probe->AskedCount == 0);
    run.Host.Run(2);
    const auto answer = run.Ask();
    run.Host.Run(2);
    CHECK(*answer == Answer(4, true));
    CHECK(run.Probe->AskedCount == 1);
}

TEST_CASE("VNetworkPing: requests wait for it when they should")
{
    NetworkRun run;
    const platform::LocalServer server;
    const auto probe = std::make_shared<ScriptedProbe>();
    platform::SetNetworkProbe(probe);
    VNetwork network(1, VNetworkPingSettings::GetDefaultSettings(), true);
    network.Initialize(run.App, run.Config);
    std::vector<VNetworkRequestFailedReason> failures;
    const auto get = [&]
    {
        return network.Get({.Url = server.At("/nowhere"),
            .OnFailed = [&](const auto& result) { failures.push_back(result.Reason); },
            .RetryDelays = {}});
    };
    get();
    get();
    run.Host.Run(11);
    CHECK(failures == std::vector(2, VNetworkRequestFailedReason::NoInternet));

    probe->Delays["1.1.1.1"] = 1;
    const auto aborted = get();
    get();
    network.Abort(aborted);
    run.Host.Run(2);
    CHECK(failures.size() == 3);
    CHECK(failures.back() == VNetworkRequestFailedReason::ResponseCode);
}

} // namespace net
