#pragma once

#include "engine/Host.h"

#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace modules::daily_challenge
{

/// Through which the module's windows and banners find its services:
/// `DailyChallengeContext::GetInstance<DailyChallengeController>()`. It belongs to the running host.
class DailyChallengeContext
{
public:
    /// Each type once.
    template <class T>
    static void Bind(T& instance)
    {
        if (!Map().try_emplace(typeid(T), &instance).second)
            throw std::logic_error(std::string(engine::ShortTypeName<T>()) + " is bound already");
    }
    template <class T>
    static void Unbind()
    {
        Map().erase(typeid(T));
    }

    /// Null when there is none.
    template <class T>
    static T* GetInstance()
    {
        const auto found = Map().find(typeid(T));
        return found == Map().end() ? nullptr : static_cast<T*>(found->second);
    }

private:
    struct Instances
    {
        std::unordered_map<std::type_index, void*> Map;
    };
    static std::unordered_map<std::type_index, void*>& Map()
    {
        return engine::Host::Current().State<Instances>().Map;
    }
};

} // namespace modules::daily_challenge
