#pragma once

#include "engine/DateTime.h"
#include "engine/Placement.h"

#include <optional>
#include <string>
#include <string_view>

namespace modules::daily_challenge
{

/// A day or month is asked for by it everywhere: "3_2024".
std::string ToDateStringBackend(engine::DateTime date);
/// The month's first day; none where the text is no such key.
std::optional<engine::DateTime> FromDateStringBackend(std::string_view key);

engine::DateTime FirstDayOfMonth(engine::DateTime date);
int DaysInMonth(engine::DateTime date);
/// Negative when the first one is earlier.
int MonthDifference(engine::DateTime a, engine::DateTime b);
/// Midnight of the device's own day.
engine::DateTime Today();

/// Whether a day's progress counts as won.
bool IsComplete(float progress);

/// From where and to where something flies between windows, mirrored ones too.
engine::Rect WorldRectOf(const engine::Placement& place);

} // namespace modules::daily_challenge
