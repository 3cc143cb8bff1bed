#pragma once

#include "modules/daily_challenge/packages/DailyPackages.h"
#include "net/qpx/QPXPackageParser.h"

namespace modules::daily_challenge
{

/// For who reads much out of the months' packages: each stays open, in the version that it had then, until it
/// is released. `DailyChallengeResourceManager` opens one anew for each resource.
class QpxResourceManager
{
public:
    explicit QpxResourceManager(const DailyPackages& packages) : m_packages(packages) {}

    /// None when the month's package or the resource isn't there, or is damaged.
    std::optional<platform::Bytes> GetResourceBytes(const std::string& month, std::string_view name)
    {
        const net::QPXPackageParser* package = Open(month);
        return package ? package->ResourceBytes(name) : std::nullopt;
    }
    void ReleaseResource(const std::string& month) { m_opened.erase(month); }

private:
    const net::QPXPackageParser* Open(const std::string& month)
    {
        if (const auto opened = m_opened.find(month); opened != m_opened.end()) return &opened->second;
        net::QPXPackageParser package;
        if (!m_packages.IsThere(month) || !package.Initialize(m_packages.GetPath(month))) return nullptr;
        return &m_opened.emplace(month, std::move(package)).first->second;
    }

    const DailyPackages& m_packages;
    std::map<std::string, net::QPXPackageParser> m_opened;
};

} // namespace modules::daily_challenge
