#pragma once

#include "core/di/TypeId.h"
#include "engine/Event.h"

namespace core
{

/// A service that takes its time to become usable. Interfaces of such services derive from it virtually,
/// since the classes behind them get it from `VInitializeBase` too.
class IVInitialize
{
public:
    virtual ~IVInitialize() = default;

    virtual bool IsInitialized() const = 0;
    /// Raised once. Who comes later asks `IsInitialized` first.
    virtual engine::EventSource<IVInitialize&>& Initialized() = 0;
    /// Called once, by the container that the service is bound in.
    virtual void Initialize() = 0;
    /// Called when that has failed: what doesn't need it to have worked goes on with its defaults, and counts
    /// as ready.
    virtual void GiveUp() {}

    /// What must be bound, and ready if it needs time too, before the container starts this one. A subclass
    /// adds to what its base waits for.
    virtual std::vector<TypeId> WaitsFor() const { return {}; }
};

} // namespace core
