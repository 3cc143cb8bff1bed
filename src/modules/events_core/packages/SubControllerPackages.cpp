#include "modules/events_core/packages/SubControllerPackages.h"

#include "core/VTime.h"
#include "net/GuardedCall.h"
#include "net/qpx/OptimizedSingleResourceQpxPackageParser.h"

namespace modules::events_core
{

using Reason = EventsCoreAnalytics::Reason;

namespace
{

CachedPackageMeta MetaOf(const MasterConfigEventPackage& package)
{
    return {package.PackageType, package.PackageId, package.UpdatedAtUnix};
}

} // namespace

SubControllerPackages::SubControllerPackages(
    SubControllerNetwork& network, native_bridge::IFreeSpace& freeSpace)
    : m_freeSpace(freeSpace), m_files(OpenCachedPackages()),
      m_downloader(
          network, freeSpace,
          [this](const auto& package) { return m_files.GetPath(NameOf(package), MetaOf(package)); },
          [this](const PackageRequest& request) { return AddPackage(request); })
{
    m_files.ApplyUpdates(); // a newer version waits for this start, so that nothing changes under an event
}

void SubControllerPackages::RequestDownloadPackage(const MasterConfigEventPackage& package,
    EventPackageDownloadCallback onDone, const AnalyticsEventMeta& meta, bool useColdUpdate, When when)
{
    const std::string name = NameOf(package);
    if (!m_files.IsThere(name)) m_files.ApplyUpdates({name}); // what waits surprises nobody then
    if (IsPackageDownloaded(package, true))
        net::CallGuarded(onDone, PackageCallbackReason::Success);
    else
        m_downloader.Download(package, meta, std::move(onDone), useColdUpdate, when);
}

void SubControllerPackages::RemovePackageUpdate(const MasterConfigEventPackage& package)
{
    if (IsPackageDownloaded(package, true))
        m_files.Remove(NameOf(package));
    else if (IsPackageUpdateDownloaded(package))
        m_files.RemoveWaiting(NameOf(package));
}

bool SubControllerPackages::AddPackage(const PackageRequest& request)
{
    using Taken = CachedPackages::Taken;
    const Taken taken =
        m_files.Take(NameOf(request.Config), MetaOf(request.Config), true, request.UseColdUpdate);
    if (taken == Taken::Failed) return false;

    constexpr float Megabyte = 1024 * 1024;
    const auto seconds = std::uint32_t(std::max(0.0, core::VTime::Now().SecondsSince(request.StartTime)));
    EventsCoreAnalytics::DownloadSuccess(request.AnalyticsMeta, seconds,
        float(m_freeSpace.GetAvailableDiskMemoryBytes()) / Megabyte, request.Url, request.Config.PackageType,
        taken == Taken::Waits);
    return true;
}

std::shared_ptr<core::ContentBundle> SubControllerPackages::GetBundle(
    const MasterConfigEventPackage& package, std::uint32_t eventId) const
{
    const std::string name = NameOf(package);
    const bool isInUse = IsPackageDownloaded(package, true);
    return GetBundle(isInUse ? m_files.GetPath(name) : m_files.GetPath(name, MetaOf(package)), eventId);
}

std::shared_ptr<core::ContentBundle> SubControllerPackages::GetBundle(
    const std::filesystem::path& path, std::uint32_t eventId)
{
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
    const std::filesystem::path path = m_files.GetPath(NameOfPackage(type, id));
    if (!platform::CurrentFiles()->IsFile(path)) return {};

    platform::Bytes bytes;
    const auto outcome = net::OptimizedSingleResourceQpxPackageParser::TryGetBytes(path, nameHash, bytes);
    if (outcome) return bytes;
    EventsCoreAnalytics::GameHandledExceptionInternal(
        path, Reason::read_exception, fmt::format("package_{}", path.filename().string()), outcome.Error());
    return {};
}

} // namespace modules::events_core
