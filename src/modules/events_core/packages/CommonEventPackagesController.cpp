#include "modules/events_core/packages/CommonEventPackagesController.h"

namespace modules::events_core
{

using When = SubControllerPackages::When;

CommonEventPackageFileController::CommonEventPackageFileController(SubControllerPackages& packages,
    AnalyticsEventMeta meta, MasterConfigEventPackage package, std::optional<MasterConfigEventPackage> update,
    OnFinished onFinished)
    : m_packages(packages), m_meta(std::move(meta)), m_package(std::move(package)),
      m_update(std::move(update)), m_onFinished(std::move(onFinished))
{
}

void CommonEventPackageFileController::StartDownload()
{
    if (!m_isDownloaded) Request(When::Now);
    RequestUpdate();
}

void CommonEventPackageFileController::StartDownloadUpdates(
    const std::optional<MasterConfigEventPackage>& package)
{
    if (package == m_update) return;
    if (m_update)
    {
        m_packages.AbortDownloadPackage(*m_update);
        m_packages.RemovePackageUpdate(*m_update);
    }
    m_update = package;
    RequestUpdate();
}

void CommonEventPackageFileController::ForceRunLastAttempt()
{
    if (!m_isDownloaded) m_packages.RequestForceLastAttempt(m_package);
}

void CommonEventPackageFileController::StopDownload()
{
    m_packages.AbortDownloadPackage(m_package);
    if (m_update) m_packages.AbortDownloadPackage(*m_update);
}

void CommonEventPackageFileController::RestartDownload()
{
    if (!m_isDownloaded) m_isRequestFinished = false;
    StopDownload();
    StartDownload();
}

void CommonEventPackageFileController::RemovePackage()
{
    m_packages.RemovePackage(m_package);
    if (m_update) m_packages.RemovePackage(*m_update);
}

void CommonEventPackageFileController::ReDownloadBrokenPackage(When when)
{
    m_packages.AbortDownloadPackage(m_package);
    m_isDownloaded = false;
    m_isRequestFinished = when == When::NextSession;
    m_packages.RemovePackage(m_package);
    Request(when);
}

void CommonEventPackageFileController::Request(When when)
{
    m_packages.RequestDownloadPackage(
        m_package,
        [this](PackageCallbackReason reason)
        {
            m_isRequestFinished = true;
            m_isDownloaded = reason == PackageCallbackReason::Success;
            m_onFinished(reason);
        },
        m_meta, false, when);
}

void CommonEventPackageFileController::RequestUpdate()
{
    if (m_update && !m_packages.IsPackageUpdateDownloaded(*m_update))
        m_packages.RequestDownloadPackage(*m_update, {}, m_meta, true);
}

CommonEventPackagesController::CommonEventPackagesController(SubControllerPackages& packages,
    const AnalyticsEventMeta& meta, const std::vector<MasterConfigEventPackage>& original,
    const std::vector<MasterConfigEventPackage>& updates, Validators validators,
    std::vector<CrossValidation> crossValidators)
    : m_validators(std::move(validators)), m_crossValidators(std::move(crossValidators))
{
    for (const MasterConfigEventPackage& package : original)
    {
        const EventPackageType type = package.PackageType;
        const auto* update = FindPackage(updates, type);
        m_files.try_emplace(type, packages, meta, package, update ? std::optional(*update) : std::nullopt,
            [this, type](PackageCallbackReason reason) { OnFinished(type, reason); });
    }
    for (const auto& [type, validator] : m_validators)
        m_subscriptions.push_back(validator->Fail().Subscribe(
            [this]
            {
                Failed.ValidatorsHaveInvalid = true;
                m_validationFailed.Raise();
            }));
    for (const CrossValidation& cross : m_crossValidators)
        m_subscriptions.push_back(cross.Validator->Fail().Subscribe(
            [this]
            {
                Failed.CrossValidatorsHaveInvalid = true;
                m_crossValidationFailed.Raise();
            }));
}

void CommonEventPackagesController::StartDownload()
{
    for (auto& [type, file] : m_files)
        file.StartDownload();
}

void CommonEventPackagesController::ForceRunLastAttempt()
{
    for (auto& [type, file] : m_files)
        file.ForceRunLastAttempt();
}

void CommonEventPackagesController::StopDownload()
{
    for (auto& [type, file] : m_files)
        file.StopDownload();
}

void CommonEventPackagesController::RestartDownload()
{
    for (auto& [type, file] : m_files)
        file.RestartDownload();
}

void CommonEventPackagesController::SetNewUpdates(const std::vector<MasterConfigEventPackage>& updates)
{
    for (auto& [type, file] : m_files)
    {
        const auto* update = FindPackage(updates, type);
        file.StartDownloadUpdates(update ? std::optional(*update) : std::nullopt);
    }
}

bool CommonEventPackagesController::IsAllDownloadRequestFinished() const
{
    return std::ranges::all_of(
        m_files, [](const auto& file) { return file.second.IsDownloadRequestFinished(); });
}

bool CommonEventPackagesController::IsAllDownloaded() const
{
    return std::ranges::all_of(m_files, [](const auto& file) { return file.second.IsDownloaded(); });
}

CommonEventPackageFileController* CommonEventPackagesController::GetPackageFileController(
    EventPackageType type)
{
    const auto file = m_files.find(type);
    return file == m_files.end() ? nullptr : &file->second;
}

void CommonEventPackagesController::AllowValidations()
{
    m_isValidationAllowed = true;
    bool hasNewValid = false;
    for (const auto& [type, file] : m_files)
        if (file.IsDownloaded() && Validate(type)) hasNewValid = true;
    if (hasNewValid) CrossValidate();
}

bool CommonEventPackagesController::IsAllValid() const
{
    return std::ranges::all_of(
               m_validators, [](const auto& entry) { return entry.second->IsPackageValid(); }) &&
           std::ranges::all_of(
               m_crossValidators, [](const auto& cross) { return cross.Validator->IsValid(); });
}

void CommonEventPackagesController::OnFinished(EventPackageType type, PackageCallbackReason reason)
{
    using enum PackageCallbackReason;
    if (reason == Success)
    {
        m_downloaded.Raise(type);
        if (m_isValidationAllowed && Validate(type)) CrossValidate();
        return;
    }
    (reason == NoSpace         ? Failed.DownloadHasSpaceError
        : reason == NoInternet ? Failed.DownloadHasOfflineError
                               : Failed.DownloadHasOtherError) = true;
    m_downloadFailed.Raise(reason);
}

bool CommonEventPackagesController::Validate(EventPackageType type)
{
    const auto found = m_validators.find(type);
    if (found == m_validators.end() || found->second->IsPackageValidated()) return false;

    found->second->Validate();
    return found->second->IsPackageValid();
}

void CommonEventPackagesController::CrossValidate()
{
    const auto isValid = [this](EventPackageType type)
    {
        const auto found = m_validators.find(type);
        return found != m_validators.end() && found->second->IsPackageValid();
    };
    for (const auto& [validator, needed] : m_crossValidators)
        if (!validator->IsValidated() && std::ranges::all_of(needed, isValid)) validator->Validate();
}

} // namespace modules::events_core
