#pragma once

#include "localization/fonts/IFontBundles.h"
#include "net/kavs/ResourcesProvider.h"

namespace localization
{

/// Fonts among the remote resources.
class KavsFontBundles final : public IFontBundles
{
public:
    explicit KavsFontBundles(net::ResourcesProvider& resources) : m_resources(resources) {}

    bool IsResourceCached(const std::string& resourceId) const override
    {
        return m_resources.IsResourceCached(resourceId);
    }
    std::optional<std::string> GetResourcePath(const std::string& resourceId) override
    {
        return m_resources.GetResourcePath(resourceId);
    }
    void GetResourcePathAsync(const std::string& resourceId, std::function<void()> onSuccess) override
    {
        const auto arrived = [onSuccess = std::move(onSuccess)](const std::string&) { onSuccess(); };
        m_resources.GetResourcePathAsync(
            resourceId, arrived, [] {}, arrived);
    }
    void InvalidateResource(const std::string& resourceId) override
    {
        m_resources.InvalidateResource(resourceId);
    }

private:
    net::ResourcesProvider& m_resources;
};

} // namespace localization
