#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"
#include "table/hints/GameSituation.h"

namespace table
{

using game::CheckerHolder;
using game::CheckerLocation;
using game::OwnerTypes;
using game::PlayerTypes;
using game::Position;
using game::StationStates;
using profile::TutorialSettings;
using profile::UserProfileManager;

using Shared = GameSituationsSharedData;
using Moment = GameSituationMoment;

namespace
{

template <auto Flag>
constexpr auto WasShown = [](const TutorialSettings& tutorial) -> bool { return tutorial.*Flag; };
template <auto Flag>
constexpr auto SetShown = [](UserProfileManager& profile) { profile.TutorialSettings.*Flag = true; };

bool IsUserHandled(const game::PlayerBase* player)
{
    return player && player->PlayedBy() == PlayerTypes::User;
}

bool IsUsersTurn(const Shared& shared)
{
    return shared.ActivePlayer() && shared.ActivePlayer()->CountsAs() == PlayerTypes::User;
}

game::Bar& ActiveBar(const Shared& shared)
{
    return shared.Game.Board().Bar(shared.ActivePlayer()->OwnerType());
}

/// Without a legal move, from the bar or from elsewhere.
template <bool IsFromBar>
bool HasNoMoves(const Shared& shared, const Moment& moment)
{
    return IsUserHandled(moment.Player) && !moment.Player->HasPossibleMove() &&
           (shared.Game.Board().Bar(moment.Player->OwnerType()).CheckersCount() > 0) == IsFromBar;
}

bool IsImpossibleMove(const Shared&, const Moment& moment)
{
    return static_cast<const game::Station&>(*moment.Holder).State() == StationStates::ImpossibleMove;
}

/// The last checker wins the game by so many times its worth.
template <PlayerTypes Winner, int Multiplier>
bool WinsByMore(const Shared& shared, const Moment& moment)
{
    const game::PlayerBase* player = shared.ActivePlayer();
    if (!player || player->CountsAs() != Winner || moment.Holder->Location() != CheckerLocation::Home ||
        moment.Holder->CheckersCount() != Position::CheckersCount - 1)
        return false;

    Position position = shared.Game.Board().ToPosition(player->OwnerType());
    position.BorneOff = Position::CheckersCount;
    return position.PointsMultiplier() == Multiplier;
}

bool IsUnusableDice(const Shared& shared, const Moment& moment)
{
    const game::PlayerBase* player = shared.ActivePlayer();
    if (!IsUserHandled(player)) return false;
    if (moment.Dice) return true; // no move is left for it

    const int count = shared.Game.DicesController.GetCanNotUseDicesCount(player->OwnerType());
    return count > 0 && count < (player->DroppedDices.IsDoublet ? 4 : 2);
}

bool MovesWithTwoDices(const Shared& shared, const Moment& moment)
{
    const auto& moves = shared.ActivePlayer()->Moves;
    const auto move = std::ranges::find(moves, moment.Checker->Holder, &game::Move::From);
    return move != moves.end() &&
           std::ranges::any_of(move->To, [](const game::Step& step) { return step.Dices.size() > 1; });
}

bool IsOwnChecker(const Shared& shared, const Moment& moment)
{
    return IsUsersTurn(shared) && moment.Checker->OwnerType == shared.ActivePlayer()->OwnerType() &&
           moment.Checker->Holder->Location() == CheckerLocation::Station;
}

/// Where each die that is left would carry the checker, seen by its side: below -1 lies beyond the home.
template <int Limit>
bool LeadAllDicesTo(const Shared& shared, const Moment& moment)
{
    const int place = game::PointSeenBy(moment.Checker->OwnerType, moment.Checker->Holder->Id());
    return std::ranges::all_of(
        shared.ActivePlayer()->DroppedDices.Dices, [place](int dice) { return place - dice <= Limit; });
}

/// Its dice are too high, and others stand further back.
bool IsTooNear(const Shared& shared, const Moment& moment)
{
    if (!IsOwnChecker(shared, moment)) return false;

    const OwnerTypes side = moment.Checker->OwnerType;
    const Position position = shared.Game.Board().ToPosition(side);
    const int place = game::PointSeenBy(side, moment.Checker->Holder->Id());
    const auto points = std::span(position.Points).subspan(std::size_t(place + 1));
    return shared.Game.Board().Home(side).IsOpen() && LeadAllDicesTo<Position::Home - 1>(shared, moment) &&
           std::ranges::any_of(points, [](int checkers) { return checkers > 0; });
}

bool IsHomeStillClosed(const Shared& shared, const Moment& moment)
{
    return IsOwnChecker(shared, moment) && !shared.Game.Board().Home(moment.Checker->OwnerType).IsOpen() &&
           LeadAllDicesTo<Position::Home>(shared, moment);
}

bool MustEnterFirst(const Shared& shared, const Moment& moment)
{
    return IsUsersTurn(shared) && moment.Holder && moment.Holder->Location() == CheckerLocation::Station &&
           moment.Holder->HasOnly(shared.ActivePlayer()->OwnerType());
}

bool WasBearingOffShownInRound(const UserProfileManager& profile)
{
    return profile.TutorialSettings.MoveCheckersFromBoardSituationLastRoundNumber ==
           profile.GameSettings.LevelsCounter;
}

/// A computer that finishes the game for the user needs no advice: the round counts as explained.
bool MayBearOff(const Shared& shared, const Moment&)
{
    const game::PlayerBase* player = shared.ActivePlayer();
    if (WasBearingOffShownInRound(shared.Profile) || !IsUsersTurn(shared) || !player->HasPossibleMove() ||
        !shared.Game.Board().IsAllCheckersAtHome(player->OwnerType()))
        return false;

    if (!shared.Game.AutocompleteController.IsActivated()) return true;
    shared.Profile.TutorialSettings.MoveCheckersFromBoardSituationLastRoundNumber =
        shared.Profile.GameSettings.LevelsCounter;
    return false;
}

void SetBearingOffShown(UserProfileManager& profile)
{
    auto& tutorial = profile.TutorialSettings;
    tutorial.MoveCheckersFromBoardSituationLastRoundNumber = profile.GameSettings.LevelsCounter;
    tutorial.MoveCheckersFromBoardSituationShownCounter += 1;
}

bool CanBearingOffBeNew(const Shared& shared)
{
    constexpr int ShowSituationCounter = 2;

    const UserProfileManager& profile = shared.Profile;
    const bool cameHomeBefore = profile.LevelSettings.BoardData().HasProgress() &&
                                shared.Game.Board().IsAllCheckersAtHome(shared.Game.UserColor());
    return profile.TutorialSettings.MoveCheckersFromBoardSituationShownCounter < ShowSituationCounter &&
           !profile.TutorialSettings.IsFirstOnboardingRound && !WasBearingOffShownInRound(profile) &&
           !cameHomeBefore;
}

bool IsSecondGame(const Shared& shared)
{
    constexpr int MinLevelsToShow = 2;

    return shared.Profile.GameSettings.LevelsCounter >= MinLevelsToShow;
}

/// The points on which the last throw would have entered.
void MarkEntryPoints(const Shared& shared, StationStates state)
{
    const OwnerTypes side = shared.ActivePlayer()->OwnerType();
    const auto& thrown = shared.Profile.LevelSettings.ThrownDicesData();
    for (const int value : {thrown.Value1, thrown.Value2})
    {
        const int point = game::BarOf(side) + value * DirectionOf(side);
        shared.Game.Board().Station(point).SetState(state);
        if (state != StationStates::Normal)
            shared.Hints.BackgroundController.MoveCircleOnStationAboveBackground(point);
    }
}

void LightUpBlockedBar(const Shared& shared, const Moment&)
{
    MarkEntryPoints(shared, StationStates::ImpossibleMove);
    shared.Hints.BackgroundController.MoveCheckerInBarAboveBackground(shared.ActivePlayer()->OwnerType());
}

/// The checker that was to be moved, and where it can go.
void LightUpMove(const Shared& shared, const Moment&)
{
    IBackgroundController& background = shared.Hints.BackgroundController;
    const game::Checker* selected = shared.Game.BoardController.SelectedChecker();
    if (ActiveBar(shared).CheckersCount() > 0)
        background.MoveLastCheckerOnStationAboveBackground(ActiveBar(shared).Id());
    else if (selected)
        background.MoveLastCheckerOnStationAboveBackground(selected->Holder->Id());
    for (int id = 0; id < game::Station::StationsCount; ++id)
        background.MoveCircleOnStationAboveBackground(id);
}

void LightUpOwnCheckers(const Shared& shared, const Moment& moment)
{
    shared.Hints.BackgroundController.MoveCheckersAboveBackground(moment.Player->OwnerType());
}

void LightUpOpponentsCheckers(const Shared& shared, const Moment&)
{
    shared.Hints.BackgroundController.MoveCheckersAboveBackground(
        shared.Game.PlayersController.OppositePlayer().OwnerType());
}

/// Those that make it a backgammon.
void LightUpCaughtCheckers(const Shared& shared, const Moment&)
{
    IBackgroundController& background = shared.Hints.BackgroundController;
    const OwnerTypes side = shared.ActivePlayer()->OwnerType(), opponent = GetOppositeOwnerType(side);
    for (int place = 0; place < Position::HomePointsCount; ++place)
    {
        const int id = game::PointSeenBy(side, place);
        if (shared.Game.Board().Station(id).OwnerType() == opponent)
            background.MoveCheckersOnStationAboveBackground(id);
    }
    background.MoveCheckerInBarAboveBackground(opponent);
}

engine::Vector2 PlaceOfBar(const Shared& shared, const Moment&)
{
    return shared.BoardView.Bar(shared.ActivePlayer()->OwnerType()).Place().Position().XY();
}

engine::Vector2 PlaceOfChecker(const Shared&, const Moment& moment)
{
    return dynamic_cast<CheckerView&>(moment.Checker->View).Place().Position().XY();
}

engine::Vector2 PlaceOfDice(const Shared& shared, const Moment& moment)
{
    const game::PlayerBase& player = *shared.ActivePlayer();
    const auto dices = shared.Game.DicesController.GetDices(player.OwnerType());
    const game::Dice& dice = moment.Dice ? *moment.Dice : dices[player.DroppedDices.IsDoublet ? 2 : 0];
    return dynamic_cast<DiceView&>(dice.View()).Place().Position().XY();
}

std::vector<GameSituation> AllGameSituations()
{
    using enum GameSituationHook;
    using enum ElementAboveBackground;
    using T = TutorialSettings;
    const std::string text = "onboarding_game_situations_";

    return {
        {.Name = "FirstDicesThrow",
            .Hooks = {FirstDiceThrow},
            .IsActive = [](const Shared&, const Moment&) { return true; },
            .Look = PopoverLook{text + "1", {Dices}},
            .ScreenId = "first_move_notification",
            .WasShown = WasShown<&T::WasFirstDicesThrowSituationShown>,
            .SetShown = SetShown<&T::WasFirstDicesThrowSituationShown>},
        {.Name = "FirstCheckerInBar",
            .Hooks = {BeforeActivatePlayer},
            .IsActive =
                [](const Shared& shared, const Moment& moment)
            {
                return IsUserHandled(moment.Player) && moment.Player->HasPossibleMove() &&
                       ActiveBar(shared).CheckersCount() > 0;
            },
            .Look = TooltipLook{TooltipType::FirstCheckerInBar, PlaceOfBar},
            .ScreenId = "checker_from_bar_notification",
            .WasShown = WasShown<&T::WasFirstCheckerInBarSituationShown>,
            .SetShown = SetShown<&T::WasFirstCheckerInBarSituationShown>},
        {.Name = "NoAvailableMovesFromBar",
            .Hooks = {NoPossibleTurns},
            .IsActive = HasNoMoves<true>,
            .Look = PopoverLook{.TextKey = text + "3",
                .ElementsAboveBackground = {Dices},
                .LightUp = LightUpBlockedBar,
                .OnOk = [](const Shared& shared, const Moment&)
                { MarkEntryPoints(shared, StationStates::Normal); }},
            .ScreenId = "blocked_checker_notification",
            .WasShown = WasShown<&T::WasNoAvailableMovesFromBarSituationShown>,
            .SetShown = SetShown<&T::WasNoAvailableMovesFromBarSituationShown>},
        {.Name = "ClickOnFreeStationWithImpossibleMove",
            .Hooks = {StationClicked},
            .IsActive =
                [](const Shared& shared, const Moment& moment)
            {
                const auto& station = static_cast<const game::Station&>(*moment.Holder);
                return IsImpossibleMove(shared, moment) &&
                       station.IsFreeFor(shared.ActivePlayer()->OwnerType());
            },
            .Look = PopoverLook{.TextKey = text + "5",
                .ElementsAboveBackground = {Dices},
                .LightUp = LightUpMove,
                .OnOk = [](const Shared& shared, const Moment&)
                { shared.Game.BoardController.UnselectChecker(); },
                .TextSize = 14},
            .ScreenId = "blocked_intermediate_triangle_notification",
            .IsForEverybody = true,
            .IsReportedTwice = true},
        {.Name = "ClickOnImpossibleMove",
            .Hooks = {StationClicked},
            .IsActive = IsImpossibleMove,
            .Look = PopoverLook{.TextKey = text + "4",
                .ElementsAboveBackground = {Dices},
                .LightUp = LightUpMove,
                .OnOk = [](const Shared& shared, const Moment&)
                { shared.Game.BoardController.UnselectChecker(); },
                .TextSize = 14},
            .ScreenId = "blocked_triangle_notification",
            .IsForEverybody = true,
            .IsReportedTwice = true},
        {.Name = "CanNotUseOneDice",
            .Hooks = {BeforeActivatePlayer, DiceCanNotBeUsed},
            .IsActive = IsUnusableDice,
            .Look = TooltipLook{TooltipType::CanNotUseOneDice, PlaceOfDice},
            .ScreenId = "one_dice_blocked_notification",
            .WasShown = WasShown<&T::WasCanNotUseOneDiceSituationShown>,
            .SetShown = SetShown<&T::WasCanNotUseOneDiceSituationShown>},
        {.Name = "NoAvailableMoves",
            .Hooks = {NoPossibleTurns},
            .IsActive = HasNoMoves<false>,
            .Look = PopoverLook{text + "7", {Dices}, LightUpOwnCheckers},
            .ScreenId = "both_dice_blocked_notification",
            .WasShown = WasShown<&T::WasNoAvailableMovesSituationShown>,
            .SetShown = SetShown<&T::WasNoAvailableMovesSituationShown>},
        {.Name = "DecaClosed",
            .Hooks = {BeforeBotMove, EndTurn},
            .IsActive = [](const Shared& shared, const Moment&)
            { return shared.WasUserHomeOpen && !shared.IsUserHomeOpen(); },
            .Look = PopoverLook{.TextKey = text + "8",
                .ElementsAboveBackground = {UserHomeIndicator},
                .LightUp =
                    [](const Shared& shared, const Moment&) {
                        shared.Hints.BackgroundController.MoveCheckerInBarAboveBackground(
                            shared.Game.UserColor());
                    },
                .WaitsForHome = true},
            .ScreenId = "return_checker_to_deck_notification",
            .WasShown = WasShown<&T::WasDecaClosedSituationShown>,
            .SetShown = SetShown<&T::WasDecaClosedSituationShown>},
        {.Name = "UserVavivodiza",
            .Hooks = {DoMove},
            .IsActive = WinsByMore<PlayerTypes::User, 3>,
            .Look = PopoverLook{text + "10_2", {}, LightUpCaughtCheckers},
            .ScreenId = "first_vavivodiza_notification",
            .WasShown = WasShown<&T::WasVavivodizaSituationShown>,
            .SetShown = SetShown<&T::WasVavivodizaSituationShown>},
        {.Name = "BotVavivodiza",
            .Hooks = {DoMove},
            .IsActive = WinsByMore<PlayerTypes::Bot, 3>,
            .Look = PopoverLook{text + "10_1", {}, LightUpCaughtCheckers},
            .ScreenId = "first_vavivodiza_notification",
            .WasShown = WasShown<&T::WasVavivodizaSituationShown>,
            .SetShown = SetShown<&T::WasVavivodizaSituationShown>},
        {.Name = "UserGammon",
            .Hooks = {DoMove},
            .IsActive = WinsByMore<PlayerTypes::User, 2>,
            .Look = PopoverLook{text + "9_2", {}, LightUpOpponentsCheckers},
            .ScreenId = "first_gammon_notification",
            .WasShown = WasShown<&T::WasGammonSituationShown>,
            .SetShown = SetShown<&T::WasGammonSituationShown>},
        {.Name = "BotGammon",
            .Hooks = {DoMove},
            .IsActive = WinsByMore<PlayerTypes::Bot, 2>,
            .Look = PopoverLook{text + "9_1", {}, LightUpOpponentsCheckers},
            .ScreenId = "first_gammon_notification",
            .WasShown = WasShown<&T::WasGammonSituationShown>,
            .SetShown = SetShown<&T::WasGammonSituationShown>},
        {.Name = "MoveWithTwoDices",
            .Hooks = {CheckerSelected},
            .IsActive = MovesWithTwoDices,
            .Look = PopoverLook{text + "13", {}, LightUpMove},
            .WasShown = WasShown<&T::WasMoveWithTwoDicesSituationShown>,
            .SetShown = SetShown<&T::WasMoveWithTwoDicesSituationShown>,
            .CanOccur = IsSecondGame},
        {.Name = "NoMovesForCheckerInHome",
            .Hooks = {CheckerSelected},
            .IsActive = IsTooNear,
            .Look = TooltipLook{TooltipType::NoMovesForCheckerInHome, PlaceOfChecker},
            .ScreenId = "greater_checker_notification",
            .IsForEverybody = true},
        {.Name = "NoMovesForCheckerInHomeWithNotAllCheckersInHome",
            .Hooks = {CheckerSelected},
            .IsActive = IsHomeStillClosed,
            .Look = TooltipLook{TooltipType::NoMovesForCheckerInHomeWithNotAllCheckersInHome, PlaceOfChecker,
                true},
            .ScreenId = "greater_checker_notification"},
        {.Name = "MustMoveCheckerFromBarFirst",
            .Hooks = {SelectedHolderWithCheckerInBar},
            .IsActive = MustEnterFirst,
            .Look = TooltipLook{TooltipType::MustMoveCheckerFromBarFirst, PlaceOfBar, true},
            .ScreenId = "checker_in_bar_notification",
            .IsForEverybody = true,
            .IsTimerReported = true},
        {.Name = "MoveCheckersFromBoard",
            .Hooks = {BeforeActivatePlayer, HomeOpen},
            .IsActive = MayBearOff,
            .Look = TooltipLook{TooltipType::MoveCheckersFromBoard,
                [](const Shared& shared, const Moment&)
                { return shared.Window.View().Board().HomeTooltipPlace().Place().Position().XY(); },
                true},
            .SetShown = SetBearingOffShown,
            .CanOccur = CanBearingOffBeNew},
    };
}

} // namespace

std::vector<GameSituation> FindGameSituations(const GameSituationsSharedData& shared)
{
    auto situations = AllGameSituations();
    std::erase_if(situations,
        [&shared](const GameSituation& situation)
        {
            const auto& tutorial = shared.Tutorial();
            return (!situation.IsForEverybody && !tutorial.IsInexperiencedPlayer()) ||
                   (situation.WasShown && situation.WasShown(tutorial)) ||
                   (situation.CanOccur && !situation.CanOccur(shared));
        });
    return situations;
}

} // namespace table
