#pragma once

#include "persistence/Outcome.h"

namespace modules::holidays
{

/// What a check has found: short words, each with a sign that parts it from the next one.
inline persistence::Outcome OutcomeOf(std::string faults)
{
    if (faults.empty()) return {};
    faults.pop_back();
    return persistence::Outcome::Failed(std::move(faults));
}

} // namespace modules::holidays
