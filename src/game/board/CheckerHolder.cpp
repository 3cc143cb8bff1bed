#include "game/board/CheckerHolder.h"

namespace game
{

void CheckerHolder::AddChecker(
    Checker& checker, Motion motion, MoveSound sound, std::function<void()> onLanded)
{
    Put(checker);
    checker.MoveTo(*this, SpotView().SpotPosition(CheckersCount()), motion, sound,
        [this, onLanded = std::move(onLanded)]
        {
            if (onLanded) onLanded();
            UpdateView();
        });
}

Checker& CheckerHolder::RemoveChecker()
{
    if (m_checkers.empty()) throw std::logic_error("There is no checker on " + std::to_string(m_id));

    Checker& checker = *m_checkers.back();
    m_checkers.pop_back();
    UpdateView();
    return checker;
}

void CheckerHolder::Clear()
{
    if (m_checkers.empty()) return;

    m_checkers.clear();
    UpdateView();
}

void CheckerHolder::UpdateView() const
{
    std::vector<ICheckerView*> views;
    for (const Checker* checker : m_checkers)
        views.push_back(&checker->View);
    SpotView().UpdateView(views);
}

void Station::SetState(StationStates state)
{
    m_state = state;
    m_view.SetState(state, CheckersCount());
}

void Station::Highlight(bool isHighlighted)
{
    SetState(isHighlighted ? StationStates::PossibleMove : StationStates::Normal);
}

void Station::Clear()
{
    CheckerHolder::Clear();
    SetState(StationStates::Normal);
}

void Station::AddTemporaryChecker(Checker& checker, MoveSound sound, std::function<void()> onLanded)
{
    Put(checker);
    checker.MoveTo(*this, m_view.GetCirclePosition(CheckersCount() - 1), Motion::Animated, sound,
        [&view = checker.View, onLanded = std::move(onLanded)]
        {
            if (onLanded) onLanded();
            view.SetCheckerLocation(CheckerLocation::Station);
        });
}

void Home::Highlight(bool isHighlighted)
{
    if (isHighlighted && m_playerType == PlayerTypes::Bot) return;

    m_view.Highlight(isHighlighted, CheckersCount());
}

void Home::SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated)
{
    m_isOpen = checkersInHome == checkersOnBoard;
    m_view.SetCheckersLeftToOpen(checkersInHome, checkersOnBoard, isAnimated);
}

} // namespace game
