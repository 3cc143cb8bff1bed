/*
 * Moves a service from none to started to initialized, and throws when a step is repeated.
 */
#include "core/di/VInitializeBase.h"

#include "core/di/ContextExceptions.h"

namespace core
{

void VInitializeBase::Initialize()
{
    if (m_state != InitState::None) throw VMultipleInitializationException(typeid(*this));

    // Set before the call, because OnInitialize may call SetInitialized at once and its result
    // would be overwritten afterwards.
    m_state = InitState::Started;
    OnInitialize();
}

void VInitializeBase::SetInitialized()
{
    if (m_state == InitState::Initialized)
        throw VMultipleInitializationException(typeid(*this), "SetInitialized called multiple times");

    // Changed before the event, so that listeners already see IsInitialized as true.
    m_state = InitState::Initialized;
    m_initialized.Raise(*this);
}

} // namespace core
