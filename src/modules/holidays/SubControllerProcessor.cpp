/*
 * Keeps the list of holidays in step with the configuration, and the last known state of each on
 * disk. Initialize must come first, since SetEvents uses the stored data without a check.
 * SetEvents picks the usable configs, stores them, merges or creates events, retires those left
 * out and then starts the downloads. State changes come back through OnStateChanged, which updates
 * the stored state, tells listeners and drops events that are gone, so loops that can cause one
 * run over a copy of the list.
 */
#include "modules/holidays/SubControllerProcessor.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/holidays/HolidayAnalytics.h"
#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

namespace
{

bool HasEvent(const SubControllerProcessor::Configs& configs, std::uint32_t eventId)
{
    return std::ranges::any_of(
        configs, [&](const MasterConfigEvent& config) { return config.Meta.EventId == eventId; });
}

// An event lacking one of these, in both its new and its stored config, isn't used. The names only
// go into the report.
constexpr std::pair<EventPackageType, const char*> NeededPackages[] = {
    {EventPackageType::Banner, Constants::BannerDataName},
    {EventPackageType::Resources, Constants::DataName},
    {EventPackageType::Levels, Constants::BalanceName},
};

void ReportMissingPackage(std::uint32_t eventId, EventPackageType type, const char* content)
{
    // For event 7 the message is "event_id:7: package is null" for the banner and "event_id:7 -
    // package is null" for the others.
    HolidayAnalytics::GameHandledException(fmt::format("package_{}", engine::NameOf(type)),
        HolidayAnalytics::Reason::no_data, content,
        fmt::format("event_id:{}{} package is null", eventId, type == EventPackageType::Banner ? ":" : " -"));
}

} // namespace

bool SubControllerProcessor::Initialize()
{
    m_data.emplace(m_controller.Files(), "common_data", "Vellmont.Event.Preparation.EventsPersistantData",
        HolidayAnalytics::Module());
    // The stored version stays as it is until the first SetEvents. If the program ends before
    // that, the next start still counts as a new version and the packages are dropped then.
    m_isNewModuleVersion = m_data->Data.Version != Constants::Version;
    return m_isNewModuleVersion;
}

void SubControllerProcessor::SetEvents(const Configs& configEvents)
{
    // Must come before the configs are stored below, because gaps are filled from the config
    // stored last time.
    const Configs configs = SelectUsable(configEvents);
    if (std::exchange(m_isFirstSetEvents, false))
    {
        FindForgottenEvents(configs);
        if (m_isNewModuleVersion) DropPackagesOfCachedEvents();
        m_data->Set<&EventsPersistantData::Version>(Constants::Version);
    }
    // The completed configs are stored, not the raw ones, so a package filled in once is still
    // there to fall back on next time.
    for (const MasterConfigEvent& config : configs)
        OpenConfig(config.Meta.EventId).Set<&EventConfigData::Config>(config);
    // AddEvent subscribes before InitState runs, so a state change made there already reaches
    // OnStateChanged.
    for (const MasterConfigEvent& config : configs)
        if (const Event event = GetEvent(config.Meta.EventId))
            event->MergeFromEvent(config);
        else
            AddEvent(config)->InitState();

    // SetState can lead to OnStateChanged, which erases from m_events. The copy keeps the loop
    // valid and the event alive until it is done. Events restored by FindForgottenEvents get their
    // state here too.
    for (const Event& event : std::vector(m_events))
        if (!HasEvent(configs, event->EventId()))
            event->SetState(event->State() < HolidayState::Finished ? HolidayState::DisappearedFromConfig
                                                                    : HolidayState::Disappeared);
    // Every banner is asked for before any update, hence two loops.
    for (const Event& event : std::vector(m_events))
        if (!IsGone(event->State())) event->Packages.DownloadBanner();
    for (const Event& event : std::vector(m_events))
        if (!IsGone(event->State())) event->Packages.DownloadUpdates();
}

