#include "modules/holidays/PackagesController.h"

#include "core/RoutineRunner.h"
#include "core/ScreenUtils.h"
#include "engine/canvas/Image.h"
#include "modules/common/PackageTemplates.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/packages/EventPackages.h"
#include "modules/holidays/HolidayAnalytics.h"
#include "modules/holidays/HolidayController.h"
#include "net/qpx/HashValue.h"
#include "persistence/records/Container.h"
#include "ui/kit/AbstractWidgetController.h"
#include "ui/windows/AbstractWindowView.h"

namespace modules::holidays
{

using events_core::PackageCallbackReason;

namespace
{

constexpr double QuietMoment = 1; // seconds after something has come

/// A template that the program doesn't have, or has for something else, counts as missing.
template <class T>
void CheckTemplate(std::string& name)
{
    const engine::Object* sample = name.empty() ? nullptr : common::FindTemplate(name);
    if (!sample || !sample->FindBelow<T>()) name.clear();
}

std::optional<HolidayBannerData> LoadBanner(core::ContentBundle& bundle)
{
    auto data = HolidayBannerData::Load(bundle);
    if (!data) return data;

    CheckTemplate<events_core::EventBannerBase>(data->BannerPhone);
    CheckTemplate<events_core::EventBannerBase>(data->BannerTablet);
    return data;
}

std::optional<HolidayData> LoadResources(core::ContentBundle& bundle)
{
    auto data = HolidayData::Load(bundle);
    if (!data) return data;

    CheckTemplate<ui::AbstractWindowView>(data->ScreenPhone);
    CheckTemplate<ui::AbstractWindowView>(data->ScreenTablet);
    CheckTemplate<ui::AbstractWidgetController>(data->ProgressWidget);
    CheckTemplate<ui::AbstractWidgetController>(data->PromoWidget);
    for (TutorialPage& page : data->TutorialPages)
        CheckTemplate<engine::Image>(page.Template);
    return data;
}

/// As far as its records tell.
bool IsUsable(core::ContentBundle& bundle, EventPackageType type)
{
    const auto isValid = [](const auto& data) { return data && data->IsDataValid(); };
    if (type == EventPackageType::Banner) return isValid(LoadBanner(bundle));
    return type != EventPackageType::Resources || isValid(LoadResources(bundle));
}

} // namespace

PackagesController::File PackagesController::OpenFile(
    const HolidayController& controller, std::uint32_t eventId)
{
    return {controller.Files(), fmt::format("events/event_packages/{}", eventId),
        "Vellmont.Event.Preparation.EventPackagesPersistantData", HolidayAnalytics::Module()};
}

PackagesController::PackagesController(
    Holiday& event, HolidayController& controller, const std::vector<MasterConfigEventPackage>& configured)
    : m_event(event), m_controller(controller), m_packages(controller.Core().Packages),
      m_data(OpenFile(controller, event.EventId()))
{
    auto [current, updates, superseded] = events_core::SelectPackages(
        {m_data.Data.PackagesCurrent, m_data.Data.PackagesUpdate}, configured, m_packages);
    for (const MasterConfigEventPackage& package : superseded)
        m_packages.RemovePackageUpdate(package);
    const bool isNew = current != m_data.Data.PackagesCurrent || updates != m_data.Data.PackagesUpdate;
    m_data.Data.PackagesCurrent.assign(current.begin(), current.end());
    m_data.Data.PackagesUpdate = std::move(updates);
    if (isNew) m_data.Save();
}

const MasterConfigEventPackage* PackagesController::Current(EventPackageType type) const
{
    return FindPackage(m_data.Data.PackagesCurrent, type);
}

bool PackagesController::IsPackageDownloaded(EventPackageType type) const
{
    const auto* package = Current(type);
    return package && m_packages.IsPackageDownloaded(*package, true);
}

void PackagesController::Request(
    EventPackageType type, void (PackagesController::*onDone)(PackageCallbackReason))
{
    const auto event = m_event.shared_from_this(); // may be over when it is done
    if (IsPackageDownloaded(type)) return (this->*onDone)(PackageCallbackReason::Success);
    TakeConfigured(type); // the server may not have the other one any more
    const auto* package = Current(type);
    if (!package) return (this->*onDone)(PackageCallbackReason::Error);

    m_packages.AbortDownloadPackage(*package); // else one that has failed waits for the next session
    // All that is used of levels is copied, so that newer ones can take their place at once.
    const bool isInUse = type != EventPackageType::Levels && m_packages.IsPackageDownloaded(*package, false);
    m_packages.RequestDownloadPackage(
        *package,
        [this, onDone, event = m_event.weak_from_this()](PackageCallbackReason reason)
        {
            if (const auto held = event.lock()) (this->*onDone)(reason);
        },
        m_event.AnalyticsMeta(), isInUse);
    if (m_resourcesLoaded.HasSubscribers()) m_packages.RequestForceLastAttempt(*package);
}

void PackagesController::TakeConfigured(EventPackageType type)
{
    const auto* configured = FindPackage(m_event.Config().Packages, type);
    const auto* current = Current(type);
    if (!configured || !current || *configured == *current) return;

    m_packages.AbortDownloadPackage(*current);
    if (configured->PackageId != current->PackageId) m_packages.RemovePackage(*current);
    std::erase_if(m_data.Data.PackagesUpdate,
        [&](const MasterConfigEventPackage& update) { return update.IsSameVersion(*configured); });
    *std::ranges::find(m_data.Data.PackagesCurrent, *current) = *configured;
}

void PackagesController::DownloadBanner()
{
    Request(EventPackageType::Banner, &PackagesController::OnBannerDownloaded);
}

void PackagesController::OnBannerDownloaded(PackageCallbackReason reason)
{
    if (reason != PackageCallbackReason::Success) return;

    SetLoaded(Flags::BannerLoaded);
    m_openingBanner.Stop();
    // That of a holiday which was over before the player came may be removed at any moment.
    if (m_event.CanShowBanner()) m_openingBanner = core::RoutineRunner::StartCor(ShowBanner());
    DownloadResources();
}

engine::Routine PackagesController::ShowBanner()
{
    if (!m_banner)
    {
        const auto opening =
            m_packages.OpenBundle(EventPackageType::Banner, Current(EventPackageType::Banner)->PackageId);
        co_await core::WaitFor(opening);
        m_bannerBundle = opening.Bundle();
    }
    m_controller.Banner.RequestShowBanner(m_event);
    m_bannerBundle.reset();
}

void PackagesController::DownloadResources()
{
    Request(EventPackageType::Resources, &PackagesController::OnResourcesDownloaded);
}

void PackagesController::OnResourcesDownloaded(PackageCallbackReason reason)
{
    if (reason != PackageCallbackReason::Success) return m_resourcesLoaded.Raise(reason);

    SetLoaded(Flags::ResourcesLoaded);
    m_resourcesAhead.reset();
    m_readingAhead.Kill();
    m_readingAhead = engine::Tween::Delay(QuietMoment, [this] { ReadResourcesAhead(); });
    if (HasBalance())
        m_resourcesLoaded.Raise(PackageCallbackReason::Success); // newer levels aren't waited for
    // Levels are never updated in the background: the newest ones are fetched, and merged when it suits.
    TakeConfigured(EventPackageType::Levels);
    if (!IsPackageDownloaded(EventPackageType::Levels))
        return Request(EventPackageType::Levels, &PackagesController::OnLevelsDownloaded);
    if (!m_resourcesLoaded.HasSubscribers()) return;

    const bool isUsable = m_event.State() != HolidayState::Active || TrySetBalance();
    m_resourcesLoaded.Raise(isUsable ? PackageCallbackReason::Success : PackageCallbackReason::Error);
}

void PackagesController::ReadResourcesAhead()
{
    constexpr auto type = EventPackageType::Resources;
    if (!IsPackageDownloaded(type)) return;

    const auto bundle = m_packages.GetBundle(type, Current(type)->PackageId, m_event.EventId());
    const auto data = bundle ? LoadResources(*bundle) : std::nullopt;
    // What is of no use is told when somebody asks for it.
    if (data && data->IsDataValid()) m_resourcesAhead = {*Current(type), *data};
}

void PackagesController::OnLevelsDownloaded(PackageCallbackReason reason)
{
    if (reason == PackageCallbackReason::Success)
    {
        if (m_data.Data.Has(Flags::BalanceSet))
            SetFlag(Flags::NeedUpdateBalance, true);
        else if (m_event.State() == HolidayState::Active && !TrySetBalance())
            reason = PackageCallbackReason::Error;
        DownloadUpdates();
    }
    m_resourcesLoaded.Raise(reason);
}

void PackagesController::DownloadUpdates()
{
    bool isNew = false;
    for (const auto type :
        {EventPackageType::Banner, EventPackageType::Resources, EventPackageType::Localization})
        if (UpdatePackage(type)) isNew = true;
    if (isNew) m_data.Save();
}

bool PackagesController::UpdatePackage(EventPackageType type)
{
    const auto areEqual = [](const MasterConfigEventPackage* first, const MasterConfigEventPackage* second)
    { return first && second ? *first == *second : first == second; };
    const auto* configured = FindPackage(m_event.Config().Packages, type);
    if (areEqual(configured, Current(type))) return DropUpdate(type);
    // A new picture is in use from the next start on: then the levels that go with it have to be there.
    if (type == EventPackageType::Resources && !HasNewestLevels()) return false;

    const bool isKnown = areEqual(configured, FindPackage(m_data.Data.PackagesUpdate, type));
    bool isNew = false;
    if (!isKnown)
    {
        isNew = DropUpdate(type);
        if (configured)
        {
            m_data.Data.PackagesUpdate.push_back(*configured);
            isNew = true;
        }
    }
    if (configured && !m_packages.IsPackageUpdateDownloaded(*configured))
        m_packages.RequestDownloadPackage(
            *configured,
            [this, package = *configured, event = m_event.weak_from_this()](PackageCallbackReason reason)
            {
                const auto held = event.lock();
                if (held && reason == PackageCallbackReason::Success) CheckUpdate(package);
            },
            m_event.AnalyticsMeta(), true);
    return isNew;
}

void PackagesController::CheckUpdate(const MasterConfigEventPackage& package)
{
    const auto* current = Current(package.PackageType);
    if (current && current->IsSameVersion(package)) return;

    const auto bundle = m_packages.GetBundle(package, m_event.EventId());
    if (bundle && IsUsable(*bundle, package.PackageType)) return;
    Report(package.PackageType, Reason::invalid_value,
        package.PackageType == EventPackageType::Banner ? Constants::BannerDataName : Constants::DataName,
        " version:" + std::to_string(package.UpdatedAtUnix));
    m_packages.RemovePackageUpdate(package);
}

bool PackagesController::DropUpdate(EventPackageType type)
{
    const auto* update = FindPackage(m_data.Data.PackagesUpdate, type);
    if (!update) return false;

    m_packages.AbortDownloadPackage(*update);
    m_packages.RemovePackageUpdate(*update);
    std::erase_if(m_data.Data.PackagesUpdate, [&](const auto& other) { return other.PackageType == type; });
    return true;
}

bool PackagesController::HasNewestLevels() const
{
    const auto* configured = FindPackage(m_event.Config().Packages, EventPackageType::Levels);
    return configured && m_packages.IsPackageDownloaded(*configured, true);
}

void PackagesController::StopDownloads()
{
    for (const auto& package : m_data.Data.PackagesCurrent)
        m_packages.AbortDownloadPackage(package);
    for (const auto& package : m_data.Data.PackagesUpdate)
        m_packages.AbortDownloadPackage(package);
}

void PackagesController::SetLoaded(Flags flag)
{
    const auto state = m_event.State();
    if (state != HolidayState::Wait && state != HolidayState::Active) return;
    if (m_data.Data.Has(flag)) return;

    SetFlag(flag, true);
    HolidayAnalytics::EventStateChanged(m_event);
}

void PackagesController::SetFlag(Flags flag, bool isSet)
{
    const std::uint64_t others = m_data.Data.Flags & ~std::uint64_t(flag);
    m_data.Set<&EventPackagesPersistantData::Flags>(isSet ? others | std::uint64_t(flag) : others);
}

std::optional<EventBalance> PackagesController::GetBalance()
{
    constexpr auto type = EventPackageType::Levels;
    if (!Current(type) || !m_packages.IsPackageDownloaded(*Current(type), false)) return {};

    const MasterConfigEventPackage package = *Current(type);
    const auto bytes = GetLevelsBytes(net::HashValue::Hash(Constants::BalanceName));
    EventBalance balance;
    if (!bytes || bytes->empty())
        Report(type, Reason::no_data, Constants::BalanceName, "");
    else if (const auto read = persistence::DeserializeContainer(*bytes, balance); !read)
        Report(type, Reason::parse_error, Constants::BalanceName, " error: " + read.Error());
    else if (const auto valid = balance.IsDataValid(); !valid)
        Report(type, Reason::invalid_value, Constants::BalanceName, " error:" + valid.Error());
    else
        return balance;
    m_packages.RemovePackage(package);
    return {};
}

std::optional<platform::Bytes> PackagesController::GetLevelsBytes(std::uint32_t nameHash) const
{
    const auto* package = Current(EventPackageType::Levels);
    if (!package || package->PackageId == 0) return {};
    return m_packages.GetQpxResourceBytes(EventPackageType::Levels, package->PackageId, nameHash);
}

void PackagesController::SetBalance(EventBalance balance)
{
    m_data.Data.Balance = std::move(balance);
    m_data.Save();
}

bool PackagesController::TrySetBalance()
{
    if (m_data.Data.Has(Flags::BalanceSet)) return true;

    auto balance = GetBalance();
    if (!balance) return false;
    if (HasBalance())
        MergeBalance(*balance);
    else
        SetBalance(std::move(*balance));
    m_isLevelsValidated = true;
    m_levelsValidated.Raise();
    SetLoaded(Flags::BalanceSet);
    return true;
}

std::optional<HolidayData> PackagesController::PrepareScreen()
{
    auto data = GetResourcesData();
    if (!data || !HasBalance()) return {};

    TryUpdateBalance(data->FieldSettings);
    // Decorations that the picture doesn't have are left out: the server may change one without the other,
    // and the levels can be won all the same.
    if (const auto valid = m_event.Segment()->IsDataValid(data->FieldSettings); !valid)
        Report(EventPackageType::Levels, Reason::invalid_value, Constants::BalanceName,
            " error:" + valid.Error());
    return data;
}

void PackagesController::TryUpdateBalance(const HolidayFieldSettings& field)
{
    if (!m_data.Data.Has(Flags::NeedUpdateBalance)) return;

    auto balance = GetBalance();
    // Its new decorations may come with a picture that waits for the next start.
    const std::size_t segment = m_event.SegmentIndex();
    if (balance && segment < balance->SegmentsBalance.size() &&
        !balance->SegmentsBalance[segment].IsDataValid(field))
        return;
    SetFlag(Flags::NeedUpdateBalance, false);
    if (!balance) return;
    // Levels that take any game may have been won unseen.
    const bool isUntouched = !m_event.Data().IsEventScreenShown && m_event.CurrentLevelIndex() == 0;
    if (isUntouched)
    {
        SetBalance(std::move(*balance));
        return m_event.SetCurrentLevel(0, 0); // the first level may be another one
    }
    if (!MergeBalance(*balance)) return;
    m_isLevelsValidated = true;
    m_levelsValidated.Raise();
}

bool PackagesController::MergeBalance(const EventBalance& balance)
{
    const auto refuse = [&](std::string_view error)
    {
        Report(EventPackageType::Levels, Reason::invalid_value, Constants::BalanceName,
            fmt::format(" update_error:{}", error));
        return false;
    };
    EventBalance merged = Balance();
    const std::size_t segment = m_event.SegmentIndex();
    if (balance.LevelsMode != merged.LevelsMode) return refuse("wrong_mode");
    if (segment >= balance.SegmentsBalance.size()) return refuse("wrong_segments_count");

    const int current = m_event.CurrentLevelIndex();
    const int lastAwarded = m_event.LastAwardedLevelIndex();
    const std::string levelId = m_event.Data().CurrentLevelId;
    merged.SegmentsBalance[segment] = balance.SegmentsBalance[segment];
    const int last = merged.SegmentsBalance[segment].LevelCount() - 1;
    SetBalance(std::move(merged));

    const int place = std::min(current, last);
    const bool isSameLevel = m_event.Segment()->GetLevelIndexById(levelId) == place;
    m_event.SetCurrentLevel(place, isSameLevel ? m_event.Data().CurrentLevelProgress : 0);
    if (lastAwarded >= 0) m_event.SetLastAwardedLevel(std::min(lastAwarded, last));
    if (current > last) m_event.LevelCompleted();
    return true;
}

template <class T>
std::optional<T> PackagesController::LoadFrom(
    EventPackageType type, const char* subject, std::optional<T> (*load)(core::ContentBundle&))
{
    if (!IsPackageDownloaded(type)) return {};

    const MasterConfigEventPackage package = *Current(type);
    const bool isOpen = type == EventPackageType::Banner && m_bannerBundle;
    const auto bundle =
        isOpen ? m_bannerBundle : m_packages.GetBundle(type, package.PackageId, m_event.EventId());
    auto loaded = bundle ? load(*bundle) : std::nullopt;
    if (loaded) return loaded;
    Report(type, Reason::no_data, subject, "");
    m_packages.RemovePackage(package);
    return {};
}

bool PackagesController::Accept(EventPackageType type, const char* subject, const persistence::Outcome& valid)
{
    if (valid) return true;

    Report(type, Reason::invalid_value, subject, ". error: " + valid.Error());
    m_packages.RemovePackage(*Current(type));
    return false;
}

void PackagesController::Report(
    EventPackageType type, Reason reason, const char* subject, std::string_view message) const
{
    const auto* package = Current(type);
    HolidayAnalytics::GameHandledException(
        fmt::format("package_{}_{}", std::uint32_t(type), package ? package->PackageId : 0), reason, subject,
        fmt::format("event_id:{}{}", m_event.EventId(), message));
}

const HolidayBannerData* PackagesController::GetBannerData()
{
    constexpr auto type = EventPackageType::Banner;
    if (m_banner) return &*m_banner;

    auto data = LoadFrom(type, Constants::BannerDataName, &LoadBanner);
    if (!data) return nullptr;
    if (!Accept(type, Constants::BannerDataName, data->IsDataValid())) return nullptr;

    m_banner = std::move(data);
    m_event.AddSettings(type, m_banner->Settings);
    return &*m_banner;
}

std::optional<HolidayData> PackagesController::GetResourcesData()
{
    constexpr auto type = EventPackageType::Resources;
    const bool isRead =
        m_resourcesAhead && IsPackageDownloaded(type) && m_resourcesAhead->Package == *Current(type);
    auto data = isRead ? m_resourcesAhead->Data : LoadFrom(type, Constants::DataName, &LoadResources);
    if (!data) return {};
    if (!Accept(type, Constants::DataName, data->IsDataValid())) return {};

    SetFlag(Flags::NeedCustomActionSheet, data->NeedCustomActionSheet);
    return data;
}

std::optional<HolidayFieldTabletSettings> PackagesController::GetFieldTabletSettings()
{
    if (!core::ScreenUtils::IsTablet()) return {};
    return LoadFrom(
        EventPackageType::Resources, Constants::FieldTabletSettingsName,
        +[](core::ContentBundle& bundle) {
            return core::LoadBundleRecord<HolidayFieldTabletSettings>(
                bundle, Constants::FieldTabletSettingsName);
        });
}

std::optional<events_core::EventThemesProvider> PackagesController::GetThemesProviderFromResources()
{
    return LoadFrom(
        EventPackageType::Resources, "CommonEventThemesProviderSimpleScriptableStrings",
        +[](core::ContentBundle& bundle)
        { return events_core::EventThemesProvider::Load(bundle, Constants::ThemesProviderName); });
}

core::BundleOpening PackagesController::OpenResources() const
{
    const auto* package = Current(EventPackageType::Resources);
    return m_packages.OpenBundle(EventPackageType::Resources, package ? package->PackageId : 0);
}

void PackagesController::RejectResources()
{
    constexpr auto type = EventPackageType::Resources;
    if (!IsPackageDownloaded(type)) return;

    Report(type, Reason::parse_error, Constants::DataName, "");
    m_packages.RemovePackage(*Current(type));
}

bool PackagesController::TrySetLocalization(EventPackageType source)
{
    if (m_event.HasLocalization(source)) return true;

    const auto files = LoadFrom(
        source, "LocalizationTextFiles",
        +[](core::ContentBundle& bundle)
        { return localization::LoadLanguages(bundle, Constants::LocalizationFilesName); });
    if (files) m_event.AddLocalization(source, *files);
    return files.has_value();
}

void PackagesController::Clear(bool mayComeBack)
{
    StopDownloads();
    RemoveAll(m_data, m_packages);
    mayComeBack ? m_data.Close() : m_data.Remove();
    m_resourcesLoaded.Raise(PackageCallbackReason::Error); // a player may still wait for them
}

void PackagesController::RemoveAll(File& file, events_core::SubControllerPackages& packages)
{
    EventPackagesPersistantData& data = file.Data;
    const auto remove = [&](const MasterConfigEventPackage& package)
    {
        packages.RemovePackage(package);
        packages.RemovePackageUpdate(package);
    };
    for (const PackagePersistantData& package : data.Packages)
        remove({package.PackageType, package.PackageId, package.UpdatedAtUnix});
    for (const auto& package : data.PackagesCurrent)
        remove(package);
    for (const auto& package : data.PackagesUpdate)
        remove(package);
    data.Packages.clear();
    data.PackagesCurrent.clear();
    data.PackagesUpdate.clear();
    file.Save();
}

} // namespace modules::holidays
