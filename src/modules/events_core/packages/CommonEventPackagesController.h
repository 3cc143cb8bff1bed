#pragma once

#include "modules/events_core/packages/SubControllerPackages.h"

namespace modules::events_core
{

/// Looks at a package when it has come.
class ICommonEventPackageValidator
{
public:
    virtual ~ICommonEventPackageValidator() = default;

    virtual bool IsPackageValidated() const = 0;
    virtual bool IsPackageValid() const = 0;
    virtual void Validate() = 0;
    /// It has found a fault, also long after it has looked.
    virtual engine::EventSource<>& Fail() = 0;
};

/// Looks at several packages together, when each of them has proved valid.
class ICommonEventCrossValidator
{
public:
    virtual ~ICommonEventCrossValidator() = default;

    virtual bool IsValidated() const = 0;
    virtual bool IsValid() const = 0;
    virtual void Validate() = 0;
    virtual engine::EventSource<>& Fail() = 0;
};

/// Fetches one package of an event, and the newer version that waits for the next start.
class CommonEventPackageFileController
{
public:
    using OnFinished = std::function<void(PackageCallbackReason)>;

    CommonEventPackageFileController(SubControllerPackages& packages, AnalyticsEventMeta meta,
        MasterConfigEventPackage package, std::optional<MasterConfigEventPackage> update,
        OnFinished onFinished);
    /// Its downloads end with it.
    ~CommonEventPackageFileController() { StopDownload(); }
    CommonEventPackageFileController(const CommonEventPackageFileController&) = delete;
    CommonEventPackageFileController& operator=(const CommonEventPackageFileController&) = delete;

    const MasterConfigEventPackage& MainPackage() const { return m_package; }
    bool IsDownloadRequestFinished() const { return m_isRequestFinished; }
    bool IsDownloaded() const { return m_isDownloaded; }

    void StartDownload();
    void StartDownloadUpdates(const std::optional<MasterConfigEventPackage>& package);
    /// Somebody waits for it.
    void ForceRunLastAttempt();
    void StopDownload();
    void RestartDownload();
    void RemovePackage();
    /// What has come is of no use.
    void ReDownloadBrokenPackage(SubControllerPackages::When when);

private:
    void Request(SubControllerPackages::When when);
    void RequestUpdate();

    SubControllerPackages& m_packages;
    AnalyticsEventMeta m_meta;
    MasterConfigEventPackage m_package;
    std::optional<MasterConfigEventPackage> m_update;
    OnFinished m_onFinished;
    bool m_isRequestFinished = false;
    bool m_isDownloaded = false;
};

/// Fetches all packages of an event, one of each type, and has them looked at.
class CommonEventPackagesController
{
public:
    using Validators = std::map<EventPackageType, ICommonEventPackageValidator*>;
    struct CrossValidation
    {
        ICommonEventCrossValidator* Validator;
        std::vector<EventPackageType> Needed;
    };
    /// What has gone wrong since the owner last cleared it.
    struct Fails
    {
        bool DownloadHasOfflineError = false;
        bool DownloadHasSpaceError = false;
        bool DownloadHasOtherError = false;
        bool ValidatorsHaveInvalid = false;
        bool CrossValidatorsHaveInvalid = false;
    };

    CommonEventPackagesController(SubControllerPackages& packages, const AnalyticsEventMeta& meta,
        const std::vector<MasterConfigEventPackage>& original,
        const std::vector<MasterConfigEventPackage>& updates, Validators validators = {},
        std::vector<CrossValidation> crossValidators = {});

    void StartDownload();
    void ForceRunLastAttempt();
    void StopDownload();
    void RestartDownload();
    void SetNewUpdates(const std::vector<MasterConfigEventPackage>& updates);

    bool IsAllDownloadRequestFinished() const;
    bool IsAllDownloaded() const;
    /// Null when the event has no such package.
    CommonEventPackageFileController* GetPackageFileController(EventPackageType type);

    /// Until then nothing is looked at.
    void AllowValidations();
    bool IsAllValid() const;

    engine::EventSource<EventPackageType>& PackageDownloaded() { return m_downloaded; }
    engine::EventSource<PackageCallbackReason>& DownloadFailReceived() { return m_downloadFailed; }
    engine::EventSource<>& ValidationFailReceived() { return m_validationFailed; }
    engine::EventSource<>& CrossValidationFailReceived() { return m_crossValidationFailed; }

    Fails Failed;

private:
    void OnFinished(EventPackageType type, PackageCallbackReason reason);
    /// True when the package has just proved valid.
    bool Validate(EventPackageType type);
    void CrossValidate();

    Validators m_validators;
    std::vector<CrossValidation> m_crossValidators;
    bool m_isValidationAllowed = false;
    engine::Event<CommonEventPackagesController, EventPackageType> m_downloaded;
    engine::Event<CommonEventPackagesController, PackageCallbackReason> m_downloadFailed;
    engine::Event<CommonEventPackagesController> m_validationFailed, m_crossValidationFailed;
    std::map<EventPackageType, CommonEventPackageFileController> m_files;
    std::vector<engine::Subscription> m_subscriptions;
};

} // namespace modules::events_core
