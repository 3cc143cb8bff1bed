#include "modules/liveops/packages/LiveOpsEventPackagesValidationManager.h"

#include "core/RoutineRunner.h"
#include "core/bundles/BundleOpening.h"
#include "core/bundles/BundleText.h"
#include "modules/common/PackageTemplates.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

using Type = LiveOpsResourceType;
using BundlePtr = std::shared_ptr<core::ContentBundle>;

constexpr Type AllTypes[] = {Type::Banner, Type::ResourcePack, Type::Localization, Type::LevelsPack};

engine::Routine TakeWhenOpen(core::BundleOpening opening, std::function<void(const BundlePtr&)> take)
{
    co_await core::WaitFor(opening);
    take(opening.Bundle());
}

bool AreTemplates(const std::vector<std::string>& names)
{
    return std::ranges::all_of(names, common::FindTemplate);
}

} // namespace

std::optional<engine::Sprite> LiveOpsEventResources::GetCustomAward(int quality) const
{
    const auto found = std::ranges::find(BundleData.QualityAwards, quality, &QualityAward::Quality);
    return found == BundleData.QualityAwards.end() ? std::nullopt
                                                   : ResourcePack->Load<engine::Sprite>(found->Sprite);
}

engine::Sprite LiveOpsEventResources::Picture(const std::string& name) const
{
    const auto picture = ResourcePack ? ResourcePack->Load<engine::Sprite>(name) : std::nullopt;
    if (!picture) engine::LogWarning(fmt::format("[liveops] There is no picture {}", name));
    return picture.value_or(engine::Sprite());
}

bool LiveOpsEventResources::Take(Type type, const LiveOpsEventConfig& event, const BundlePtr& bundle)
{
    if (type == Type::ResourcePack)
        return TakeResources(event.seasonal_type, bundle) && (event.banner_pack || TakeBanner(bundle));

    auto texts = localization::LoadLanguages(*bundle, "Languages");
    if (!texts || (type == Type::Banner && !TakeBanner(bundle))) return false;
    (type == Type::Banner ? BannerTexts : Texts) = std::move(*texts);
    return true;
}

bool LiveOpsEventResources::TakeBanner(const BundlePtr& bundle)
{
    auto data = core::LoadBundleRecord<LiveOpsBannerData>(*bundle, "LiveOpsBannerData");
    if (!data || !AreTemplates({data->BannerPhone, data->BannerTablet})) return false;

    BannerData = std::move(*data);
    BannerThemes = common::PackageThemes::Load(*bundle, "BannerThemes");
    return true;
}

bool LiveOpsEventResources::TakeResources(LiveOpsEventType event, const BundlePtr& bundle)
{
    auto data = core::LoadBundleRecord<LiveOpsBundleData>(*bundle, "LiveOpsBundleData");
    if (!data || !AreTemplates(data->WindowsPhone) || !AreTemplates(data->WindowsTablet)) return false;
    if (event == LiveOpsEventType::map)
    {
        Map = MapVisualSettings::Load(*bundle);
        if (!Map || !AreTemplates(Map->Prefabs())) return false;
    }

    BundleData = std::move(*data);
    for (auto [name, colour] : {std::pair("EventTopColor", &LiveOpsBundleData::EventTopColor),
             std::pair("EventBottomColor", &LiveOpsBundleData::EventBottomColor)})
        BundleData.*colour = bundle->Load<engine::Colour>(name).value_or(engine::Colour());
    Themes = common::PackageThemes::Load(*bundle, "Themes");
    Popups = core::LoadBundleRecord<LiveOpsPopups>(*bundle, "LiveOpsPopups").value_or(LiveOpsPopups());
    for (const LiveOpsPopupPage& page : Popups.Tutorial)
        if (!AreTemplates({page.Template})) return false;
    ResourcePack = bundle;
    return true;
}

LiveOpsEventPackagesValidationManager::LiveOpsEventPackagesValidationManager(const LiveOpsEventConfig& config,
    const LiveOpsPackages& packages, std::string bannerType, Listener listener)
    : m_config(config), m_files(packages), m_bannerType(std::move(bannerType)),
      m_listener(std::move(listener)), m_isInternalBanner(!config.banner_pack)
{
    if (m_isInternalBanner) m_states[std::size_t(Type::Banner)] = State::Valid;
}

