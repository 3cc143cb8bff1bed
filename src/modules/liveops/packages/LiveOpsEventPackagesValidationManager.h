#pragma once

#include "core/bundles/ContentBundle.h"
#include "localization/LocalizationFile.h"
#include "modules/common/PackageThemes.h"
#include "modules/liveops/LiveOpsAnalytics.h"
#include "modules/liveops/MapVisualSettings.h"
#include "modules/liveops/packages/LiveOpsPackageRecords.h"
#include "modules/liveops/packages/LiveOpsPackages.h"

namespace modules::liveops
{

/// What an event has brought along. Each part is there when its package is in order.
struct LiveOpsEventResources
{
    LiveOpsBannerData BannerData;
    std::optional<common::PackageThemes> BannerThemes;
    localization::LocalizationFiles BannerTexts;

    LiveOpsBundleData BundleData;
    std::shared_ptr<core::ContentBundle> ResourcePack;
    std::optional<common::PackageThemes> Themes;
    LiveOpsPopups Popups;
    std::optional<MapVisualSettings> Map; ///< of an event on a map
    /// Out of the resource pack; empty when it isn't there.
    engine::Sprite Picture(const std::string& name) const;

    localization::LocalizationFiles Texts;

    /// The picture of an award by its number in the event, from 1. None when the package has no such picture.
    std::optional<engine::Sprite> GetCustomAward(int quality) const;

    /// Takes over all that a package has for the event. False when it is of no use.
    bool Take(LiveOpsResourceType type, const LiveOpsEventConfig& event,
        const std::shared_ptr<core::ContentBundle>& bundle);

private:
    bool TakeBanner(const std::shared_ptr<core::ContentBundle>& bundle);
    bool TakeResources(LiveOpsEventType event, const std::shared_ptr<core::ContentBundle>& bundle);
};

/// Which of an event's packages have come, and which are in order. They are looked at when the event is the
/// current one, each once.
class LiveOpsEventPackagesValidationManager
{
public:
    struct Listener
    {
        /// Takes the levels out of their package, or says why not.
        std::function<persistence::Outcome()> ValidateLevels;
        std::function<void(LiveOpsResourceType)> OnValidated;
        /// It came whole, and can't be read any more. Told once; then it may come again.
        std::function<void(LiveOpsResourceType)> OnDamaged;
    };

    LiveOpsEventPackagesValidationManager(const LiveOpsEventConfig& config, const LiveOpsPackages& packages,
        std::string bannerType, Listener listener);

    /// Opens what has come, beside the main thread.
    void AllowValidation();
    void SetPackageDownloaded(LiveOpsResourceType type);

    bool IsInternalBanner() const { return m_isInternalBanner; }
    bool IsPackageDownloaded(LiveOpsResourceType type) const { return StateOf(type) != State::Missing; }
    bool IsPackageValid(LiveOpsResourceType type) const { return StateOf(type) == State::Valid; }
    bool IsPackagesDownloadedAll() const;
    bool IsPackagesValidAll() const;
    /// One has come, and is no good.
    bool HasBrokenPackage() const;
    bool CanShowBanner() const;
    /// What has no part in the event yet: a newer version may take its place.
    std::vector<std::string> GetAllowedToUpdatePacks() const;

    const LiveOpsEventResources& Resources() const { return m_resources; }

private:
    enum class State
    {
        Missing,
        Downloaded,
        Broken,
        Valid,
    };

    State StateOf(LiveOpsResourceType type) const { return m_states[std::size_t(type)]; }
    void Validate(LiveOpsResourceType type);
    void TakeBundle(LiveOpsResourceType type, const std::shared_ptr<core::ContentBundle>& bundle);
    bool Lose(LiveOpsResourceType type);
    /// Without a fault it is in order.
    void Settle(LiveOpsResourceType type, const std::string& fault);

    const LiveOpsEventConfig& m_config;
    const LiveOpsPackages& m_files;
    std::string m_bannerType;
    Listener m_listener;
    bool m_isInternalBanner;
    bool m_isValidationAllowed = false;
    std::array<State, 4> m_states{};
    std::array<bool, 4> m_wereDamaged{};
    LiveOpsEventResources m_resources;
    /// Nothing that was opened is taken without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

} // namespace modules::liveops
