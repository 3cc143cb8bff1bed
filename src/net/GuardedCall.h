#pragma once

#include "engine/Host.h"

namespace net
{

/// Calls somebody's callback, if there is one. Its error is logged and doesn't hold up others.
template <class... Args>
void CallGuarded(const std::function<void(Args...)>& callback, const std::type_identity_t<Args>&... args)
{
    if (callback) engine::Host::Current().Guard([&] { callback(args...); });
}

} // namespace net
