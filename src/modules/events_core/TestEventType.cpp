#include "modules/events_core/TestEventType.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"

namespace modules::events_core
{

TestEventType::CachedConfig TestEventType::OnInitialize(const EventInitializationData& core)
{
    m_core.emplace(core);
    return CachedConfig::Keep;
}

void TestEventType::SetEvents(const std::vector<MasterConfigEvent>& events)
{
    for (const MasterConfigEvent& config : events)
        SetEvent(config);
}

void TestEventType::SetEvent(const MasterConfigEvent& config)
{
    auto& held = m_events[config.Meta.EventId];
    const bool isNew = !held;
    if (isNew)
    {
        const std::string file = fmt::format("event_{}", config.Meta.EventId);
        held = std::make_unique<TestEvent>(TestEvent{{}, {BinaryFilesProvider.Syncable, file, "progress"}});
    }
    TestEvent& event = *held;
    if (event.Config == config) return;

    event.Config = config;
    Progress& progress = event.Stored.Data;
    if (progress.IsFinished) return;

    const auto selected =
        SelectPackages({progress.Packages, progress.Updates}, config.Packages, m_core->Packages);
    progress.Packages = selected.Current;
    progress.Updates = selected.Updates;
    for (const MasterConfigEventPackage& package : selected.Superseded)
        m_core->Packages.RemovePackageUpdate(package);
    event.Stored.Save();
    const AnalyticsEventMeta meta{config.Meta.AnalyticsId, config.Meta.EventId, EventTypeName(), Version()};
    for (const MasterConfigEventPackage& package : selected.Current)
        m_core->Packages.RequestDownloadPackage(
            package,
            [this, id = config.Meta.EventId](PackageCallbackReason reason)
            { Note(engine::NameOf(reason), *m_events[id]); },
            meta);
    for (const MasterConfigEventPackage& package : selected.Updates)
        if (!m_core->Packages.IsPackageUpdateDownloaded(package))
            m_core->Packages.RequestDownloadPackage(package, {}, meta, true);

    if (event.Stored.Data.StartDateUnix != 0) return WaitForFinish(event);
    event.Conditions.Start(
        m_core->StartConditions.GetConditions(config.Meta.StartConditions), [this, &event] { Start(event); });
}

void TestEventType::Start(TestEvent& event)
{
    const engine::DateTime date = event.Conditions.TryGetStartDate().value_or(core::VTime::Now());
    event.Stored.Data.StartDateUnix = core::ToUnixTimestamp(date);
    event.Stored.Save();
    Note("started", event);
    m_launched.Raise({TypeId, event.Config.Meta.EventId}, m_core->Client.GetSegment());
    m_showBanner.Raise(
        {{TypeId, event.Config.Meta.EventId}, "TestEventBanner", event.Stored.Data.StartDateUnix});
    WaitForFinish(event);
}

void TestEventType::WaitForFinish(TestEvent& event)
{
    event.Finish.Start(
        core::FromUnixTimestamp(event.Stored.Data.StartDateUnix + event.Config.Meta.DurationSec),
        [this, &event]
        {
            event.Stored.Data.IsFinished = true;
            event.Stored.Save();
            Note("finished", event);
            m_finished.Raise({TypeId, event.Config.Meta.EventId}, m_core->Client.GetSegment());
            m_hideBanner.Raise({TypeId, event.Config.Meta.EventId});
            m_ended.push_back(event.Config.Meta.EventId);
            m_core->PublicUi.RequestShowPopup();
        });
}

bool TestEventType::TryShowPopup(OnClosed onClosed)
{
    if (m_ended.empty()) return false;

    const std::uint32_t id = m_ended.front();
    const bool isShown = m_core->Ui.OpenCommonFinish(
        {.Title = [this, id] { return GetEventTitle(id); },
            .Pages = {common::FinishPage({}, [] { return std::string("It is over"); })},
            .OnClosed = std::move(onClosed)},
        {{{}, id, EventTypeName(), Version()}, m_core->Client.GetSegment()}, false);
    if (isShown) m_ended.erase(m_ended.begin());
    return isShown;
}

void TestEventType::Note(std::string_view what, const TestEvent& event)
{
    m_notes.push_back(fmt::format("{} {}", what, event.Config.Meta.EventId));
}

std::vector<std::uint32_t> TestEventType::GetCachedEvents() const
{
    std::vector<std::uint32_t> ids;
    for (const auto& [id, event] : m_events)
        ids.push_back(id);
    return ids;
}

std::optional<std::string> TestEventType::Open(std::uint32_t eventId)
{
    const auto found = m_events.find(eventId);
    if (found == m_events.end() || found->second->Stored.Data.StartDateUnix == 0) return {};

    std::string contents;
    for (const MasterConfigEventPackage& package : found->second->Stored.Data.Packages)
    {
        if (!m_core->Packages.IsPackageDownloaded(package, true)) return {};
        const auto bundle = m_core->Packages.GetBundle(package.PackageType, package.PackageId, eventId);
        const auto text = bundle ? bundle->Load<std::string>("Content") : std::nullopt;
        if (!text) return {};
        contents += *text;
    }
    return contents;
}

std::uint32_t TestEventType::FinishedLevels(std::uint32_t eventId) const
{
    const auto found = m_events.find(eventId);
    return found == m_events.end() ? 0 : found->second->Stored.Data.FinishedLevels;
}

std::vector<BannerRequestMeta> TestEventType::GetVisibleBanners()
{
    std::vector<BannerRequestMeta> banners;
    for (const auto& [id, event] : m_events)
        if (event->Stored.Data.StartDateUnix != 0 && !event->Stored.Data.IsFinished)
            banners.push_back({{TypeId, id}, "TestEventBanner", event->Stored.Data.StartDateUnix});
    return banners;
}

void TestEventType::EventLevelCompleted(const EventPlayRequest& request, std::uint32_t, const EventBoosters&)
{
    TestEvent& event = *m_events.at(request.EventId);
    ++event.Stored.Data.FinishedLevels;
    event.Stored.Save();
}

bool TestEventType::TryOpenByDeeplink(const common::DeepLink& deeplink)
{
    const auto id = deeplink.NumberParameter<std::uint32_t>("eventid");
    return id && Open(*id);
}

} // namespace modules::events_core
