#include "modules/tournaments/TournamentsResources.h"

#include "core/RoutineRunner.h"
#include "core/bundles/BundleText.h"
#include "localization/LocalizationController.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "persistence/crypto/CrcCalculator.h"
#include "platform/Application.h"

#include <algorithm>

namespace modules::tournaments
{

namespace
{

constexpr const char* CachedKey = "TournamentsCachedResources";
constexpr const char* VersionKey = "TournamentsAppVersion";
constexpr const char* TextsProvider = "Tournaments";

using localization::LocalizationControllerBase;

bool AddTexts(localization::LocalizationFiles files)
{
    auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return true;

    auto provider = std::make_unique<localization::AdditionalLocalizationTextFileProvider>(
        TextsProvider, TextsProvider, std::move(files), 0);
    provider->Initialize(controller->GetActual());
    controller->TryRemoveProvider(TextsProvider);
    return controller->TryAddAdditionalProvider(std::move(provider));
}

} // namespace

TournamentsResources::TournamentsResources(const TournamentsServices& services) : m_services(services)
{
    m_cached = services.Values.GetValue(CachedKey, CachedResources());
    // Earlier versions stored the bare list.
    if (auto list = services.Values.GetValue(CachedKey, std::vector<std::string>()); !list.empty())
    {
        m_cached.Resources = std::move(list);
        services.Values.SetValue(CachedKey, m_cached);
    }
    DropThoseOfOtherVersion();
}

TournamentsResources::~TournamentsResources()
{
    Unload();
}

void TournamentsResources::DropThoseOfOtherVersion()
{
    const std::string version(platform::Application::Version);
    if (m_services.Values.GetValue(VersionKey, std::string()) == version) return;

    for (const std::string& resource : std::exchange(m_cached.Resources, {}))
    {
        m_services.Resources.InvalidateResource(resource);
        m_last.Remove(resource);
    }
    m_services.Values.SetValue(CachedKey, m_cached);
    m_services.Values.SetValue(VersionKey, version);
}

void TournamentsResources::Load(const TournamentInfoResponse& tournament, Callback callback)
{
    m_opening.Stop();
    const std::string resource =
        tournament.kavs.empty() ? m_services.Settings.DefaultBundleName : tournament.kavs;
    const auto request = m_request =
        std::make_shared<Request>(Request{resource, tournament.name, std::move(callback)});
    const auto open = [this, held = std::weak_ptr(request)](const platform::Bytes& bytes)
    {
        if (const auto wanted = held.lock()) Open(wanted, bytes);
    };
    m_services.Resources.GetResourceAsBytesArray(
        resource, open,
        [this, held = std::weak_ptr(request)]
        {
            const auto wanted = held.lock();
            if (!wanted) return;
            TournamentsAnalytics::DownLoadError(wanted->Tournament);
            wanted->Done(TryInstallLast(wanted->Resource));
        },
        open);
}

void TournamentsResources::Open(std::shared_ptr<Request> request, const platform::Bytes& bytes)
{
    auto& cached = m_cached.Resources;
    if (std::ranges::find(cached, request->Resource) == cached.end())
    {
        cached.push_back(request->Resource);
        m_services.Values.SetValue(CachedKey, m_cached);
    }
    m_opening.Stop(); // a newer one has come
    m_opening = core::RoutineRunner::StartCor(Install(std::move(request), bytes));
}

engine::Routine TournamentsResources::Install(std::shared_ptr<Request> request, platform::Bytes bytes)
{
    const auto opening =
        core::BundleOpening::BeginBytes(platform::Bytes(bytes), core::BundlePictures::Packed);
    co_await opening;
    bool isThere = TryInstall(opening.Bundle());
    if (isThere)
    {
        using persistence::CrcCalculator;
        if (CrcCalculator::GetCrc(m_last.GetPath(request->Resource)) != CrcCalculator::GetCrc(bytes))
            m_last.Write(request->Resource, bytes);
    }
    else
    {
        TournamentsAnalytics::ContentError(request->Tournament);
        m_services.Resources.InvalidateResource(request->Resource);
        isThere = TryInstallLast(request->Resource);
    }
    Finish(request, isThere);
}

bool TournamentsResources::TryInstallLast(const std::string& resource)
{
    return m_last.IsFile(resource) && TryInstall(core::ContentBundle::Open(m_last.GetPath(resource)));
}

bool TournamentsResources::TryInstall(const std::shared_ptr<core::ContentBundle>& bundle)
{
    if (!bundle) return false;

    auto data = core::LoadBundleRecord<TournamentsBundleData>(*bundle, "TournamentsBundleData");
    if (!data || !data->IsValid()) return false;
    auto languages = localization::LoadLanguages(*bundle, data->Localization);
    if (!languages || !AddTexts(std::move(*languages))) return false;

    m_sceneSettings = data->MakeSceneSettings();
    m_data = std::move(data);
    return true;
}

void TournamentsResources::Finish(const std::shared_ptr<Request>& request, bool isThere)
{
    if (m_request == request) m_request.reset();
    request->Done(isThere);
}

void TournamentsResources::Unload()
{
    m_opening.Stop();
    m_request.reset();
    if (auto* controller = LocalizationControllerBase::Instance())
        controller->TryRemoveProvider(TextsProvider);
    m_data.reset();
    m_sceneSettings.reset();
}

} // namespace modules::tournaments
