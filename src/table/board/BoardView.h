/*
 * Holds the board's parts and hands them to the game by owner, id or index. Init must run before
 * these accessors, which dereference pointers that are null until then. The sides are stored by
 * colour rather than as user and opponent; who the user is stands only in the settings. Taps and
 * landings leave as events that Init connects.
 */
#pragma once

#include "engine/Subscriptions.h"
#include "table/board/BarView.h"
#include "table/board/CheckerView.h"
#include "table/board/DiceSpriteAnimation.h"
#include "table/board/DicesDoubleAnimation.h"
#include "table/board/HomeView.h"
#include "table/board/InputController.h"
#include "table/board/NoPossibleTurnsHandler.h"
#include "table/board/StationView.h"

namespace table
{

// Init keeps a copy, so changes made to the caller's settings afterwards don't reach the board.
struct BoardViewSettings
{
    game::OwnerTypes UserColor = game::OwnerTypes::White;
    bool IsNewOnboardingEnabled = false;
    bool IsRollButtonEnabled = false;
};

/// The board with all that lies on it, as its layout and the user's side place it.
class BoardView final : public engine::Component, public game::IBoardView
{
public:
    static void Describe(auto& type)
    {
        type("Deck", &BoardView::m_deck);
        type("NoPossibleTurns", &BoardView::m_noPossibleTurns);
        type("DoubleAnimation", &BoardView::m_doubleAnimation);
        type("Input", &BoardView::m_input);
        type("ThrowDelay", &BoardView::m_throwDelay);
        type("RolledThrowDelay", &BoardView::m_rolledThrowDelay);
    }

    /// Builds the board. The trays of the homes belong to the game's window.
    void Init(const BoardViewSettings& settings, UiHomeLayout& userHome, UiHomeLayout& opponentHome);

    NoPossibleTurnsHandler& NoPossibleTurns() const { return *m_noPossibleTurns; }
    DiceSpriteAnimation& Throw(game::OwnerTypes owner) { return *SideOf(owner).Throw; }
    /// For good: the game is over.
    void StopInput() { m_input->SetEnabled(false); }

    // Takes 0 to 23, the game's number of the point and not its place on the screen. The ids of
    // homes, which HolderTapped also reports, are not valid here.
    StationView& Station(int id) override { return *m_stations[std::size_t(id)]; }
    BarView& Bar(game::OwnerTypes owner) override { return *SideOf(owner).Bar; }
    HomeView& Home(game::OwnerTypes owner) override { return *SideOf(owner).Home; }
    CheckerView& Checker(game::OwnerTypes owner, int index) override
    {
        // The index runs from 0 to 14 within the owner's colour.
        return *SideOf(owner).Checkers[std::size_t(index)];
    }
    DiceView& Dice(game::OwnerTypes owner, int index) override
    {
        // The index runs from 0 to 3. PlayThrow uses only dice 0 and 1, a doublet all four.
        return *SideOf(owner).Dices[std::size_t(index)];
    }

    void PlayThrow(
        game::OwnerTypes owner, game::DiceTypes type, bool isFirstThrow, game::ThrowSteps steps) override;
    void PlayDoublet(game::OwnerTypes owner, std::function<void()> onFinish) override;

    bool IsAnyCheckerMoving() const override { return m_isAnyCheckerMoving; }
    engine::EventSource<game::OwnerTypes>& CheckerLanded() override { return m_checkerLanded; }
    // Carries the id of a station or a home, or nothing for a tap beside them.
    engine::EventSource<std::optional<int>>& HolderTapped() override { return m_holderTapped; }

private:
    // What one colour has on the board. MakeSide and MakeCheckers fill the pointers, which own
    // nothing.
    struct Side
    {
        BarView* Bar = nullptr;
        HomeView* Home = nullptr;
        std::array<CheckerView*, 15> Checkers{};
        std::array<DiceView*, 4> Dices{};
        DiceSpriteAnimation* Throw = nullptr;
        engine::Vector2 NoMovesPlace;
    };

    Side& SideOf(game::OwnerTypes owner) { return m_sides[owner == game::OwnerTypes::White ? 0 : 1]; }
    // Defined in the source file, so it can be used only there.
    template <class T>
    T& Make(const std::string& name);
    void MakeStations(const UiBoardLayout& layout);
    void MakeSide(game::OwnerTypes owner, const UiBoardLayout::Side& layout, UiHomeLayout& tray);
    void MakeCheckers(game::OwnerTypes owner, engine::Vector2 size);

    engine::ObjectRef<engine::Image> m_deck;
    engine::ObjectRef<NoPossibleTurnsHandler> m_noPossibleTurns;
    engine::ObjectRef<DicesDoubleAnimation> m_doubleAnimation;
    engine::ObjectRef<InputController> m_input;
    float m_throwDelay = 0;
    /// After the user has pressed the roll button.
    float m_rolledThrowDelay = 0;

    BoardViewSettings m_settings;
    // Indexed by id, not by place in the layout.
    std::array<StationView*, 24> m_stations{};
    std::array<Side, 2> m_sides;
    // Nothing in this class writes it: the checkers do, through the reference they get in Init.
    bool m_isAnyCheckerMoving = false;
    engine::Event<BoardView, game::OwnerTypes> m_checkerLanded;
    engine::Event<BoardView, std::optional<int>> m_holderTapped;
    // Declared last and so destroyed first, ahead of the events that its handlers raise.
    engine::Subscriptions m_subscriptions;
};

} // namespace table
