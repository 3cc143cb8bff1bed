#include "modules/tournaments/TournamentsRun.h"

namespace modules::tournaments
{

namespace
{

/// Tournaments that the player wins with any three matches, while the network, the service and the program
/// fail at random.
class FaultyTournaments : TournamentsRun
{
public:
    explicit FaultyTournaments(std::uint64_t seed) : m_chance(seed)
    {
        SetFaults(0);
        BeginAnew();
    }

    /// What was lost, or came twice.
    std::string Play(int steps)
    {
        for (int step = 0; step < steps; ++step)
            DoSomething();

        SetFaults({});
        platform::Application::Current().SetNetwork(true);
        for (int round = 0; round < 4; ++round)
        {
            BeginAnew();
            SeeResult(false);
            Wait(32);
            SeeResult(false);
        }
        Host.TakeErrors();
        std::string faults;
        for (const auto& [start, matches] : m_matches)
        {
            constexpr int Needed = services::TournamentPlayer::GamesToCalibrate + 1;
            const int medals = m_medals[start];
            if (medals > 1 || (medals == 0 && matches >= Needed))
                faults += fmt::format("{} matches, {} medals; ", matches, medals);
        }
        return faults;
    }

private:
    void BeginAnew()
    {
        Begin();
        m_reward = Tournaments->Events.ApplyReward.Subscribe(
            [this](const AchievementInfo& medal) { ++m_medals[std::stoll(medal.Id)]; });
    }

    void DoSomething()
    {
        switch (m_chance.Index(10))
        {
        case 0:
            return BeginAnew();
        case 1:
            return platform::Application::Current().SetNetwork(m_chance.Index(2) == 0);
        case 2:
            return SetFaults(m_chance.Index(3) == 0 ? 0 : m_chance.Next());
        case 3:
            return SeeResult(m_chance.Index(4) == 0);
        case 4:
            return Wait(m_chance.Range(0.f, 25.f));
        default:
            return PlayMatch();
        }
    }

    void PlayMatch()
    {
        const UnixTime now = TimeStampController::DeviceTime();
        const Tournament running = Tournament::At(now, 30 * 60, 1, 0);
        constexpr int Margin = 5; // seconds
        if (now < running.Start + Margin || now > running.End() - Margin) return Wait(2);
        // The service lets nobody join a tournament afterwards.
        const auto& known = Tournaments->Backend.Response();
        if (known && known->tournament && known->tournament->uuid == running.Id()) ++m_matches[running.Start];
        TournamentsRun::Play(100);
    }

    /// Perhaps the program ends meanwhile.
    void SeeResult(bool endsMeanwhile)
    {
        if (!Current() || !Current()->IsFinished()) return;
        Tournaments->Events.OnEventEndedPopUpShown();
        if (endsMeanwhile) return BeginAnew();
        Tournaments->Events.FinishEvent();
        Host.Run(1);
    }

    void SetFaults(std::uint64_t seed)
    {
        All.Server.SetFaults(
            [seed](const Request& request)
            {
                using Kind = Fault::Kind;
                constexpr Fault Faults[] = {{}, {}, {Kind::Status, 503}, {Kind::Cut}, {Kind::Delay, 7}};
                engine::Random chance(seed + request.TransferNumber);
                chance.Next();
                return seed == 0 ? Fault() : Faults[chance.Index(std::size(Faults))];
            });
    }

    engine::Random m_chance;
    std::map<UnixTime, int> m_matches, m_medals; ///< by the starts of their tournaments
    engine::Subscription m_reward;
};

} // namespace

TEST_CASE("Tournaments: whatever fails, each one that was won gives its medal once")
{
    constexpr int Seeds = 10; // a change of the module deserves hundreds
    for (int seed = 1; seed <= Seeds; ++seed)
    {
        CAPTURE(seed);
        CHECK(FaultyTournaments(std::uint64_t(seed)).Play(60) == "");
    }
}

} // namespace modules::tournaments
