#include "table/tutorial/TutorialStepData.h"

#include "engine/Assets.h"
#include "engine/EnumNames.h"
#include "game/BoardDataUtils.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace table
{

using game::OwnerTypes;

namespace
{

template <class E>
E ReadEnum(const nlohmann::json& name)
{
    const auto found = engine::EnumFrom<E>(name.get<std::string>());
    if (!found) throw std::runtime_error(fmt::format("a lesson has no {}", name.dump()));
    return *found;
}

/// The die that this way takes, or the lowest one that leads off the board.
int FindDice(const MoveInfo& move, const profile::ThrownDicesData& thrown, OwnerTypes side)
{
    const int way = std::abs(move.To - move.From);
    const auto [lower, higher] = std::minmax(thrown.Value1, thrown.Value2);
    return way == higher || (move.To == game::HomeOf(side) && way > lower) ? higher : lower;
}

std::vector<MoveInfo> ReadMoves(const nlohmann::json& step, const profile::ThrownDicesData& thrown)
{
    std::vector<MoveInfo> moves;
    for (const auto& entry : step.value("moves", nlohmann::json::array()))
    {
        MoveInfo& move = moves.emplace_back();
        const int order = int(moves.size()) - 1;
        move.Id = entry.value("id", order);
        move.From = entry.at("from");
        move.To = entry.at("to");
        move.Dice = FindDice(move, thrown, OwnerTypes(thrown.OwnersTypeInt));
        move.ImpossibleCircles = entry.value("crossed", std::vector<int>());
        move.PopoverTextKey = entry.value("text", "");
        move.IsHandMirrored = entry.value("mirrorsHand", false);
        move.IsReversible = entry.value("isTakenBack", false);
        move.DelayAfterMove = entry.value("pause", 0.f);
        move.NextMoveId = entry.value("next", move.Id + 1);
    }
    for (MoveInfo& move : moves)
        if (std::ranges::find(moves, move.NextMoveId, &MoveInfo::Id) == moves.end())
            move.NextMoveId = MoveInfo::LastMoveId;
    return moves;
}

TutorialStepData ReadStep(const nlohmann::json& entry)
{
    TutorialStepData step;
    step.Kind = ReadEnum<TutorialStepKind>(entry.at("kind"));
    step.Board = game::BoardDataUtils::Parse(entry.at("white"), entry.at("black"));
    const bool isOpponents = step.Kind == TutorialStepKind::AutoMoveCheckers ||
                             step.Kind == TutorialStepKind::AutoMoveCheckersWithPopover;
    step.ThrownDices.OwnersTypeInt = int(isOpponents ? OwnerTypes::Black : OwnerTypes::White);
    if (entry.contains("throw"))
    {
        step.ThrownDices.Value1 = entry["throw"].at(0);
        step.ThrownDices.Value2 = entry["throw"].at(1);
    }
    step.Moves = ReadMoves(entry, step.ThrownDices);
    step.NeedToSaveStep = entry.value("resumesHere", false);
    step.HasEndTurnButton = entry.value("hasEndTurnButton", false);
    step.HasEndTurnTooltip = entry.value("hasEndTurnTip", false);
    for (const auto& lit : entry.value("lit", nlohmann::json::array()))
        if (lit.is_number())
            step.PointsAboveBackground.push_back(lit);
        else
            step.ElementsAboveBackground.push_back(ReadEnum<ElementAboveBackground>(lit));
    step.TitleTextKey = entry.value("title", "");
    step.TextKey = entry.value("text", "");
    step.ButtonTextKey = entry.value("button", "");
    step.ScreenId = entry.value("screen", "");
    step.StartDelay = entry.value("startDelay", step.StartDelay);
    step.EndDelay = entry.value("endDelay", step.EndDelay);
    return step;
}

} // namespace

std::vector<TutorialStepData> LoadTutorialSteps(std::string_view name)
{
    std::vector<TutorialStepData> steps;
    for (const auto& entry : nlohmann::json::parse(engine::ReadAsset(fmt::format("lessons/{}.json", name))))
    {
        steps.push_back(ReadStep(entry));
        steps.back().Id = int(steps.size());
    }
    return steps;
}

} // namespace table
