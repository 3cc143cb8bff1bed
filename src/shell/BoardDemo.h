#pragma once

#include "table/board/BoardView.h"

#include <map>

namespace shell
{

/// Plays through what the table can show, with no rules behind it: to look at, and to measure.
class BoardDemo final : public engine::Component
{
protected:
    void OnStarted() override;

private:
    /// From point 0 on: White's checkers count up, Black's down.
    using Points = std::array<int, 24>;

    void Begin();
    engine::Routine Play();
    engine::Routine PlayTurn();
    engine::Routine PlayHit();
    engine::Routine PlayDoublet();
    engine::Routine PlayBearingOff();

    void Put(const Points& points, int whiteOff = 0, int blackOff = 0);
    void Put(game::ICheckerSpotView& spot, game::OwnerTypes owner, int count);
    engine::Wait Move(game::ICheckerSpotView& from, game::ICheckerSpotView& to);
    engine::Wait Throw(game::OwnerTypes owner, int first, int second);
    void Target(int point, game::StationStates state);

    table::BoardView* m_board = nullptr;
    std::map<game::ICheckerSpotView*, std::vector<game::ICheckerView*>> m_checkers;
    std::map<game::OwnerTypes, int> m_used;
    bool m_isThrown = false;
};

} // namespace shell
