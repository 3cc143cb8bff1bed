#pragma once

#include "native_bridge/IConfigController.h"
#include "profile/GameException.h"

#include <string>
#include <vector>

namespace profile
{

class IRemoteParam
{
public:
    virtual ~IRemoteParam() = default;
    virtual void Read(const native_bridge::IConfigController& config) = 0;
};

/// A value that the remote configuration may change, by its key there; it reads like a function. What makes
/// no sense there is reported and left out.
template <class T>
class RemoteParam final : public IRemoteParam
{
public:
    using Check = bool (*)(T value);

    /// Joins `all`, in which it is found to be read.
    RemoteParam(
        std::vector<IRemoteParam*>& all, std::string key, T value, Check makesSense = [](T) { return true; })
        : m_key(std::move(key)), m_value(std::move(value)), m_makesSense(makesSense)
    {
        all.push_back(this);
    }
    RemoteParam(const RemoteParam&) = delete;

    const T& operator()() const { return m_value; }
    void Set(T value) { m_value = std::move(value); }

    void Read(const native_bridge::IConfigController& config) override
    {
        using Written = std::conditional_t<std::is_same_v<T, bool>, int, T>; // a flag is 0 or 1 there
        const auto written = config.TryGetValue<Written>(m_key);
        if (!written) return;

        if (const T value = T(*written); Written(value) == *written && m_makesSense(value))
            m_value = value;
        else
            SendGameException(
                {GameExceptionModuleType::game, "config", GameExceptionReasonType::invalid_value, m_key});
    }

private:
    std::string m_key;
    T m_value;
    Check m_makesSense;
};

} // namespace profile
