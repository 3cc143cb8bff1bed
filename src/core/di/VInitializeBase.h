#pragma once

#include "core/di/IVInitialize.h"

namespace core
{

/// Keeps to the order: started once, then ready once.
class VInitializeBase : public virtual IVInitialize
{
public:
    bool IsInitialized() const override { return m_state == InitState::Initialized; }
    engine::EventSource<IVInitialize&>& Initialized() override { return m_initialized; }
    void Initialize() override;
    void GiveUp() override
    {
        if (m_state == InitState::Started) SetInitialized();
    }

protected:
    /// Starts the service, which calls `SetInitialized` when it is ready, now or later.
    virtual void OnInitialize() = 0;
    /// On the main thread, like all that containers hear.
    void SetInitialized();

private:
    enum class InitState
    {
        None,
        Started,
        Initialized,
    };

    InitState m_state = InitState::None;
    engine::Event<VInitializeBase, IVInitialize&> m_initialized;
};

} // namespace core
