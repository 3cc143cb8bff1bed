#pragma once

#include "core/di/ContextBase.h"
#include "core/di/ContextCallback.h"
#include "core/di/GlobalContext.h"

namespace core
{

/// An object that is built, and bound, when the arguments of its constructor are there.
template <class T, class... Arguments>
class ConstructorContextBinding<T(Arguments...)> final : public IStoppable
{
    static_assert((std::is_lvalue_reference_v<Arguments> && ...), "Containers hold objects, not values");

public:
    explicit ConstructorContextBinding(ContextBase& context) : m_context(context) { As<T>(); }

    /// Binds it under another type as well.
    template <class Interface>
        requires std::derived_from<T, Interface>
    ConstructorContextBinding& As()
    {
        return WhenBuilt([this] { m_context.Bind<Interface>(*m_object); });
    }
    /// Binds it beside others of this type as well.
    template <class Interface>
        requires std::derived_from<T, Interface>
    ConstructorContextBinding& AsOneOf()
    {
        return WhenBuilt([this] { m_context.BindOneOf<Interface>(*m_object); });
    }

    void Start() { m_arguments.StartResolving(); }
    void Stop() override { m_arguments.Stop(); }
    bool IsPending() const override { return m_arguments.IsPending(); }

private:
    ConstructorContextBinding& WhenBuilt(std::function<void()> bind)
    {
        if (m_object)
            bind();
        else
            m_targets.push_back(std::move(bind));
        return *this;
    }

    void Build(const std::vector<BoundObject>& objects)
    {
        auto next = objects.begin();
        const std::tuple<Arguments...> arguments{
            *(next++)->template Get<std::remove_cvref_t<Arguments>>()...};
        m_object = &m_context.Own(
            std::apply([](Arguments... each) { return std::make_unique<T>(each...); }, arguments));
        for (const auto& bind : std::exchange(m_targets, {}) | std::views::reverse)
            bind();
    }

    ContextBase& m_context;
    T* m_object = nullptr;
    std::vector<std::function<void()>> m_targets;
    ContextCallback m_arguments{GlobalContext::Current(), TypesOf<std::remove_cvref_t<Arguments>...>(),
        WaitUntil::Bound, [this](const std::vector<BoundObject>& objects) { Build(objects); }};
};

template <class Signature>
    requires std::is_function_v<Signature>
ConstructorContextBinding<Signature>& ContextBase::Bind()
{
    auto binding = std::make_shared<ConstructorContextBinding<Signature>>(*this);
    Keep(binding);
    binding->Start();
    return *binding;
}

} // namespace core
