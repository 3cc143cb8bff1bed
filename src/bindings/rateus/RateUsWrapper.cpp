#include "bindings/rateus/RateUsWrapper.h"

#include "core/di/ProjectContext.h"

namespace bindings
{

using namespace modules::rateus;

namespace
{

/// The question comes in the windows of the scene.
struct RateUsUiAdapter final : IRateUsUiAdapter
{
    ui::WindowsManager* WindowsManager() const override
    {
        return core::ProjectContext::GetInstance<ui::WindowsManager>();
    }
};

} // namespace

void BindRateUs(core::ContextBase& project)
{
    project.Bind<RateUsUiAdapter()>().As<IRateUsUiAdapter>();
    project.Bind<RateUsController(native_bridge::IConfigController&, native_bridge::IVellUtils&,
        native_bridge::VellZendesk&, persistence::LocalStorage&, persistence::IDataProvider&,
        net::ResourcesProvider&, IRateUsUiAdapter&)>();
}

} // namespace bindings