SubControllerProcessor::Configs SubControllerProcessor::SelectUsable(const Configs& configEvents) const
{
    Configs usable;
    for (const MasterConfigEvent& config : configEvents)
    {
        const auto* cached = FindCached(config.Meta.EventId);
        // An event that has run its full course stays out, even if the configuration still names
        // it.
        const bool isOver = cached && cached->State == HolidayState::Disappeared;
        if (auto completed = Complete(config); completed && !isOver) usable.push_back(std::move(*completed));
    }
    return usable;
}

// Fills gaps from the stored config. If a new config has no Resources, that is reported and the
// stored package is used; if there is none either, the result is empty. The loop goes on after a
// failure so that each missing package is reported.
std::optional<MasterConfigEvent> SubControllerProcessor::Complete(MasterConfigEvent config) const
{
    const std::uint32_t eventId = config.Meta.EventId;
    const MasterConfigEvent earlier = OpenConfig(eventId).Data.Config;
    bool hasAll = true;
    for (const auto& [type, content] : NeededPackages)
    {
        if (FindPackage(config.Packages, type)) continue;

        ReportMissingPackage(eventId, type, content);
        const auto* package = FindPackage(earlier.Packages, type);
        if (package)
            config.Packages.push_back(*package);
        else
            hasAll = false;
    }
    // A player who has won keeps the awards that were stored, even if the configuration has
    // changed them since.
    const bool isWon = Holiday::OpenFile(m_controller, eventId).Data.Has(HolidayFlags::IsWin);
    if (isWon && !earlier.Awards.empty()) config.Awards = earlier.Awards;
    return hasAll ? std::optional(std::move(config)) : std::nullopt;
}

// Deals with events known from earlier runs that the configuration no longer names. Those already
// marked as such are cleaned up; the others are restored, so that SetEvents can retire them
// through the usual change of state.
void SubControllerProcessor::FindForgottenEvents(const Configs& present)
{
    // A copy, because AddEvent calls SetCached, which can change the list.
    for (const auto& [eventId, state] : std::vector(m_data->Data.CachedEvents))
    {
        if (HasEvent(present, eventId) || state == HolidayState::Disappeared) continue;

        // The stored id is compared because a config that was removed no longer carries it.
        if (state == HolidayState::DisappearedFromConfig)
            RemoveEnded(eventId);
        else if (const MasterConfigEvent config = OpenConfig(eventId).Data.Config;
                 config.Meta.EventId == eventId)
            AddEvent(config);
    }
}

void SubControllerProcessor::RemoveEnded(std::uint32_t eventId)
{
    ConfigFile config = OpenConfig(eventId);
    if (config.Data.Config.Meta.EventId != eventId) return; // nothing is left

    auto data = Holiday::OpenFile(m_controller, eventId);
    // Before the finish time everything stays. The next try comes with the first SetEvents of a
    // later start.
    if (core::VTime::Now() < core::FromUnixTimestamp(data.Data.FinishTime)) return;
    PackagesController::OpenFile(m_controller, eventId).Remove();
    data.Remove();
    // Goes last, because its id is what the check at the top looks for: a removal cut short can be
    // taken up again.
    config.Remove();
}

// Removes just the packages; the config and the player's progress stay.
void SubControllerProcessor::DropPackagesOfCachedEvents()
{
    for (const auto& [eventId, state] : m_data->Data.CachedEvents)
    {
        if (IsGone(state) || OpenConfig(eventId).Data.Config.Meta.EventId != eventId) continue;

        auto packages = PackagesController::OpenFile(m_controller, eventId);
        PackagesController::RemoveAll(packages, m_controller.Core().Packages);
    }
}

SubControllerProcessor::Event SubControllerProcessor::AddEvent(const MasterConfigEvent& config)
{
    const Event event = m_events.emplace_back(std::make_shared<Holiday>(m_controller, config));
    // The subscription below tells only of later changes, so the first state is recorded by hand.
    SetCached(event->EventId(), event->State());
    // The callbacks hold plain references, which don't keep the event alive. OnStateChanged
    // therefore drops the subscriptions before it lets go of the event.
    m_subscriptions[event->EventId()] = {
        event->StateChanged().Subscribe(
            [this, &event = *event](HolidayState state) { OnStateChanged(event, state); }),
        event->Packages.LevelsValidated().Subscribe(
            [this, &event = *event] { m_levelsValidated.Raise(event.Key(), event.Data().ContentSegment); })};
    return event;
}

