#pragma once

#include "engine/Host.h"
#include "game/Views.h"

#include <array>

namespace game
{

/// A table that nobody sees, for tests and for games between computers. Whatever takes its time on the screen
/// is over soon after the call that asked for it, never inside.
class TableWithoutPictures
{
    /// Calls back from the main-thread queue, unless the table is gone by then.
    struct Soon
    {
        void operator()(std::function<void()> call) const
        {
            engine::Host::Current().Queue().Post(
                [call = std::move(call), alive = std::weak_ptr(Alive)]
                {
                    if (!alive.expired()) call();
                });
        }
        std::shared_ptr<int> Alive = std::make_shared<int>();
    };

    class BoardView;

    struct CheckerView final : ICheckerView
    {
        CheckerView(BoardView& board, OwnerTypes owner) : Board(board), Owner(owner) {}

        float MoveToPosition(engine::Vector3, std::function<void()> onFinish, Motion motion) override;
        void SetPosition(engine::Vector3) override {}
        void SetCheckerLocation(CheckerLocation) override {}
        void SetIsStacked(bool) override {}
        void Select(bool, bool isSelected) override { IsSelected = isSelected; }
        void Remove() override {}
        void SetMinAnimationTime(float) override {}

        BoardView& Board;
        OwnerTypes Owner;
        bool IsSelected = false;
    };

    template <class View>
    struct SpotView : View
    {
        engine::Vector3 SpotPosition(int) const override { return {}; }
        void UpdateView(std::span<ICheckerView* const>) override {}
    };
    struct StationView final : SpotView<IStationView>
    {
        bool IsBottom() const override { return true; }
        void SetState(StationStates state, int) override { State = state; }
        engine::Vector3 GetCirclePosition(int) const override { return {}; }

        StationStates State = StationStates::Normal;
    };
    struct BarView final : SpotView<IBarView>
    {
        void MoveCounterForSelectedChecker() override {}
        void ResetCounterPosition() override {}
    };
    struct HomeView final : SpotView<IHomeView>
    {
        void Highlight(bool isHighlighted, int) override { IsHighlighted = isHighlighted; }
        void SetCheckersLeftToOpen(int, int, bool) override {}

        bool IsHighlighted = false;
    };
    struct DiceView final : IDiceView
    {
        explicit DiceView(const Soon& soon) : Call(soon) {}

        void SetState(DiceStates state, Motion) override { State = state; }
        void SetSide(int side) override { Side = side; }
        void PlayFirstMoveShowAnimation(std::function<void()> onFinish) override
        {
            Call(std::move(onFinish));
        }
        void PlayFirstMoveHideAnimation(std::function<void()> onFinish) override
        {
            Call(std::move(onFinish));
        }

        const Soon& Call;
        DiceStates State = DiceStates::Hidden;
        int Side = 0;
    };

    class BoardView final : public IBoardView
    {
    public:
        explicit BoardView(const Soon& soon);

        IStationView& Station(int id) override { return Stations[std::size_t(id)]; }
        IBarView& Bar(OwnerTypes owner) override { return Bars[Index(owner)]; }
        IHomeView& Home(OwnerTypes owner) override { return Homes[Index(owner)]; }
        ICheckerView& Checker(OwnerTypes owner, int index) override
        {
            return Checkers[Index(owner)][std::size_t(index)];
        }
        IDiceView& Dice(OwnerTypes owner, int index) override
        {
            return Dices[Index(owner)][std::size_t(index)];
        }

        void PlayThrow(OwnerTypes, DiceTypes, bool, ThrowSteps steps) override;
        void PlayDoublet(OwnerTypes, std::function<void()> onFinish) override { Call(std::move(onFinish)); }

        bool IsAnyCheckerMoving() const override { return MovingCheckers > 0; }
        engine::EventSource<OwnerTypes>& CheckerLanded() override { return m_checkerLanded; }
        engine::EventSource<std::optional<int>>& HolderTapped() override { return m_holderTapped; }

        void Land(OwnerTypes owner) { m_checkerLanded.Raise(owner); }
        void Tap(std::optional<int> id) { m_holderTapped.Raise(id); }

        const Soon& Call;
        std::array<StationView, 24> Stations;
        std::array<BarView, 2> Bars;
        std::array<HomeView, 2> Homes;
        std::array<std::vector<CheckerView>, 2> Checkers;
        std::array<std::vector<DiceView>, 2> Dices;
        int MovingCheckers = 0;

    private:
        static std::size_t Index(OwnerTypes owner) { return owner == OwnerTypes::White ? 0 : 1; }

        engine::Event<BoardView, OwnerTypes> m_checkerLanded;
        engine::Event<BoardView, std::optional<int>> m_holderTapped;
    };

    class NoPossibleTurnsView final : public INoPossibleTurnsView
    {
    public:
        explicit NoPossibleTurnsView(const Soon& soon) : m_call(soon) {}

        void PlayAnimation(bool, std::function<void()> onComplete) override
        {
            m_call([this] { m_onBeforeHide.Raise(); });
            m_call(std::move(onComplete));
        }
        engine::EventSource<>& OnBeforeHide() override { return m_onBeforeHide; }

    private:
        const Soon& m_call;
        engine::Event<NoPossibleTurnsView> m_onBeforeHide;
    };

    class Button final : public ICubeButton
    {
    public:
        void Show(bool isShown) override { m_isShown = isShown; }
        void Enable(bool isEnabled) override { m_isEnabled = isEnabled; }
        void SetParent(OwnerTypes) override {}
        void SetCubeMultiplier(int multiplier) override { m_multiplier = multiplier; }
        engine::EventSource<>& Clicked() override { return m_clicked; }
        engine::EventSource<>& DisabledClicked() override { return m_disabledClicked; }

        int Multiplier() const { return m_multiplier; }
        bool IsUsable() const { return m_isShown && m_isEnabled; }
        /// As a player would: a button that isn't there can't be pressed.
        void Press()
        {
            if (m_isShown) (m_isEnabled ? m_clicked : m_disabledClicked).Raise();
        }

    private:
        bool m_isShown = false;
        bool m_isEnabled = false;
        int m_multiplier = 0;
        engine::Event<Button> m_clicked;
        engine::Event<Button> m_disabledClicked;
    };

    class AutocompleteButton final : public IAutocompleteButton
    {
    public:
        void Show(bool) override {}
        void Enable(bool isEnabled) override { m_isEnabled = isEnabled; }
        void SetIsInProgress(bool isInProgress) override
        {
            if (std::exchange(m_isOn, isInProgress) != isInProgress) m_changed.Raise(isInProgress);
        }
        engine::EventSource<bool>& OnAutocompleteChanged() override { return m_changed; }

        bool IsUsable() const { return m_isEnabled; }
        void Press()
        {
            if (m_isEnabled) SetIsInProgress(!m_isOn);
        }

    private:
        bool m_isEnabled = false;
        bool m_isOn = false;
        engine::Event<AutocompleteButton, bool> m_changed;
    };

    Soon m_soon;

public:
    BoardView Board{m_soon};
    NoPossibleTurnsView NoPossibleTurns{m_soon};
    Button EndTurn, Undo, Roll, Cube;
    AutocompleteButton Autocomplete;
    TableViews Views{Board, NoPossibleTurns, EndTurn, Undo, Roll, Cube, Autocomplete};
};

} // namespace game
