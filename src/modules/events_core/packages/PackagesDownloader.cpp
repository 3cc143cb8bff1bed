#include "modules/events_core/packages/PackagesDownloader.h"

#include "core/VTime.h"
#include "net/GuardedCall.h"
#include "platform/files/IFiles.h"

namespace modules::events_core
{

namespace
{

std::string NameForReports(const MasterConfigEventPackage& package)
{
    return fmt::format("package_{}_{}", std::uint32_t(package.PackageType), package.PackageId);
}

} // namespace

PackagesDownloader::PackagesDownloader(
    SubControllerNetwork& network, native_bridge::IFreeSpace& freeSpace, PathOf pathOf, FilePackage file)
    : m_network(network), m_freeSpace(freeSpace), m_pathOf(std::move(pathOf)), m_file(std::move(file)),
      m_cdn(network), m_subscriptions{m_cdn.CdnReceived.Subscribe([this] { StartWaiting(); }),
                          m_cdn.CdnFailed.Subscribe(
                              [this]
                              {
                                  for (const RequestPtr& request : std::vector(m_inProcess))
                                      if (!request->IsStarted) Tell(request, PackageCallbackReason::Error);
                              })}
{
}

PackagesDownloader::RequestPtr PackagesDownloader::Find(const MasterConfigEventPackage& package) const
{
    const auto found = std::ranges::find_if(
        m_inProcess, [&](const RequestPtr& request) { return request->Config.IsSameVersion(package); });
    return found == m_inProcess.end() ? nullptr : *found;
}

void PackagesDownloader::Download(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta,
    EventPackageDownloadCallback onDone, bool useColdUpdate, When when)
{
    if (const RequestPtr request = Find(package))
    {
        request->Config = package; // the server may have put its checksum right
        request->Callbacks.push_back(std::move(onDone));
        request->UseColdUpdate |= useColdUpdate;
        return;
    }

    const auto request = std::make_shared<PackageRequest>(PackageRequest{package, meta});
    request->Callbacks.push_back(std::move(onDone));
    request->UseColdUpdate = useColdUpdate;
    m_inProcess.push_back(request);
    if (when == When::NextSession) return;

    if (m_cdn.Api().empty())
        m_cdn.RequestCdn();
    else
        Start(request);
}

void PackagesDownloader::OnSessionChanged()
{
    if (m_cdn.Api().empty())
        m_cdn.RequestAnew();
    else
        StartWaiting();
}

void PackagesDownloader::StartWaiting()
{
    for (const RequestPtr& request : std::vector(m_inProcess))
    {
        if (request->IsStarted || request->IsAborted) continue;
        request->CdnIndex = 0;
        Start(request);
    }
}

void PackagesDownloader::Start(const RequestPtr& request)
{
    const MasterConfigEventPackage& package = request->Config;
    const std::int64_t freeSpace = m_freeSpace.GetAvailableDiskMemoryBytes();
    request->IsStarted = freeSpace >= std::int64_t(package.SizeBytes);
    if (!request->IsStarted)
    {
        EventsCoreAnalytics::DownloadError(NameForReports(package), "NoSpace",
            fmt::format("Available space: '{}'. Required: '{}'", freeSpace, package.SizeBytes), package.Url,
            request->AnalyticsMeta);
        return Tell(request, PackageCallbackReason::NoSpace);
    }

    request->StartTime = core::VTime::Now();
    request->RequestId = m_network.RequestPackage(package.Url, m_cdn.Api()[request->CdnIndex],
        m_pathOf(package), [this, request](const EventsAnswer& answer) { OnAnswer(request, answer); });
    if (request->IsWaitedFor) m_network.ForceRunLastAttempt(request->RequestId);
}

void PackagesDownloader::OnAnswer(const RequestPtr& request, const EventsAnswer& answer)
{
    if (!answer)
    {
        const bool isOffline = answer.Reason == engine::NameOf(net::VNetworkRequestFailedReason::NoInternet);
        return OnFail(
            request, isOffline ? PackageCallbackReason::NoInternet : PackageCallbackReason::Error, answer);
    }
    if (const std::string fault = FindFault(request->Config, answer.Content->Crc); !fault.empty())
    {
        platform::CurrentFiles()->Remove(m_pathOf(request->Config));
        return OnFail(request, PackageCallbackReason::BadFile, {nullptr, "Bad File", fault, answer.Url});
    }

    request->Url = answer.Url;
    std::erase(m_inProcess, request);
    Tell(request, m_file(*request) ? PackageCallbackReason::Success : PackageCallbackReason::Error);
}

void PackagesDownloader::OnFail(
    const RequestPtr& request, PackageCallbackReason reason, const EventsAnswer& answer)
{
    EventsCoreAnalytics::DownloadError(
        NameForReports(request->Config), answer.Reason, answer.Message, answer.Url, request->AnalyticsMeta);
    if (++request->CdnIndex < m_cdn.Api().size()) return Start(request);

    request->IsStarted = false;
    Tell(request, reason);
}

std::string PackagesDownloader::FindFault(const MasterConfigEventPackage& package, std::uint32_t crc) const
{
    const auto file = platform::CurrentFiles()->Open(m_pathOf(package));
    if (!file) return "File not exists after download";
    if (file->Size() != package.SizeBytes)
        return fmt::format(
            "File has wrong size after download. has: {}. need {}. remove", file->Size(), package.SizeBytes);
    if (package.Crc != 0 && package.Crc != crc)
        return fmt::format("File has wrong crc after download. has: {}. need {}. remove", crc, package.Crc);
    return {};
}

void PackagesDownloader::Tell(const RequestPtr& request, PackageCallbackReason reason)
{
    for (const EventPackageDownloadCallback& callback : std::vector(request->Callbacks))
        if (!request->IsAborted) net::CallGuarded(callback, reason);
}

void PackagesDownloader::ForceRunLastAttempt(const MasterConfigEventPackage& package)
{
    const RequestPtr request = Find(package);
    if (!request) return;

    request->IsWaitedFor = true;
    m_cdn.ForceRunLastAttempt();
    m_network.ForceRunLastAttempt(request->RequestId);
}

void PackagesDownloader::AbortDownload(const MasterConfigEventPackage& package)
{
    const RequestPtr request = Find(package);
    if (!request) return;

    m_network.Abort(request->RequestId);
    request->IsAborted = true;
    std::erase(m_inProcess, request);
}

} // namespace modules::events_core