// Listeners are told while the event is still in the list, so they can look it up by id. The erase
// at the end may destroy it unless the caller holds a pointer, so nothing may use it after that.
void SubControllerProcessor::OnStateChanged(const Holiday& event, HolidayState state)
{
    SetCached(event.EventId(), state);
    if (state == HolidayState::Active) m_launched.Raise(event.Key(), event.Data().ContentSegment);
    if (state == HolidayState::Disappeared) m_finished.Raise(event.Key(), event.Data().ContentSegment);
    if (!IsGone(state)) return;

    // In other states the config stays, as RemoveEnded needs it on a later start.
    if (state == HolidayState::Disappeared) OpenConfig(event.EventId()).Remove();
    m_subscriptions.erase(event.EventId());
    std::erase_if(m_events, [&](const Event& other) { return other.get() == &event; });
}

void SubControllerProcessor::OnSessionStateChanged(native_bridge::VellSessionState state)
{
    // Empty until Initialize has run, and the session may change before that.
    if (m_data) m_data->SaveAgain();
    for (const Event& event : std::vector(m_events))
        event->OnSessionStateChanged(state);
}

SubControllerProcessor::Event SubControllerProcessor::GetEvent(std::uint32_t eventId) const
{
    const auto found = std::ranges::find(m_events, eventId, &Holiday::EventId);
    return found == m_events.end() ? nullptr : *found;
}

SubControllerProcessor::ConfigFile SubControllerProcessor::OpenConfig(std::uint32_t eventId) const
{
    // One file for each event: id 12 is kept under events/event_configs/12.
    return {m_controller.Files(), fmt::format("events/event_configs/{}", eventId),
        "Vellmont.Event.Preparation.EventConfigData", HolidayAnalytics::Module()};
}

// The pointer leads into the stored list, and SetCached may move its entries, so it is for use at
// once. Null when the event was never recorded.
const CachedEventPersistantData* SubControllerProcessor::FindCached(std::uint32_t eventId) const
{
    const auto& events = m_data->Data.CachedEvents;
    const auto found = std::ranges::find(events, eventId, &CachedEventPersistantData::EventId);
    return found == events.end() ? nullptr : &*found;
}

void SubControllerProcessor::SetCached(std::uint32_t eventId, HolidayState state)
{
    auto& events = m_data->Data.CachedEvents;
    const auto found = std::ranges::find(events, eventId, &CachedEventPersistantData::EventId);
    // Setting the state an event already has returns early and spares a write to the disk.
    if (found == events.end())
        events.push_back({eventId, state});
    else if (std::exchange(found->State, state) == state)
        return;
    m_data->Save();
}

// Also finds events that have left the list of live ones, since their last state stays recorded.
std::vector<std::uint32_t> SubControllerProcessor::GetCachedEventsIds(HolidayState state) const
{
    std::vector<std::uint32_t> ids;
    if (!m_data) return ids;
    for (const CachedEventPersistantData& event : m_data->Data.CachedEvents)
        if (event.State == state) ids.push_back(event.EventId);
    return ids;
}

bool SubControllerProcessor::IsLevelsValidated(std::uint32_t eventId)
{
    const Event event = GetEvent(eventId);
    return event && event->Packages.IsLevelsValidated();
}

std::vector<events_core::EventPlayInfo> SubControllerProcessor::GetEventsInfos()
{
    std::vector<events_core::EventPlayInfo> infos;
    for (const Event& event : m_events)
    {
        if (event->State() != HolidayState::Active || !event->Packages.GetBannerData()) continue;

        const SegmentBalance* segment = event->Segment();
        if (!segment) continue;
        // With 10 levels and index 4, 6 are left. An index of 11 would give -1, which the cast
        // would turn into a huge number, so it is held at 0 first.
        infos.push_back({event->Key(), event->Data().FinishTime,
            std::uint32_t(std::max(segment->LevelCount() - event->CurrentLevelIndex(), 0)),
            event->PlaysAnyLevel() ? events_core::EventLevelMode::Any : events_core::EventLevelMode::Self});
    }
    return infos;
}

} // namespace modules::holidays
