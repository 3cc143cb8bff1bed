#pragma once

#include "game/board/Checker.h"

#include <vector>

namespace game
{

/// A point, a bar or a home: its checkers from the lowest to the top one.
class CheckerHolder
{
public:
    CheckerHolder(int id, CheckerLocation location) : m_id(id), m_location(location) {}
    virtual ~CheckerHolder() = default;
    CheckerHolder(const CheckerHolder&) = delete;
    CheckerHolder& operator=(const CheckerHolder&) = delete;

    int Id() const { return m_id; }
    CheckerLocation Location() const { return m_location; }
    /// That of a point is the owner of its checkers.
    virtual OwnerTypes OwnerType() const = 0;

    int CheckersCount() const { return int(m_checkers.size()); }
    Checker* LastChecker() const { return m_checkers.empty() ? nullptr : m_checkers.back(); }
    bool HasOnly(OwnerTypes owner) const { return LastChecker() && LastChecker()->OwnerType == owner; }

    void AddChecker(Checker& checker, Motion motion, MoveSound sound, std::function<void()> onLanded = {});
    Checker& RemoveChecker();
    virtual void Clear();

    /// Lights it up as the target of a move.
    virtual void Highlight(bool isHighlighted) = 0;

protected:
    virtual ICheckerSpotView& SpotView() const = 0;
    void Put(Checker& checker) { m_checkers.push_back(&checker); }
    void UpdateView() const;

private:
    int m_id;
    CheckerLocation m_location;
    std::vector<Checker*> m_checkers;
};

class Station final : public CheckerHolder
{
public:
    static constexpr int StationsCount = 24;
    static constexpr int HomeStationsCount = 6;

    Station(int id, IStationView& view) : CheckerHolder(id, CheckerLocation::Station), m_view(view) {}

    OwnerTypes OwnerType() const override
    {
        return LastChecker() ? LastChecker()->OwnerType : OwnerTypes::Nobody;
    }
    /// Two checkers block a point for the other side.
    bool IsFreeFor(OwnerTypes owner) const { return CheckersCount() < 2 || OwnerType() == owner; }
    bool IsBottom() const { return m_view.IsBottom(); }

    StationStates State() const { return m_state; }
    void SetState(StationStates state);
    void Highlight(bool isHighlighted) override;
    void Clear() override;

    /// For a checker that goes on from here: it rests on the circle.
    void AddTemporaryChecker(Checker& checker, MoveSound sound, std::function<void()> onLanded);

private:
    ICheckerSpotView& SpotView() const override { return m_view; }

    IStationView& m_view;
    StationStates m_state = StationStates::Normal;
};

/// Where a side's hit checkers wait.
class Bar final : public CheckerHolder
{
public:
    static constexpr int Score = 25; ///< pips that a checker on the bar has to go

    Bar(OwnerTypes owner, IBarView& view)
        : CheckerHolder(BarOf(owner), CheckerLocation::Bar), m_owner(owner), m_view(view)
    {
    }

    OwnerTypes OwnerType() const override { return m_owner; }
    void Highlight(bool) override {}
    IBarView& View() const { return m_view; }

private:
    ICheckerSpotView& SpotView() const override { return m_view; }

    OwnerTypes m_owner;
    IBarView& m_view;
};

/// A side's checkers that have been borne off.
class Home final : public CheckerHolder
{
public:
    Home(OwnerTypes owner, IHomeView& view)
        : CheckerHolder(HomeOf(owner), CheckerLocation::Home), m_owner(owner), m_view(view)
    {
    }

    /// The computer's home doesn't light up.
    void SetPlayerType(PlayerTypes type) { m_playerType = type; }

    OwnerTypes OwnerType() const override { return m_owner; }
    bool IsFull() const { return CheckersCount() == 15; }
    /// The side may bear off.
    bool IsOpen() const { return m_isOpen; }

    void Highlight(bool isHighlighted) override;
    void SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated);
    IHomeView& View() const { return m_view; }

private:
    ICheckerSpotView& SpotView() const override { return m_view; }

    OwnerTypes m_owner;
    IHomeView& m_view;
    PlayerTypes m_playerType = PlayerTypes::User;
    bool m_isOpen = false;
};

} // namespace game