void LiveOpsEventPackagesValidationManager::AllowValidation()
{
    if (std::exchange(m_isValidationAllowed, true)) return;
    for (const Type type : AllTypes)
        if (StateOf(type) == State::Downloaded) Validate(type);
}

void LiveOpsEventPackagesValidationManager::SetPackageDownloaded(Type type)
{
    if (IsPackageDownloaded(type)) return;
    m_states[std::size_t(type)] = State::Downloaded;
    if (m_isValidationAllowed) Validate(type);
}

void LiveOpsEventPackagesValidationManager::Validate(Type type)
{
    if (type == Type::LevelsPack)
    {
        const persistence::Outcome outcome = m_listener.ValidateLevels();
        const bool isUnreadable = outcome.Error().starts_with("no_segment");
        if (!isUnreadable || !Lose(type)) Settle(type, outcome.Error());
        return;
    }

    // A banner is shown at once, all else when the player comes, which may be never.
    const auto pictures =
        type == Type::Banner ? core::BundlePictures::Unpacked : core::BundlePictures::Packed;
    for (const LiveOpsEventConfig::Package& package : m_config.Packages())
        if (package.Id.Type == type)
            core::RoutineRunner::StartCor(
                TakeWhenOpen(core::BundleOpening::Begin(m_files.GetPath(package.Id.FileName()), pictures),
                    [this, type, isThere = std::weak_ptr(m_isThere)](const BundlePtr& bundle)
                    {
                        if (!isThere.expired()) TakeBundle(type, bundle);
                    }));
}

/// A loss of power takes files that were never flushed. False when this one has come anew already.
bool LiveOpsEventPackagesValidationManager::Lose(Type type)
{
    if (std::exchange(m_wereDamaged[std::size_t(type)], true)) return false;
    m_states[std::size_t(type)] = State::Missing;
    m_listener.OnDamaged(type);
    return true;
}

void LiveOpsEventPackagesValidationManager::TakeBundle(Type type, const BundlePtr& bundle)
{
    if (!bundle && Lose(type)) return;
    if (bundle && m_resources.Take(type, m_config, bundle)) return Settle(type, "");

    if (type == Type::Banner)
        Settle(type, "wrong_banner" + (m_bannerType.empty() ? "" : "_type_" + m_bannerType));
    else
        Settle(type, type == Type::ResourcePack ? "wrong_resources" : "wrong_localization");
}

void LiveOpsEventPackagesValidationManager::Settle(Type type, const std::string& fault)
{
    if (!fault.empty())
    {
        m_states[std::size_t(type)] = State::Broken;
        return LiveOpsAnalytics::LiveopsValidationError(
            {m_config.analytics_id, m_config.id}, LiveOpsAnalytics::FailReason::content, fault);
    }

    m_states[std::size_t(type)] = State::Valid;
    m_listener.OnValidated(type);
}

bool LiveOpsEventPackagesValidationManager::IsPackagesDownloadedAll() const
{
    return std::ranges::all_of(AllTypes, [this](Type type) { return IsPackageDownloaded(type); });
}

bool LiveOpsEventPackagesValidationManager::IsPackagesValidAll() const
{
    return std::ranges::all_of(AllTypes, [this](Type type) { return IsPackageValid(type); });
}

bool LiveOpsEventPackagesValidationManager::HasBrokenPackage() const
{
    return std::ranges::count(m_states, State::Broken) > 0;
}

bool LiveOpsEventPackagesValidationManager::CanShowBanner() const
{
    return m_isInternalBanner ? IsPackageValid(Type::ResourcePack) && IsPackageValid(Type::Localization)
                              : IsPackageValid(Type::Banner);
}

std::vector<std::string> LiveOpsEventPackagesValidationManager::GetAllowedToUpdatePacks() const
{
    std::vector<std::string> packs;
    for (const LiveOpsEventConfig::Package& package : m_config.Packages())
        if (!IsPackageValid(package.Id.Type)) packs.push_back(package.Id.FileName());
    return packs;
}

} // namespace modules::liveops
