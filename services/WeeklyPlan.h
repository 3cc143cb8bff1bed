#pragma once

namespace services
{

/// When a new one begins of what comes every week: players take leave of one thing at a time, and a day
/// brings a reminder of one event only. Holidays remind on their days 0, 1, 3 and 6, live ops on 0 and 6.
/// Tournaments don't remind; they begin on Thursdays.
namespace DaysAfterMonday
{
constexpr int Holidays = 0, LiveOps = 5;
}

} // namespace services
