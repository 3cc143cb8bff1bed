#pragma once

#include "core/di/IContext.h"

namespace core
{

/// All registered containers as one, in the order in which they registered.
class GlobalContext final : public IContext
{
public:
    /// That of the running host.
    static GlobalContext& Current();

    /// What is bound there already is announced here.
    void RegisterContext(IContext& context);
    /// Whether it was registered.
    bool UnregisterContext(const IContext& context);
    bool IsContextRegistered(const IContext& context) const;
    std::size_t ContextCount() const { return m_contexts.size(); }

    engine::EventSource<IVInitialize&>& ObjectInitialized() override { return m_objectInitialized; }
    engine::EventSource<TypeId>& TypeBound() override { return m_typeBound; }
    std::vector<TypeId> GetBoundTypes() const override;
    /// The first container that has it answers.
    BoundObject GetInstanceOfType(TypeId type) override;
    std::vector<BoundObject> GetAllOfType(TypeId type) const override;
    void Keep(std::shared_ptr<IStoppable> work) override;

private:
    struct Registered
    {
        IContext* Context;
        engine::Subscription TypeBound;
        engine::Subscription ObjectInitialized;
    };

    std::vector<Registered> m_contexts;
    std::vector<std::shared_ptr<IStoppable>> m_stoppables;
    engine::Event<GlobalContext, IVInitialize&> m_objectInitialized;
    engine::Event<GlobalContext, TypeId> m_typeBound;
};

} // namespace core
