#pragma once

#include "services/IService.h"
#include "services/Tournament.h"

#include <atomic>

namespace services
{

/// The tournaments service: always one that runs, or is about to begin. Whoever asks for the first time is in
/// it; nobody is remembered.
///
/// `tell tournaments length MINUTES` (30 to 10080), `boards 1|2`: of those that players join from now on.
/// `late MINUTES`: so long after its end a tournament has no result yet. `forget`: all that have begun are
/// unknown from now on. `clock SECONDS`: what it says of the time, since 1970; 0 for the truth.
class TournamentsService final : public IService
{
public:
    TournamentsService();

    std::string Name() const override { return "tournaments"; }
    Reply Answer(const Request& request) override;
    void Tell(const std::vector<std::string>& words, engine::DateTime time) override;

private:
    Reply AnswerPlayer(const Request& request, UnixTime now) const;
    Tournament TournamentAt(UnixTime time) const;
    UnixTime NextUpdate(const Tournament& tournament, UnixTime now) const;

    std::string m_requestKey;
    std::atomic<int> m_length = 7 * 86'400;
    std::atomic<int> m_boards = 1;
    std::atomic<int> m_late = 0;
    std::atomic<int> m_generation = 0;
    std::atomic<UnixTime> m_toldTime = 0;
};

} // namespace services
