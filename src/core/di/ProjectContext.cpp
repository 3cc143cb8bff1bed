/*
 * Sets up the container of the run once, at the first need or when its object is created,
 * whichever comes first. Calls that need it go through MakeSure, which finds the object in the
 * scenes or makes it from a template. A flag kept with the host tells whether the setup has begun.
 */
#include "core/di/ProjectContext.h"

#include "core/di/ContextExceptions.h"
#include "engine/Host.h"
#include "engine/Template.h"

namespace core
{

namespace
{

struct ProjectContextState
{
    bool IsSetUp = false;
};

bool& IsProjectContextSetUp()
{
    return engine::Host::Current().State<ProjectContextState>().IsSetUp;
}

} // namespace

void ProjectContext::MakeSure()
{
    if (IsProjectContextSetUp()) return;

    engine::Scenes& scenes = engine::Host::Current().Scenes();
    auto* context = scenes.FindComponent<ProjectContext>(); // perhaps one that has not been created yet
    if (!context)
        context = engine::MakeFromTemplate("ProjectContext", scenes.Persistent()).FindBelow<ProjectContext>();
    if (!context) throw std::logic_error("The template ProjectContext has no ProjectContext");
    context->SetUp();
}

void ProjectContext::SetUp()
{
    // The flag is set before InitContainer runs, so a lookup from there returns from MakeSure at
    // once instead of setting up again.
    if (!std::exchange(IsProjectContextSetUp(), true))
    {
        GetGlobalContext().RegisterContext(InternalContext());
        InitializeContext();
        GetHost().Scenes().MakePersistent(Owner());
    }
    else if (!GetGlobalContext().IsContextRegistered(InternalContext()))
    {
        // This is a second project object. The first may also come here twice, from MakeSure and
        // then OnCreated, but it is registered and stays.
        Owner().Destroy();
    }
}

void ProjectContext::OnCreated()
{
    SetUp();
}

void ProjectContext::RegisterContext(IContext& context)
{
    if (GetGlobalContext().IsContextRegistered(context)) throw VMultipleContextException(typeid(context));

    // Keeps the project container ahead in the list, so it answers lookups before this one.
    MakeSure();
    GetGlobalContext().RegisterContext(context);
}

bool ProjectContext::IsProjectContext()
{
    return IsProjectContextSetUp() && GetGlobalContext().ContextCount() > 0;
}

} // namespace core
