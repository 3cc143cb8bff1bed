/*
 * Joins the registered containers into one context. Their events are passed on through its own,
 * and lookups go through the containers in the order of registration. It holds plain pointers to
 * them, so each must be unregistered before it is destroyed, while pending callbacks are held by
 * shared ownership.
 */
#include "core/di/GlobalContext.h"

#include "core/di/ContextExceptions.h"
#include "engine/Host.h"

#include <algorithm>

namespace core
{

GlobalContext& GlobalContext::Current()
{
    return engine::Host::Current().State<GlobalContext>();
}

void GlobalContext::RegisterContext(IContext& context)
{
    if (IsContextRegistered(context)) throw VMultipleContextException(typeid(context));

    m_contexts.push_back(
        {&context, context.TypeBound().Subscribe([this](TypeId type) { m_typeBound.Raise(type); }),
            context.ObjectInitialized().Subscribe(
                [this](IVInitialize& object) { m_objectInitialized.Raise(object); })});
    // Comes after the entry is in the list, since a listener may look the object up as soon as it
    // hears of the type. The types are a copy, so a listener may bind more; those arrive through
    // the subscription above.
    for (const TypeId type : context.GetBoundTypes())
        m_typeBound.Raise(type);
}

bool GlobalContext::UnregisterContext(const IContext& context)
{
    return std::erase_if(m_contexts, [&](const Registered& entry) { return entry.Context == &context; }) > 0;
}

bool GlobalContext::IsContextRegistered(const IContext& context) const
{
    return std::ranges::find(m_contexts, &context, &Registered::Context) != m_contexts.end();
}

std::vector<TypeId> GlobalContext::GetBoundTypes() const
{
    std::vector<TypeId> types;
    for (const Registered& entry : m_contexts)
        std::ranges::copy(entry.Context->GetBoundTypes(), std::back_inserter(types));
    return types;
}

BoundObject GlobalContext::GetInstanceOfType(TypeId type)
{
    // By index, since a factory may register more.
    for (std::size_t i = 0; i < m_contexts.size(); ++i)
        if (const BoundObject found = m_contexts[i].Context->GetInstanceOfType(type)) return found;
    return {};
}

std::vector<BoundObject> GlobalContext::GetAllOfType(TypeId type) const
{
    std::vector<BoundObject> all;
    for (const Registered& entry : m_contexts)
        std::ranges::copy(entry.Context->GetAllOfType(type), std::back_inserter(all));
    return all;
}

void GlobalContext::Keep(std::shared_ptr<IStoppable> work)
{
    // Finished work goes when something new comes, so the list doesn't grow with each callback
    // that has run. Work must report itself as pending for as long as it needs to be held.
    std::erase_if(m_stoppables, [](const auto& earlier) { return !earlier->IsPending(); });
    m_stoppables.push_back(std::move(work));
}

} // namespace core
