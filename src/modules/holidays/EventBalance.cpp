#include "modules/holidays/EventBalance.h"

#include "modules/holidays/Faults.h"
#include "modules/holidays/FieldSettings.h"

#include <fmt/format.h>

namespace modules::holidays
{

namespace
{

constexpr std::pair<std::string_view, Array<std::string> LevelBalance::*> LevelItems[] = {
    {"hide_item", &LevelBalance::HideItemIds},
    {"show_item", &LevelBalance::ShowItemIds},
    {"final_hide_item", &LevelBalance::FinalHideItemIds},
};

/// A fault for each item of a level that `isFaulty`.
std::string FaultsOfItems(const LevelBalance& level, std::string_view fault, const auto& isFaulty)
{
    std::string faults;
    for (const auto& [name, items] : LevelItems)
        for (std::size_t i = 0; i < (level.*items).size(); ++i)
            if (isFaulty((level.*items)[i])) faults += fmt::format("{}_{}_{},", name, i, fault);
    return faults;
}

persistence::Outcome IsLevelValid(const LevelBalance& level, bool canLevelIdBeEmpty)
{
    const std::string faults = !canLevelIdBeEmpty && level.LevelId.empty() ? "level_id_null," : "";
    return OutcomeOf(
        faults + FaultsOfItems(level, "id_null", [](const std::string& id) { return id.empty(); }));
}

} // namespace

int SegmentBalance::GetLevelIndexById(std::string_view levelId) const
{
    if (levelId.empty()) return -1;

    const auto found = std::ranges::find(Balance, levelId, &LevelBalance::LevelId);
    return found == Balance.end() ? -1 : int(found - Balance.begin());
}

const LevelBalance* SegmentBalance::FindLevel(int index) const
{
    return index < 0 || index >= LevelCount() ? nullptr : &Balance[std::size_t(index)];
}

std::vector<RewardInfo> SegmentBalance::GetRewardsInfo() const
{
    std::vector<RewardInfo> rewards;
    int from = 0;
    for (int i = 0; i < LevelCount(); ++i)
        if (FindLevel(i)->HasReward())
        {
            rewards.push_back({int(rewards.size()), from, i});
            from = i + 1;
        }
    return rewards;
}

std::optional<RewardInfo> SegmentBalance::GetRewardInfoByLevelIndex(int levelIndex) const
{
    const std::vector<RewardInfo> rewards = GetRewardsInfo();
    for (const RewardInfo& reward : rewards)
        if (reward.LevelIndexTo >= levelIndex) return reward;
    return rewards.empty() ? std::optional<RewardInfo>() : rewards.back();
}

std::vector<std::string> SegmentBalance::GetItemsAfterLevel(int levelIndex) const
{
    std::vector<std::string> items(StartItemIds.begin(), StartItemIds.end());
    std::vector<std::string> known = items;
    for (const LevelBalance& level : Balance)
    {
        for (const auto* hidden : {&level.HideItemIds, &level.FinalHideItemIds})
            for (const std::string& id : *hidden)
                if (std::ranges::find(known, id) == known.end()) items.push_back(id);
        known.insert(known.end(), level.ShowItemIds.begin(), level.ShowItemIds.end());
    }
    for (int i = 0; i <= std::min(levelIndex, LevelCount() - 1); ++i)
    {
        const LevelBalance& level = *FindLevel(i);
        for (const auto* hidden : {&level.HideItemIds, &level.FinalHideItemIds})
            for (const std::string& id : *hidden)
                if (const auto found = std::ranges::find(items, id); found != items.end()) items.erase(found);
        items.insert(items.end(), level.ShowItemIds.begin(), level.ShowItemIds.end());
    }
    return items;
}

persistence::Outcome SegmentBalance::IsDataValid(bool canLevelIdBeEmpty) const
{
    if (Balance.empty()) return persistence::Outcome::Failed("balances_null");

    std::string faults;
    for (std::size_t i = 0; i < Balance.size(); ++i)
    {
        if (const auto valid = IsLevelValid(Balance[i], canLevelIdBeEmpty); !valid)
            faults += fmt::format("balance_{}_{},", i, valid.Error());
        for (std::size_t j = i + 1; j < Balance.size() && !canLevelIdBeEmpty; ++j)
            if (Balance[i].LevelId == Balance[j].LevelId)
                faults += fmt::format("balance_same_id_{}_{},", i, j);
    }
    for (std::size_t i = 0; i < StartItemIds.size(); ++i)
        if (StartItemIds[i].empty()) faults += fmt::format("start_item_{}_empty,", i);
    return OutcomeOf(std::move(faults));
}

persistence::Outcome SegmentBalance::IsDataValid(const HolidayFieldSettings& field) const
{
    const auto isUnknown = [&](const std::string& id) { return !id.empty() && !field.Knows(id); };
    std::string faults;
    for (std::size_t i = 0; i < Balance.size(); ++i)
        if (const auto valid = OutcomeOf(FaultsOfItems(Balance[i], "id_invalid", isUnknown)); !valid)
            faults += fmt::format("balance_{}_{},", i, valid.Error());
    return OutcomeOf(std::move(faults));
}

persistence::Outcome EventBalance::IsDataValid() const
{
    if (SegmentsBalance.empty()) return persistence::Outcome::Failed("segments_null");

    std::string faults;
    for (std::size_t i = 0; i < SegmentsBalance.size(); ++i)
        if (const auto valid = SegmentsBalance[i].IsDataValid(LevelsMode == LevelsMode::AnyLevel); !valid)
            faults += fmt::format("segment_{}_{},", i, valid.Error());
    return OutcomeOf(std::move(faults));
}

} // namespace modules::holidays
