#pragma once

#include "localization/fonts/IFontBundles.h"
#include "net/kavs/ResourcesProvider.h"

namespace localization
{

/// Fonts among the remote resources.
class KavsFontBundles final : public IFontBundles
{
public:
    /// Who wants to report them hears of bundles that didn't come, by their ids, and of files that were of no
    /// use.
    using Failed = std::function<void(const std::string& source, bool hasCome)>;

    explicit KavsFontBundles(
        net::ResourcesProvider& resources, Failed failed = [](const auto&, bool) {})
        : m_resources(resources), m_failed(std::move(failed))
    {
    }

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
            resourceId, arrived, [this, resourceId] { m_failed(resourceId, false); }, arrived);
    }
    void InvalidateResource(const std::string& resourceId) override
    {
        const std::string path = m_resources.GetResourcePath(resourceId).value_or(resourceId);
        m_resources.InvalidateResource(resourceId);
        m_failed(path, true);
    }

private:
    net::ResourcesProvider& m_resources;
    Failed m_failed;
};

} // namespace localization
