#pragma once

#include "core/di/ContextExceptions.h"
#include "core/di/GlobalContext.h"
#include "core/di/ObjectContextBase.h"

namespace core
{

/// The container of the whole run, and the way to all services. The game derives its own from it.
///
/// It is set up at the first need: an object of the loaded scenes, else one made from the template
/// "ProjectContext". A second one destroys itself.
class ProjectContext : public ObjectContextBase
{
public:
    /// Null when no container has it. May set up the whole project container first.
    template <class T>
    static T* GetInstance()
    {
        MakeSure();
        return GetGlobalContext().GetInstance<T>();
    }
    /// All that were bound as one of several: `BindOneOf`.
    template <class T>
    static std::vector<T*> GetAll()
    {
        MakeSure();
        return GetGlobalContext().GetAll<T>();
    }
    /// The same, without setting anything up.
    template <class T>
    static T* TryGetInstance()
    {
        return GetGlobalContext().GetInstance<T>();
    }
    /// Calls once with the object, as soon as it is there, which may be at once. The wait needs no holder;
    /// the answer serves to stop it. May set up the project container first.
    template <class T>
    static std::shared_ptr<IStoppable> AddCallback(
        std::function<void(T&)> callback, WaitUntil until = WaitUntil::Initialized)
    {
        MakeSure();
        return GetGlobalContext().AddCallback<T>(std::move(callback), until);
    }

    /// After the project container, which this may set up first.
    static void RegisterContext(IContext& context);
    static GlobalContext& GetGlobalContext() { return GlobalContext::Current(); }
    /// Whether there is a project container yet.
    static bool IsProjectContext();

protected:
    void OnCreated() override;

private:
    static void MakeSure();
    void SetUp();
};

/// A service that must be there by now; throws with its type's name when no container has it. Where one may
/// be missing, ask `ProjectContext::GetInstance`.
template <class T>
T& Need()
{
    if (T* service = ProjectContext::GetInstance<T>()) return *service;
    throw VNotInitializedException(TypeId::Of<T>());
}

} // namespace core
