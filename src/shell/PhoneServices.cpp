#include "shell/PhoneServices.h"

#include "native_bridge/AdsManager.h"
#include "native_bridge/VellAbController.h"
#include "native_bridge/VellAppController.h"
#include "native_bridge/VellConfig.h"
#include "native_bridge/VellUtils.h"
#include "native_bridge/VellZendesk.h"

namespace shell
{

void PhoneServices::InitContainer()
{
    using namespace native_bridge;

    core::ContextBase& context = InternalContext();
    auto& app = context.Own(std::make_unique<VellAppController>());
    auto& groups = context.Own(std::make_unique<VellAbController>());
    auto& config = context.Own(std::make_unique<VellConfig>());
    auto& utils = context.Own(std::make_unique<VellUtils>());
    context.BindWithImplementation<IVellAppController>(app);
    context.BindWithImplementation<IVellAbController>(groups);
    context.BindWithImplementation<IConfigController>(config);
    context.BindWithImplementation<IVellUtils>(utils);
    context.Bind<AdsManager>(context.Own(std::make_unique<AdsManager>()));
    context.Bind<VellZendesk>(context.Own(std::make_unique<VellZendesk>(app, groups, config, utils)));

    AddCallback<IVellAbController>(
        [&utils](IVellAbController&) { utils.RequestPermissionForNotifications(); });
}

} // namespace shell
