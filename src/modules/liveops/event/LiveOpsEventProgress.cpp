#include "modules/liveops/event/LiveOpsEventProgress.h"

namespace modules::liveops
{

namespace
{

using KeyValues = std::vector<LiveOpsProgressKeyValue>;

const LiveOpsProgressKeyValue* FindKey(const KeyValues& values, std::string_view key)
{
    const auto found = std::ranges::find(values, key, &LiveOpsProgressKeyValue::Key);
    return found == values.end() ? nullptr : &*found;
}

bool SetKey(KeyValues& values, const std::string& key, const std::optional<std::string>& value)
{
    if (const auto* found = FindKey(values, key))
    {
        if (found->Value == value) return false;
        values[std::size_t(found - values.data())].Value = value;
    }
    else
        values.push_back({key, value});
    return true;
}

bool TakeLarger(auto& value, const auto& other)
{
    if (!(value < other)) return false;
    value = other;
    return true;
}

} // namespace

LiveOpsEventProgress LiveOpsEventProgress::GetStartProgress(int eventId)
{
    return {.EventId = std::to_string(eventId)};
}

bool LiveOpsEventProgress::SetCustomValue(const std::string& key, const std::optional<std::string>& value)
{
    return SetKey(CustomValues, key, value);
}

bool LiveOpsEventProgress::IsCustomValue(std::string_view key) const
{
    return FindKey(CustomValues, key) != nullptr;
}

std::string LiveOpsEventProgress::GetCustomValue(std::string_view key) const
{
    const auto* found = FindKey(CustomValues, key);
    return found ? found->Value.value_or("") : std::string();
}

bool LiveOpsEventProgress::SetNonSyncableCustomValue(const std::string& key, const std::string& value)
{
    return SetKey(NotSyncableCustomValues, key, value);
}

std::optional<std::string> LiveOpsEventProgress::GetNonSyncableCustomValue(std::string_view key) const
{
    const auto* found = FindKey(NotSyncableCustomValues, key);
    return found ? std::optional(found->Value.value_or("")) : std::nullopt;
}

bool LiveOpsEventProgress::IsNeedToMerge(const LiveOpsEventProgress& other) const
{
    return State < LiveOpsEventState::Started || Segment == other.Segment;
}

bool LiveOpsEventProgress::Merge(const LiveOpsEventProgress& other)
{
    bool isChanged = std::exchange(Segment, other.Segment) != other.Segment;
    isChanged |= TakeLarger(State, other.State);
    isChanged |= TakeLarger(StartTimeLong, other.StartTimeLong);
    isChanged |= TakeLarger(FinishTimeLong, other.FinishTimeLong);
    for (const LiveOpsProgressKeyValue& value : other.CustomValues)
        if (!IsCustomValue(value.Key)) isChanged |= SetCustomValue(value.Key, value.Value);
    if (TakeLarger(EventStage, other.EventStage))
    {
        NotVisitedRewards = other.NotVisitedRewards;
        isChanged = true;
    }
    if (CompletedOnBoardingSteps.size() < other.CompletedOnBoardingSteps.size())
    {
        CompletedOnBoardingSteps = other.CompletedOnBoardingSteps;
        isChanged = true;
    }
    return isChanged;
}

} // namespace modules::liveops
