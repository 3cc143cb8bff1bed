/*
 * Collects hooks that static objects register while the program loads, and runs those of one
 * moment for a host, in the order of registration.
 */
#include "engine/StartHook.h"

#include "engine/Host.h"

#include <utility>
#include <vector>

namespace engine
{

namespace
{

// A function's static is made on first use, so a hook in another source can register before this
// source's own statics exist.
std::vector<std::pair<StartHook::When, void (*)(Host&)>>& StartHooks()
{
    static std::vector<std::pair<StartHook::When, void (*)(Host&)>> hooks;
    return hooks;
}

} // namespace

StartHook::StartHook(When when, void (*call)(Host&))
{
    StartHooks().emplace_back(when, call);
}

void StartHook::RunAll(When when, Host& host)
{
    for (const auto& [whenCalled, call] : StartHooks())
        if (whenCalled == when) host.Guard([&] { call(host); });
}

} // namespace engine
