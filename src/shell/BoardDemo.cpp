#include "shell/BoardDemo.h"

#include "core/ScreenUtils.h"
#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "table/window/GameWindowView.h"

namespace shell
{

using engine::Seconds;
using game::DiceStates;
using game::ICheckerSpotView;
using game::Motion;
using game::OwnerTypes;
using game::StationStates;
using enum game::OwnerTypes;

void BoardDemo::OnStarted()
{
    core::ProjectContext::AddCallback<profile::UserProfileManager>([this](const auto&) { Begin(); });
}

void BoardDemo::Begin()
{
    const char* name = core::ScreenUtils::IsTablet() ? "table/game_window_tablet" : "table/game_window";
    const auto& window = *engine::MakeFromTemplate(name, Owner()).Find<table::GameWindowView>();
    m_board = &window.Board().MakeBoard({.IsNewOnboardingEnabled = true});
    StartRoutine(Play());
}

engine::Routine BoardDemo::Play()
{
    while (true)
    {
        co_await PlayTurn();
        co_await PlayHit();
        co_await PlayDoublet();
        co_await PlayBearingOff();
    }
}

engine::Routine BoardDemo::PlayTurn()
{
    Put({-2, 0, 0, 0, 0, 5, 0, 3, 0, 0, 0, -5, 5, 0, 0, 0, -3, 0, -5, 0, 0, 0, 0, 2});
    m_board->Home(White).SetCheckersLeftToOpen(5, 15, false);
    m_board->Home(Black).SetCheckersLeftToOpen(5, 15, false);
    co_await Throw(White, 5, 3);
    m_checkers[&m_board->Station(23)].back()->Select(false, true);
    Target(20, StationStates::PossibleMove);
    Target(18, StationStates::ImpossibleMove);
    Target(15, StationStates::PossibleMove);
    co_await Seconds(2);

    for (const int point : {20, 18, 15})
        Target(point, StationStates::Normal);
    m_checkers[&m_board->Station(23)].back()->Select(false, false);
    m_board->Dice(White, 0).SetState(DiceStates::Used, Motion::Animated);
    m_board->Dice(White, 1).SetState(DiceStates::Used, Motion::Animated);
    co_await Move(m_board->Station(23), m_board->Station(15));
}

engine::Routine BoardDemo::PlayHit()
{
    m_board->Dice(White, 0).SetState(DiceStates::Hidden, Motion::Animated);
    m_board->Dice(White, 1).SetState(DiceStates::Hidden, Motion::Animated);
    co_await Throw(Black, 4, 1);
    Move(m_board->Station(15), m_board->Bar(White));
    co_await Move(m_board->Station(11), m_board->Station(15));
    m_board->NoPossibleTurns().PlayAnimation(false, [] {});
    co_await Seconds(2);
    for (int i = 0; i < 2; ++i)
        m_board->Dice(Black, i).SetState(DiceStates::Hidden, Motion::Animated);
}

engine::Routine BoardDemo::PlayDoublet()
{
    Put({0, -2, 0, 2, 2, 4, 0, 3, 0, 0, 0, -3, 2, 0, 0, 0, -3, 0, -4, -3, 2, 0, 0, 0});
    co_await Throw(White, 4, 4);
    m_board->Dice(White, 2).SetSide(4);
    m_board->Dice(White, 3).SetSide(4);
    m_board->PlayDoublet(White, [] {});
    co_await Seconds(1);
    m_board->Dice(White, 3).SetState(DiceStates::Used, Motion::Animated);
    co_await Seconds(1);
    for (int i = 0; i < 4; ++i)
        m_board->Dice(White, i).SetState(DiceStates::Hidden, Motion::Instant);
}

engine::Routine BoardDemo::PlayBearingOff()
{
    Put({2, 3, 1, 2, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, -1, 0, -2, 0, -1, -2, -3, -3}, 6, 3);
    m_board->Home(White).SetCheckersLeftToOpen(9, 9, true);
    m_board->Home(Black).SetCheckersLeftToOpen(11, 12, true);
    co_await Throw(White, 4, 2);
    m_checkers[&m_board->Station(3)].back()->Select(true, true);
    m_board->Home(White).Highlight(true, 6);
    co_await Seconds(1);

    m_board->Home(White).Highlight(false, 6);
    m_checkers[&m_board->Station(3)].back()->Select(true, false);
    co_await Move(m_board->Station(3), m_board->Home(White));
    for (int i = 0; i < 2; ++i)
        m_board->Dice(White, i).SetState(DiceStates::Hidden, Motion::Animated);
    co_await Seconds(1);
}

void BoardDemo::Put(const Points& points, int whiteOff, int blackOff)
{
    m_checkers.clear();
    m_used.clear();
    for (const OwnerTypes owner : {White, Black})
    {
        for (int i = 0; i < 15; ++i)
            m_board->Checker(owner, i).Remove();
        m_board->Bar(owner).UpdateView({});
    }
    for (int id = 0; id < 24; ++id)
        Put(m_board->Station(id), points[std::size_t(id)] > 0 ? White : Black,
            std::abs(points[std::size_t(id)]));
    Put(m_board->Home(White), White, whiteOff);
    Put(m_board->Home(Black), Black, blackOff);
}

void BoardDemo::Put(ICheckerSpotView& spot, OwnerTypes owner, int count)
{
    auto& checkers = m_checkers[&spot];
    while (int(checkers.size()) < count)
    {
        checkers.push_back(&m_board->Checker(owner, m_used[owner]++));
        checkers.back()->MoveToPosition(
            spot.SpotPosition(int(checkers.size())), [] {}, Motion::Instant);
        spot.UpdateView(checkers);
    }
}

engine::Wait BoardDemo::Move(ICheckerSpotView& from, ICheckerSpotView& to)
{
    game::ICheckerView* checker = m_checkers[&from].back();
    m_checkers[&from].pop_back();
    from.UpdateView(m_checkers[&from]);
    m_checkers[&to].push_back(checker);
    checker->MoveToPosition(
        to.SpotPosition(int(m_checkers[&to].size())), [this, &to] { to.UpdateView(m_checkers[&to]); },
        Motion::Animated);
    return engine::Until([this] { return !m_board->IsAnyCheckerMoving(); });
}

engine::Wait BoardDemo::Throw(OwnerTypes owner, int first, int second)
{
    m_isThrown = false;
    m_board->Dice(owner, 0).SetSide(first);
    m_board->Dice(owner, 1).SetSide(second);
    m_board->PlayThrow(owner, game::DiceTypes::Double, false,
        {[] {},
            [this, owner]
            {
                m_board->Dice(owner, 0).SetState(DiceStates::Active, Motion::Instant);
                m_board->Dice(owner, 1).SetState(DiceStates::Active, Motion::Instant);
            },
            [this] { m_isThrown = true; }});
    return engine::Until([this] { return m_isThrown; });
}

void BoardDemo::Target(int point, StationStates state)
{
    game::IStationView& station = m_board->Station(point);
    station.SetState(state, int(m_checkers[&station].size()));
}

} // namespace shell

template struct engine::Registered<shell::BoardDemo>;
