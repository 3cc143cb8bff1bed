#pragma once

#include "core/PersistentComponent.h"

namespace core
{

class IVUpdate
{
public:
    virtual ~IVUpdate() = default;
    virtual void VUpdate() = 0;
};

/// Calls services that are no components in every frame, through all scenes.
class VUpdater final : public engine::Component, public engine::IEveryFrame
{
public:
    static VUpdater& Instance() { return PersistentComponent<VUpdater>(); }

    /// One that is added by another's call is called in the same frame.
    void Add(IVUpdate& object) { m_updates.push_back(&object); }
    /// Not called any more from here on, and so free to go.
    void Remove(IVUpdate& object);

    void OnFrame() override;

private:
    /// In the order in which they came. Removed ones are null until the next frame.
    std::vector<IVUpdate*> m_updates;
};

} // namespace core
