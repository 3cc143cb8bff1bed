#pragma once

#include "engine/Tween.h"
#include "modules/events_core/CommonEventDataProvider.h"
#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/holidays/HolidayData.h"
#include "modules/holidays/HolidayRecords.h"

namespace modules::holidays
{

class HolidayController;
class Holiday;

/// The packages of one event, and all that is in them. What is of no use is removed, so that it is fetched
/// anew when somebody asks for it again.
class PackagesController
{
public:
    using PackageCallbackReason = events_core::PackageCallbackReason;

    using File = events_core::CommonEventDataProvider<EventPackagesPersistantData>;
    static File OpenFile(const HolidayController& controller, std::uint32_t eventId);

    /// Decides what the event uses, now that its configuration names these packages.
    PackagesController(Holiday& event, HolidayController& controller,
        const std::vector<MasterConfigEventPackage>& configured);
    PackagesController(const PackagesController&) = delete;
    PackagesController& operator=(const PackagesController&) = delete;
    ~PackagesController()
    {
        m_openingBanner.Stop();
        m_readingAhead.Kill();
    }

    bool IsPackageDownloaded(EventPackageType type) const;
    bool AreResourcesAndLevelsLoaded() const
    {
        return IsPackageDownloaded(EventPackageType::Resources) &&
               IsPackageDownloaded(EventPackageType::Levels);
    }

    /// The banner first, then all else.
    void DownloadBanner();
    /// `ResourcesLoaded` tells how it ends, perhaps inside this call. It is quick to give up when a player
    /// waits, who has subscribed before.
    void DownloadResources();
    void DownloadUpdates();
    engine::EventSource<PackageCallbackReason>& ResourcesLoaded() { return m_resourcesLoaded; }

    /// The levels; without any there is nothing to play yet.
    const EventBalance& Balance() const { return m_data.Data.Balance; }
    bool HasBalance() const { return !Balance().SegmentsBalance.empty(); }
    /// True when the event can be played.
    bool TrySetBalance();
    /// What the event's screen shows, with levels that have changed since then. None when it can't open.
    std::optional<HolidayData> PrepareScreen();
    /// Since the program has begun.
    bool IsLevelsValidated() const { return m_isLevelsValidated; }
    engine::EventSource<>& LevelsValidated() { return m_levelsValidated; }

    // What the packages say. None when it hasn't come, or is of no use.

    /// Its colours, texts and sounds are in use from then on.
    const HolidayBannerData* GetBannerData();
    std::optional<HolidayData> GetResourcesData();
    /// Tablets alone have them.
    std::optional<HolidayFieldTabletSettings> GetFieldTabletSettings();
    std::optional<events_core::EventThemesProvider> GetThemesProviderFromResources();
    /// For the pictures of the event's screen and pop-ups.
    core::BundleOpening OpenResources() const;
    /// They turned out to be damaged: they are fetched anew when somebody asks for them again.
    void RejectResources();
    /// True when the texts of that package are in use.
    bool TrySetLocalization(EventPackageType source);
    bool NeedsCustomActionSheet() const { return m_data.Data.Has(Flags::NeedCustomActionSheet); }
    std::optional<platform::Bytes> GetLevelsBytes(std::uint32_t nameHash) const;

    /// What the disk didn't take.
    void SaveAgain() { m_data.SaveAgain(); }
    /// The event is over. Its levels stay when it may come back.
    void Clear(bool mayComeBack);
    /// The packages alone go.
    static void RemoveAll(File& file, events_core::SubControllerPackages& packages);

private:
    using Flags = HolidayPackagesFlags;
    using Reason = events_core::EventsCoreAnalytics::Reason;

    const MasterConfigEventPackage* Current(EventPackageType type) const;
    /// In the place of the current one.
    void TakeConfigured(EventPackageType type);
    void Request(EventPackageType type, void (PackagesController::*onDone)(PackageCallbackReason));
    void OnBannerDownloaded(PackageCallbackReason reason);
    /// Its picture is unpacked beside the main thread. Who asks for it before that has to wait.
    engine::Routine ShowBanner();
    void OnResourcesDownloaded(PackageCallbackReason reason);
    void OnLevelsDownloaded(PackageCallbackReason reason);
    /// So that a tap on the banner doesn't wait for it.
    void ReadResourcesAhead();
    /// True when the list of updates has changed.
    bool UpdatePackage(EventPackageType type);
    bool DropUpdate(EventPackageType type);
    /// One that is of no use mustn't take the place of one that is.
    void CheckUpdate(const MasterConfigEventPackage& package);
    bool HasNewestLevels() const;
    void StopDownloads();

    /// Tells the statistics what the event still waits for.
    void SetLoaded(Flags flag);
    void SetFlag(Flags flag, bool isSet);

    std::optional<EventBalance> GetBalance();
    void SetBalance(EventBalance balance);
    /// Takes over newer levels when the picture has all that they bring.
    void TryUpdateBalance(const HolidayFieldSettings& field);
    /// False when the new levels don't fit.
    bool MergeBalance(const EventBalance& balance);

    /// What `load` finds in a package that is there. One without it goes.
    template <class T>
    std::optional<T> LoadFrom(
        EventPackageType type, const char* subject, std::optional<T> (*load)(core::ContentBundle&));
    bool Accept(EventPackageType type, const char* subject, const persistence::Outcome& valid);
    void Report(EventPackageType type, Reason reason, const char* subject, std::string_view message) const;

    Holiday& m_event;
    HolidayController& m_controller;
    events_core::SubControllerPackages& m_packages;
    File m_data;
    std::optional<HolidayBannerData> m_banner;
    std::shared_ptr<core::ContentBundle> m_bannerBundle; ///< open while it is read
    engine::RoutineHandle m_openingBanner;
    struct ResourcesAhead
    {
        MasterConfigEventPackage Package;
        HolidayData Data;
    };
    std::optional<ResourcesAhead> m_resourcesAhead;
    engine::Tween m_readingAhead;
    bool m_isLevelsValidated = false;
    engine::Event<PackagesController> m_levelsValidated;
    engine::Event<PackagesController, PackageCallbackReason> m_resourcesLoaded;
};

} // namespace modules::holidays
