#pragma once

#include "core/di/TypeId.h"
#include "engine/Host.h"

namespace core
{

/// The one component of its kind, on an object of its own that survives all scenes. Made at its first use,
/// and anew when it has been destroyed.
template <std::derived_from<engine::Component> T>
T& PersistentComponent()
{
    struct Made
    {
        engine::ObjectRef<T> Component;
    };
    engine::Host& host = engine::Host::Current();
    auto& component = host.State<Made>().Component;
    if (!component) component = host.Scenes().Persistent().AddChild(TypeId::Of<T>().Name()).template Add<T>();
    return *component;
}

} // namespace core
