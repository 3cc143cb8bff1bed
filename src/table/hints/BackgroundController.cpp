#include "table/hints/BackgroundController.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"
#include "ui/controls/NotBlockingInputObject.h"

namespace table
{

using game::CheckerHolder;
using game::OwnerTypes;

namespace
{

// Seconds.
constexpr float ShowAnimationDuration = 0.4f;
constexpr float HideAnimationDuration = 0.2f;

} // namespace

void BackgroundController::OnCreated()
{
    m_fullOpacity = m_layer->GetColour().A;
    m_layer->SetColour(m_layer->GetColour().WithAlpha(0));
    m_layer->Owner().SetActive(false);
}

void BackgroundController::Init(game::Board& board, BoardView& boardView, const GameWindowView& window)
{
    m_board = &board;
    m_boardView = &boardView;
    m_window = &window;
}

engine::Tween BackgroundController::Show(
    const std::vector<ElementAboveBackground>& elements, BoardTouches touches)
{
    RestoreAll();
    for (const ElementAboveBackground element : elements)
        LiftElement(element);
    m_layer->Owner().Find<ui::NotBlockingInputObject>()->IsBlockingInput = touches == BoardTouches::Blocked;
    if (std::exchange(m_isShown, true)) return m_fading;

    m_fading.Kill();
    m_layer->Owner().SetActive(true);
    return m_fading = engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_layer), m_fullOpacity,
               ShowAnimationDuration, ui::ControlsCurve())
                          .RealTime();
}

void BackgroundController::Hide()
{
    RestoreAll();
    if (!std::exchange(m_isShown, false)) return;

    m_fading.Kill();
    m_fading = engine::Tween::Fade(
        engine::ObjectRef<engine::ITinted>(m_layer), 0, HideAnimationDuration, ui::ControlsCurve())
                   .RealTime()
                   .OnComplete([this] { m_layer->Owner().SetActive(false); });
}

void BackgroundController::Lift(IElementAboveBackground& element)
{
    element.MoveAboveBackground(*m_canvas);
    m_lifted.push_back(&element);
}

void BackgroundController::RestoreAll()
{
    for (IElementAboveBackground* element : std::exchange(m_lifted, {}))
        element->MoveToInitialState();
}

void BackgroundController::LiftElement(ElementAboveBackground element)
{
    const auto isOnBoard = [](const CheckerHolder& holder)
    { return holder.Location() != game::CheckerLocation::Home; };
    switch (element)
    {
    case ElementAboveBackground::WhiteCheckers:
        return LiftCheckers(OwnerTypes::White, isOnBoard);
    case ElementAboveBackground::BlackCheckers:
        return LiftCheckers(OwnerTypes::Black, isOnBoard);
    case ElementAboveBackground::BlackCheckerInBar:
        return LiftCheckers(OwnerTypes::Black,
            [](const CheckerHolder& holder) { return holder.Location() == game::CheckerLocation::Bar; });
    case ElementAboveBackground::WhiteHome:
        Lift(m_boardView->Home(OwnerTypes::White));
        return LiftCheckers(
            OwnerTypes::White, [&](const CheckerHolder& holder) { return !isOnBoard(holder); });
    case ElementAboveBackground::Dices:
        for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
            for (int i = 0; i < 4; ++i)
                MoveDiceAboveBackground(owner, i);
        return;
    case ElementAboveBackground::UserHomeIndicator:
        return Lift(m_window->Board().UserHomeIndicator());
    case ElementAboveBackground::EndTurnButton:
        return Lift(m_window->EndTurnButton());
    }
}

void BackgroundController::LiftCheckers(OwnerTypes owner, auto isMeant)
{
    for (const game::Checker& checker : m_board->Checkers())
        if (checker.OwnerType == owner && checker.Holder && isMeant(*checker.Holder))
            Lift(dynamic_cast<CheckerView&>(checker.View));
}

void BackgroundController::LiftLastChecker(const CheckerHolder& holder)
{
    if (const game::Checker* checker = holder.LastChecker()) Lift(dynamic_cast<CheckerView&>(checker->View));
}

void BackgroundController::MoveCheckersAboveBackground(OwnerTypes owner)
{
    LiftElement(owner == OwnerTypes::White ? ElementAboveBackground::WhiteCheckers
                                           : ElementAboveBackground::BlackCheckers);
}

void BackgroundController::MoveCheckerInBarAboveBackground(OwnerTypes owner)
{
    LiftLastChecker(m_board->Bar(owner));
}

void BackgroundController::MoveLastCheckerOnStationAboveBackground(int id)
{
    if (const game::Station* station = m_board->FindStation(id)) return LiftLastChecker(*station);
    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
        if (id == game::BarOf(owner)) MoveCheckerInBarAboveBackground(owner);
}

void BackgroundController::MoveCheckersOnStationAboveBackground(int id)
{
    const game::Station* station = m_board->FindStation(id);
    if (station)
        LiftCheckers(
            station->OwnerType(), [station](const CheckerHolder& holder) { return &holder == station; });
}

void BackgroundController::MoveCircleOnStationAboveBackground(int id)
{
    if (m_board->FindStation(id)) Lift(m_boardView->Station(id));
}

void BackgroundController::MoveDiceAboveBackground(OwnerTypes owner, int index)
{
    Lift(m_boardView->Dice(owner, index));
}

} // namespace table

template struct engine::Registered<table::BackgroundController>;
