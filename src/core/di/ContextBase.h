#pragma once

#include "core/di/IContext.h"

namespace core
{

template <class Signature>
class ConstructorContextBinding;

/// A container: finds objects by type, builds them when their arguments are there, and starts those that take
/// their time in the order in which they were bound.
class ContextBase : public IContext, public virtual IVInitialize, public IVUnload
{
public:
    ContextBase() = default;
    ~ContextBase() override { m_isUnloaded = true; }
    ContextBase(const ContextBase&) = delete;
    ContextBase& operator=(const ContextBase&) = delete;

    /// Binds an object that lives as long as this container. In an initialised one it is started inside the
    /// call.
    template <class T>
    void Bind(std::type_identity_t<T>& object)
    {
        BindObject(TypeId::Of<T>(), BoundObject::As<T>(object));
    }
    /// Under its own class, too.
    template <class T, std::derived_from<T> Implementation>
    void BindWithImplementation(Implementation& object)
    {
        Bind<T>(object);
        if constexpr (!std::is_same_v<T, Implementation>) Bind<Implementation>(object);
    }
    /// Beside others of this type, for whoever asks for all that there are.
    template <class T>
    void BindOneOf(std::type_identity_t<T>& object)
    {
        m_oneOfSeveral.emplace_back(TypeId::Of<T>(), BoundObject::As<T>(object));
    }
    /// The first request makes the object; when that gives none, the next one tries again.
    template <class T>
    void BindLazy(std::function<std::unique_ptr<T>()> getInstance = [] { return std::make_unique<T>(); });

    /// Builds an object as soon as the arguments of its constructor are bound in any registered container:
    /// `Bind<DoublingCube(IRandomDicesGenerator&)>().As<IDoublingCube>()`.
    template <class Signature>
        requires std::is_function_v<Signature>
    ConstructorContextBinding<Signature>& Bind();

    /// Frees it when this container goes: the last one first.
    template <class T>
    T& Own(std::unique_ptr<T> object);
    /// All that is owned so far, for someone who frees it later.
    std::shared_ptr<void> TakeOwned();

    engine::EventSource<IVInitialize&>& ObjectInitialized() override { return m_objectInitialized; }
    engine::EventSource<TypeId>& TypeBound() override { return m_typeBound; }
    /// A type whose factory has made its object is there twice.
    std::vector<TypeId> GetBoundTypes() const override;
    BoundObject GetInstanceOfType(TypeId type) override;
    std::vector<BoundObject> GetAllOfType(TypeId type) const override;
    void Keep(std::shared_ptr<IStoppable> work) override { m_stoppables.push_back(std::move(work)); }

    bool IsInitialized() const override { return m_isInitialized; }
    engine::EventSource<IVInitialize&>& Initialized() override { return m_initialized; }
    /// Starts what is bound, in that order, except what has to wait for others.
    void Initialize() override;

    bool IsUnloaded() const override { return m_isUnloaded; }
    /// Nothing is found or bound from here on. Before `Initialize` it has no effect.
    void Unload() override;

private:
    using Factory = std::function<BoundObject()>;
    struct OwnedObjects
    {
        ~OwnedObjects()
        {
            while (!List.empty())
                List.pop_back();
        }
        std::vector<std::shared_ptr<void>> List;
    };

    void BindObject(TypeId type, BoundObject object);
    void BindFactory(TypeId type, Factory factory);
    void Add(TypeId type, BoundObject object);
    void Adopt(const BoundObject& object);
    void Start(IVInitialize& object);

    std::vector<std::pair<TypeId, BoundObject>> m_objects; // in the order in which they were bound
    std::vector<std::pair<TypeId, BoundObject>> m_oneOfSeveral;
    std::vector<std::pair<TypeId, Factory>> m_factories;
    std::vector<IVInitialize*> m_initializes;
    std::vector<IVUnload*> m_unloads;
    std::vector<std::shared_ptr<IStoppable>> m_stoppables;
    std::vector<engine::Subscription> m_objectsInitialized;
    engine::Event<ContextBase, IVInitialize&> m_initialized;
    engine::Event<ContextBase, IVInitialize&> m_objectInitialized;
    engine::Event<ContextBase, TypeId> m_typeBound;
    bool m_isInitialized = false;
    bool m_isUnloaded = false;
    std::shared_ptr<OwnedObjects> m_owned = std::make_shared<OwnedObjects>(); // last member, so it goes first
};

template <class T>
void ContextBase::BindLazy(std::function<std::unique_ptr<T>()> getInstance)
{
    if (!getInstance) throw std::invalid_argument("getInstance");

    BindFactory(TypeId::Of<T>(),
        [this, getInstance = std::move(getInstance)]
        {
            std::unique_ptr<T> made = getInstance();
            return made ? BoundObject::As<T>(Own(std::move(made))) : BoundObject();
        });
}

template <class T>
T& ContextBase::Own(std::unique_ptr<T> object)
{
    if (!object) throw std::invalid_argument("obj");

    T& owned = *object;
    m_owned->List.push_back(std::move(object));
    return owned;
}

} // namespace core

#include "core/di/ConstructorContextBinding.h"
