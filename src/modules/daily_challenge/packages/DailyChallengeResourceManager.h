#pragma once

#include "engine/Routine.h"
#include "engine/Subscriptions.h"
#include "modules/daily_challenge/DailyChallengeDataController.h"
#include "modules/daily_challenge/DailyChallengeVellPopupData.h"
#include "modules/daily_challenge/packages/DailyChallengeBackendApi.h"
#include "modules/daily_challenge/packages/DailyPackages.h"

namespace modules::daily_challenge
{

/// A month's package that no mirror has delivered.
struct DailyPackageFallbackData final : core::IFallbackData
{
    int Code() const override { return 0; }
    std::string ToString() const override;

    std::shared_ptr<const core::IFallbackData> InternalFallBackData; ///< what happened at the last mirror
    std::string Id;                                                  ///< the month's key
};

struct DailyResourceManagerData
{
    std::string ConfigHash;
    std::vector<DailyChallengeContent> Content;
    std::string CdnHash;
    std::string ContentHash;
    std::vector<std::string> Cdn;

    using Fields = std::tuple<persistence::Member<&DailyResourceManagerData::ConfigHash>,
        persistence::Member<&DailyResourceManagerData::Content>,
        persistence::Member<&DailyResourceManagerData::CdnHash>,
        persistence::Member<&DailyResourceManagerData::ContentHash>,
        persistence::Member<&DailyResourceManagerData::Cdn>>;
};

/// Keeps the months' packages up to date: at the start, with each session and each new day, and again a while
/// after a failure.
class DailyChallengeResourceManager
{
public:
    DailyChallengeResourceManager(const DailyChallengeSettings& settings, DailyChallengeDataController& data,
        DailyPackages& packages, persistence::IDataProvider& dataProvider, DailyChallengeBackendApi& api,
        native_bridge::IVellAppInfo& app, engine::EventSource<>& dateChanged);
    ~DailyChallengeResourceManager();
    DailyChallengeResourceManager(const DailyChallengeResourceManager&) = delete;
    DailyChallengeResourceManager& operator=(const DailyChallengeResourceManager&) = delete;

    /// Now, unless it is under way and can still bring this month, which then is the next to come.
    void DownloadContent(const std::string& month = ToDateStringBackend(Today()));
    /// Tells who needs a month what becomes of it, until they let go of the answer. They call
    /// `DownloadContent` when they are ready to hear it.
    engine::Subscriptions WaitFor(
        std::string month, std::function<void()> onThere, std::function<void(PopupReason)> onFailed);

    /// What the service has, newest years first; today's month is the first one.
    const std::vector<DailyChallengeContent>& Content() const { return m_data.Content; }
    /// By the month's key; null when the service doesn't have it. Its package may still be on its way.
    const DailyChallengeContent* GetContentByDate(const std::string& month) const;
    bool ContentExists(const std::string& month) const { return GetContentByDate(month) != nullptr; }
    /// Out of the month's package; none when either isn't there.
    std::optional<platform::Bytes> GetResourceBytes(const std::string& month, std::string_view name) const;
    /// Fetches the month's package anew, whatever its version. The next update puts it in use.
    void ForceUpdateContentForMonth(const std::string& month);
    /// What to tell the player while a month isn't there.
    PopupReason DefineErrorPopup() const;

    /// The list of months is up to date.
    engine::Event<DailyChallengeResourceManager> OnContentUpdated;
    /// By their keys, like the next one; the progress goes from 0 to 1.
    engine::Event<DailyChallengeResourceManager, const std::string&> OnQpxDownloaded;
    engine::Event<DailyChallengeResourceManager, const std::string&, float> OnQpxDownloadProgressChanged;
    engine::Event<DailyChallengeResourceManager, PopupReason, const core::IFallbackData&> OnDownloadError;

private:
    engine::Routine DownloadSoon();
    engine::Routine DownloadLater(double seconds);
    engine::Routine AskForServerTime();

    engine::Routine Update();
    engine::Routine UpdateCdn();
    void TakeCdn(std::optional<std::vector<std::string>> mirrors, const std::string& hash);
    engine::Routine UpdateContent(std::string from, std::string to);
    void SortContent();
    engine::Routine DownloadPackages();
    engine::Routine DownloadMissingPackage(DailyChallengeContent content);
    engine::Routine DownloadPackage(DailyChallengeContent content);
    engine::Routine DownloadAnew(DailyChallengeContent content);
    engine::Routine Watch(std::string month, platform::WebRequest request);

    void Fail(const core::IFallbackData& reason);
    void FailPackage(const std::string& month, std::shared_ptr<const core::IFallbackData> reason, int status);
    void Retry();
    void SaveData();

    const DailyChallengeSettings& m_settings;
    DailyChallengeDataController& m_progress;
    DailyPackages& m_packages;
    persistence::IDataProvider& m_dataProvider;
    DailyChallengeBackendApi& m_api;
    std::string m_url;
    DailyResourceManagerData m_data;

    bool m_isUpdating = false;
    bool m_isListThere = false; ///< of this update
    bool m_hasPackageFailed = false;
    std::string m_wantedMonth; ///< whose package goes before all others
    std::size_t m_attempts = 0;
    std::set<std::string> m_reportedMonths; ///< in this session
    std::optional<ServerTime> m_serverTime;
    std::optional<platform::WebRequest> m_package; ///< asked for last

    engine::RoutineHandle m_start;
    engine::RoutineHandle m_run;
    engine::RoutineHandle m_retry;
    engine::RoutineHandle m_serverTimeLoop;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace modules::daily_challenge
