#pragma once

#include "core/di/ContextBase.h"
#include "core/di/IVUnload.h"
#include "core/di/VInitializeBase.h"

namespace core
{

/// Settings that bring services of their own. Bound in a container, it begins and ends with that one, and
/// what it binds is found like everything else.
class ScriptableContext : public VInitializeBase, public IVUnload
{
public:
    bool IsUnloaded() const override { return m_context.IsUnloaded(); }
    void Unload() override;

protected:
    virtual void InitContainer() = 0;
    ContextBase& InternalContext() { return m_context; }

private:
    void OnInitialize() override;

    ContextBase m_context;
};

} // namespace core
