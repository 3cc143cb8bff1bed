#include "modules/events_core/SubControllerPackages.h"

#include "core/VTime.h"
#include "net/GuardedCall.h"
#include "net/qpx/OptimizedSingleResourceQpxPackageParser.h"

namespace modules::events_core
{

using Reason = EventsCoreAnalytics::Reason;

SubControllerPackages::SubControllerPackages(
    SubControllerNetwork& network, native_bridge::IFreeSpace& freeSpace)
    : m_freeSpace(freeSpace),
      m_downloader(
          network, freeSpace, [this](const auto& package) { return m_cache.PathUpdate(package); },
          [this](const PackageRequest& request) { return AddPackage(request); })
{
}

void SubControllerPackages::RequestDownloadPackage(const MasterConfigEventPackage& package,
    EventPackageDownloadCallback onDone, const AnalyticsEventMeta& meta, bool useColdUpdate, When when)
{
    if (IsPackageDownloaded(package, true))
        net::CallGuarded(onDone, PackageCallbackReason::Success);
    else
        m_downloader.Download(package, meta, std::move(onDone), useColdUpdate, when);
}

bool SubControllerPackages::AddPackage(const PackageRequest& request)
{
    using Added = PackagesCachingController::Added;
    const Added added = m_cache.Add(request.Config, request.UseColdUpdate);
    if (added == Added::Failed) return false;

    constexpr float Megabyte = 1024 * 1024;
    const auto seconds = std::uint32_t(std::max(0.0, core::VTime::Now().SecondsSince(request.StartTime)));
    EventsCoreAnalytics::DownloadSuccess(request.AnalyticsMeta, seconds,
        float(m_freeSpace.GetAvailableDiskMemoryBytes()) / Megabyte, request.Url, request.Config.PackageType,
        added == Added::Waits);
    return true;
}

std::shared_ptr<core::ContentBundle> SubControllerPackages::GetBundle(
    EventPackageType type, std::uint32_t id, std::uint32_t eventId) const
{
    const std::filesystem::path path = m_cache.PathSave(type, id);
    if (!platform::CurrentFiles()->IsFile(path)) return nullptr;

    auto bundle = core::ContentBundle::Open(path);
    if (!bundle)
        EventsCoreAnalytics::GameHandledExceptionInternal(path, Reason::read_exception,
            fmt::format("package_{}_{}", eventId, path.filename().string()), "it is damaged");
    return bundle;
}

std::optional<platform::Bytes> SubControllerPackages::GetQpxResourceBytes(
    EventPackageType type, std::uint32_t id, std::uint32_t nameHash) const
{
    const std::filesystem::path path = m_cache.PathSave(type, id);
    if (!platform::CurrentFiles()->IsFile(path)) return {};

    platform::Bytes bytes;
    const auto outcome = net::OptimizedSingleResourceQpxPackageParser::TryGetBytes(path, nameHash, bytes);
    if (outcome) return bytes;
    EventsCoreAnalytics::GameHandledExceptionInternal(
        path, Reason::read_exception, fmt::format("package_{}", path.filename().string()), outcome.Error());
    return {};
}

} // namespace modules::events_core
