#pragma once

#include <functional>
#include <optional>
#include <string>

namespace localization
{

/// Where fonts come from that are no part of the program.
class IFontBundles
{
public:
    virtual ~IFontBundles() = default;

    virtual bool IsResourceCached(const std::string& resourceId) const = 0;
    virtual std::optional<std::string> GetResourcePath(const std::string& resourceId) = 0;
    /// Tells when it has arrived, maybe much later, or never.
    virtual void GetResourcePathAsync(const std::string& resourceId, std::function<void()> onSuccess) = 0;
    /// The cached file is of no use.
    virtual void InvalidateResource(const std::string& resourceId) = 0;
};

} // namespace localization
