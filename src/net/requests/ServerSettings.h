#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace net
{

/// Where a module's server is, and how patient the module is with it.
class BaseServerLink
{
public:
    virtual ~BaseServerLink() = default;

    virtual std::string_view ModuleName() const = 0;
    virtual std::string GetLink() const = 0;
    /// In seconds.
    virtual int GetTimeout() const = 0;
    /// Seconds before each further attempt.
    virtual std::optional<std::vector<int>> GetRequestDelays() const = 0;
};

/// The links of all modules, set once when the program starts.
class ServerSettings
{
public:
    static void Init(std::vector<std::shared_ptr<const BaseServerLink>> links);

    // Of a module without a link: none, and -1 for the time-out.
    static std::optional<std::string> GetLink(std::string_view moduleName);
    static int GetTimeout(std::string_view moduleName);
    static std::optional<std::vector<int>> GetRequestDelays(std::string_view moduleName);
    /// Throws when the module's link is of another class.
    template <class T>
    static const T* GetLinkObject(std::string_view moduleName)
    {
        const BaseServerLink* link = FindLink(moduleName);
        return link ? &dynamic_cast<const T&>(*link) : nullptr;
    }

private:
    static const BaseServerLink* FindLink(std::string_view moduleName);
};

} // namespace net
