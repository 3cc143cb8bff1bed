#pragma once

#include "profile/records/MatchRecords.h"
#include "table/hints/IBackgroundController.h"

#include <string_view>

namespace table
{

/// Each is played by a class of its name.
enum class TutorialStepKind
{
    AutoMoveCheckers,
    AutoMoveCheckersWithPopover,
    MoveCheckers,
    MoveCheckersWithArrow,
    NoPossibleMoves,
    ShowPopoverWithArrow,
    ShowVellPopup,
};

/// A move of a lesson. Its places are read with the side that moves.
struct MoveInfo
{
    /// Moves of the same id are offered together.
    int Id = 0;
    int From = 0;
    int To = 0;
    int Dice = 0;
    /// Points that are shown as blocked meanwhile.
    std::vector<int> ImpossibleCircles;
    std::string PopoverTextKey;
    bool IsHandMirrored = false;
    /// It is taken back when it has been seen.
    bool IsReversible = false;
    float DelayAfterMove = 0; // seconds
    /// The id of what is offered next, or `LastMoveId`.
    int NextMoveId = 0;

    static constexpr int LastMoveId = -1;
};

/// A step of a lesson, as `assets/lessons` has it.
struct TutorialStepData
{
    TutorialStepKind Kind = TutorialStepKind::MoveCheckers;
    /// From 1 on: the tutorial's texts are called by it.
    int Id = 0;
    profile::BoardData Board;
    profile::ThrownDicesData ThrownDices;
    std::vector<MoveInfo> Moves;

    /// An interrupted lesson goes on from here.
    bool NeedToSaveStep = false;
    /// The player ends their turn with the button.
    bool HasEndTurnButton = false;
    bool HasEndTurnTooltip = false;

    /// What the text names stays bright.
    std::vector<ElementAboveBackground> ElementsAboveBackground;
    std::vector<int> PointsAboveBackground;

    std::string TitleTextKey;
    std::string TextKey;
    std::string ButtonTextKey;
    std::string ScreenId;

    float StartDelay = 0.5f; // seconds
    float EndDelay = 0.5f;

    game::OwnerTypes Side() const { return game::OwnerTypes(ThrownDices.OwnersTypeInt); }
};

/// The list of that name in `assets/lessons`; a fault in it throws.
std::vector<TutorialStepData> LoadTutorialSteps(std::string_view name);

} // namespace table
