#pragma once

#include "core/PersistentComponent.h"

namespace core
{

/// Carries the routines of services that are no components, through all scenes.
class RoutineRunner final : public engine::Component
{
public:
    static RoutineRunner& Instance() { return PersistentComponent<RoutineRunner>(); }
    static engine::RoutineHandle StartCor(engine::Routine routine)
    {
        return Instance().StartRoutine(std::move(routine));
    }
};

} // namespace core
