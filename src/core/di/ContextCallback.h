#pragma once

#include "core/di/IContext.h"

namespace core
{

/// Waits in a context for the objects of some types, then calls once.
class ContextCallback final : public IStoppable
{
public:
    using Action = std::function<void(const std::vector<BoundObject>&)>;

    ContextCallback(IContext& context, std::vector<TypeId> types, WaitUntil until, Action action);

    /// Asks for the types in their order. When all are there already, the action runs inside the call.
    void StartResolving();
    void Stop() override;
    bool IsPending() const override { return m_action != nullptr; }

private:
    bool IsReady(const BoundObject& object) const;
    void Resolve(std::size_t index);
    void CountDown();

    IContext& m_context;
    std::vector<TypeId> m_types;
    WaitUntil m_until;
    Action m_action;
    std::vector<engine::Subscription> m_waits; // one for each type
    std::size_t m_missing;
};

template <class... T>
std::shared_ptr<IStoppable> IContext::AddCallback(
    std::type_identity_t<std::function<void(T&...)>> callback, WaitUntil until)
{
    auto wait = std::make_shared<ContextCallback>(*this, TypesOf<T...>(), until,
        [callback = std::move(callback)](const std::vector<BoundObject>& objects)
        {
            auto next = objects.begin();
            const std::tuple<T&...> arguments{*(next++)->template Get<T>()...};
            std::apply(callback, arguments);
        });
    Keep(wait);
    wait->StartResolving();
    return wait;
}

} // namespace core
