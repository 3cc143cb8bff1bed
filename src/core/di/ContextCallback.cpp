/*
 * Runs an action once, when a context has an object for each type in a list and, unless binding is
 * enough, each object is ready. A type that isn't there yet is awaited through TypeBound, an
 * object that isn't ready through its own Initialized event. Each arrival lowers a shared count,
 * and at zero all objects are looked up afresh.
 */
#include "core/di/ContextCallback.h"

#include <utility>

namespace core
{

// The count starts one above the number of types, so two types give 3. With none it is 1, and the
// CountDown in StartResolving alone runs the action.
ContextCallback::ContextCallback(IContext& context, std::vector<TypeId> types, WaitUntil until, Action action)
    : m_context(context), m_types(std::move(types)), m_until(until), m_action(std::move(action)),
      m_waits(m_types.size()), m_missing(m_types.size() + 1)
{
}

void ContextCallback::StartResolving()
{
    for (std::size_t i = 0; i < m_types.size(); ++i)
        Resolve(i);
    CountDown(); // the one more that has held the action back until here
}

bool ContextCallback::IsReady(const BoundObject& object) const
{
    return object &&
           (m_until == WaitUntil::Bound || !object.Initialize || object.Initialize->IsInitialized());
}

void ContextCallback::Resolve(std::size_t index)
{
    if (!m_action) return;

    const BoundObject object = m_context.GetInstanceOfType(m_types[index]);
    if (!object)
    {
        m_waits[index] = m_context.TypeBound().Subscribe(
            [this, index](TypeId type)
            {
                if (type != m_types[index]) return;
                // Ended before Resolve, which may put a new subscription into the same slot.
                m_waits[index].End();
                Resolve(index);
            });
        return;
    }

    if (!IsReady(object))
        m_waits[index] = object.Initialize->Initialized().Subscribe(
            [this, index](IVInitialize&)
            {
                m_waits[index].End();
                CountDown();
            });
    else
        CountDown();
}

void ContextCallback::CountDown()
{
    if (--m_missing > 0 || !m_action) return;

    std::vector<BoundObject> objects;
    for (std::size_t i = 0; i < m_types.size(); ++i)
    {
        objects.push_back(m_context.GetInstanceOfType(m_types[i]));
        if (IsReady(objects.back())) continue;

        // It has gone with its container while others were awaited.
        m_missing = 1;
        // Only this arrival is left to count; it leads back here, where all are checked again.
        return Resolve(i);
    }
    // Emptied before the call, so IsPending is already false inside the action and a Keep from
    // there may drop this object.
    std::exchange(m_action, nullptr)(objects); // this may free the callback
}

void ContextCallback::Stop()
{
    m_action = nullptr;
    for (engine::Subscription& wait : m_waits)
        wait.End();
}

} // namespace core
