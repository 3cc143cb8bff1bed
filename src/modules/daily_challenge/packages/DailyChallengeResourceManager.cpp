#include "modules/daily_challenge/packages/DailyChallengeResourceManager.h"

#include "core/ApplicationUtils.h"
#include "core/RoutineRunner.h"
#include "core/extensions/DateTimeExt.h"
#include "engine/Signal.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "net/ServiceLinks.h"
#include "net/qpx/SingleResourceQpxPackageParser.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

namespace
{

using Analytics = DailyChallengeAnalytics;
using core::ApplicationUtils;
using platform::WebRequest;

constexpr const char* ResourceManagerDataKey = "DailyChallengeResourceManager.Data";
/// Earlier versions had lists without cups: the first one is asked for without a hash.
constexpr const char* HasListWithCupsKey = "DailyChallengeResourceManager.FromQpxToAssetBundlesCupsMigration";

/// In seconds; the last one for all further attempts.
double DelayBefore(std::size_t attempt)
{
    constexpr std::array<double, 4> Delays{30, 60, 120, 300};
    return Delays[std::min(attempt, Delays.size() - 1)];
}

/// The next month is fetched before it begins.
engine::DateTime LastMonth()
{
    constexpr int DateForDownloadNextMonth = 20;
    const engine::DateTime today = Today();
    return today.Calendar().Day >= DateForDownloadNextMonth ? core::AddMonths(today, 1) : today;
}

/// Whether the first one is fetched earlier: the newest years first, and months by their texts.
bool IsEarlier(const DailyChallengeContent& a, const DailyChallengeContent& b)
{
    const auto yearAndMonth = [](const std::string& key)
    { return std::pair(key.substr(key.find('_') + 1), key.substr(0, key.find('_'))); };
    return yearAndMonth(a.date) > yearAndMonth(b.date);
}

} // namespace

std::string DailyPackageFallbackData::ToString() const
{
    return fmt::format(R"({{"InternalFallBackData":{},"Id":{}}})",
        persistence::ToJson(InternalFallBackData ? InternalFallBackData->ToString() : std::string()),
        persistence::ToJson(Id));
}

DailyChallengeResourceManager::DailyChallengeResourceManager(const DailyChallengeSettings& settings,
    DailyChallengeDataController& data, DailyPackages& packages, persistence::IDataProvider& dataProvider,
    DailyChallengeBackendApi& api, native_bridge::IVellAppInfo& app, engine::EventSource<>& dateChanged)
    : m_settings(settings), m_progress(data), m_packages(packages), m_dataProvider(dataProvider), m_api(api),
      m_url(net::ServiceLinks::Find("daily")),
      m_data(dataProvider.GetValue(ResourceManagerDataKey, DailyResourceManagerData()))
{
    if (!dataProvider.GetValue(HasListWithCupsKey, false))
    {
        dataProvider.SetValue(HasListWithCupsKey, true);
        m_data.ContentHash.clear();
        SaveData();
    }
    const auto start = [this] { m_start = core::RoutineRunner::StartCor(DownloadSoon()); };
    m_subscriptions = {
        dateChanged.Subscribe(start), app.SessionStateChanged().Subscribe(
                                          [this, start](native_bridge::VellSessionState state)
                                          {
                                              if (state != native_bridge::VellSessionState::started) return;
                                              m_reportedMonths.clear();
                                              start();
                                          })};
    start();
}

DailyChallengeResourceManager::~DailyChallengeResourceManager()
{
    for (const engine::RoutineHandle& routine : {m_start, m_run, m_retry, m_serverTimeLoop})
        routine.Stop();
}

engine::Routine DailyChallengeResourceManager::DownloadSoon()
{
    co_await engine::NextFrame();
    DownloadContent();
}

engine::Routine DailyChallengeResourceManager::DownloadLater(double seconds)
{
    co_await engine::RealSeconds(seconds);
    DownloadContent();
}

void DailyChallengeResourceManager::DownloadContent(const std::string& month)
{
    m_wantedMonth = month;
    // Whoever waits for a package that has failed asks anew, or for a month that the list didn't have.
    const bool lacksMonth = m_isListThere && !ContentExists(month);
    if (m_isUpdating && !m_hasPackageFailed && !lacksMonth) return;

    m_isUpdating = true;
    m_isListThere = false;
    m_hasPackageFailed = false;
    m_run.Stop();
    if (m_package) m_package->Abort();
    m_retry.Stop();
    if (!m_serverTimeLoop.IsRunning()) m_serverTimeLoop = core::RoutineRunner::StartCor(AskForServerTime());
    m_run = core::RoutineRunner::StartCor(Update());
}

engine::Subscriptions DailyChallengeResourceManager::WaitFor(
    std::string month, std::function<void()> onThere, std::function<void(PopupReason)> onFailed)
{
    engine::Subscriptions waiting;
    waiting.Listen(OnQpxDownloaded,
        [month, onThere](const std::string& arrived)
        {
            if (arrived == month) onThere();
        });
    waiting.Listen(OnDownloadError,
        [month, onFailed](PopupReason reason, const core::IFallbackData& failure)
        {
            const auto* package = dynamic_cast<const DailyPackageFallbackData*>(&failure);
            if (!package || package->Id == month) onFailed(reason);
        });
    waiting.Listen(OnContentUpdated,
        [this, month, onFailed]
        {
            if (!ContentExists(month)) onFailed(DefineErrorPopup());
        });
    return waiting;
}

engine::Routine DailyChallengeResourceManager::AskForServerTime()
{
    for (std::size_t attempt = 0;; ++attempt)
    {
        if (attempt == 0)
            co_await engine::NextFrame();
        else
            co_await engine::Seconds(DelayBefore(attempt - 1));
        if (!ApplicationUtils::IsInternetConnection())
        {
            m_serverTime.reset();
            continue;
        }

        const engine::Signal answered;
        m_api.RequestServerTime(m_url,
            [this, answer = answered.Raiser()](std::optional<ServerTime> time)
            {
                answer();
                m_serverTime = time;
            });
        co_await answered;
        if (m_serverTime) co_return;
    }
}

engine::Routine DailyChallengeResourceManager::Update()
{
    const std::string from = ToDateStringBackend(m_progress.FirstMonthData());
    const std::string to = ToDateStringBackend(LastMonth());
    if (!ApplicationUtils::IsInternetConnection())
    {
        Analytics::DailyChallengeDownloadCatalogFinished(from, to, "no internet");
        Fail(core::NetworkFallbackData());
        co_return;
    }

    m_packages.ApplyUpdates();
    co_await UpdateCdn();
    if (!m_isUpdating) co_return;
    if (m_data.Cdn.empty())
    {
        Analytics::DailyChallengeDownloadCatalogFinished(from, to, "cdn list is null");
        Fail(core::ExceptionFallbackData());
        co_return;
    }

    co_await UpdateContent(from, to);
    if (!m_isUpdating) co_return;
    co_await DownloadPackages();
    m_isUpdating = false;
}

engine::Routine DailyChallengeResourceManager::UpdateCdn()
{
    const engine::Signal answered;
    m_api.RequestCdn(
        m_url, m_data.CdnHash,
        [this, answer = answered.Raiser()](const core::IFallbackData& reason)
        {
            answer();
            Fail(reason);
        },
        [this, answer = answered.Raiser()](
            std::optional<std::vector<std::string>> mirrors, const std::string& hash)
        {
            answer();
            TakeCdn(std::move(mirrors), hash);
        });
    co_await answered;
}

void DailyChallengeResourceManager::TakeCdn(
    std::optional<std::vector<std::string>> mirrors, const std::string& hash)
{
    const bool isEmpty = !mirrors || mirrors->empty();
    if (isEmpty && !m_data.CdnHash.empty() && m_data.CdnHash != hash)
        return Fail(core::ExceptionFallbackData());
    if (!mirrors) return; // unchanged

    m_data.Cdn = std::move(*mirrors);
    m_data.CdnHash = hash;
    SaveData();
}

engine::Routine DailyChallengeResourceManager::UpdateContent(std::string from, std::string to)
{
    const engine::Signal answered;
    m_api.RequestContent(
        m_url, m_data.ContentHash, from, to,
        [this, answer = answered.Raiser()](const core::IFallbackData& reason)
        {
            answer();
            Fail(reason);
        },
        [this, answer = answered.Raiser()](
            std::optional<std::vector<DailyChallengeContent>> months, const std::string& hash)
        {
            answer();
            if (months)
            {
                m_data.Content = std::move(*months);
                m_data.ContentHash = hash;
                SaveData();
            }
            m_isListThere = true;
            OnContentUpdated.Raise();
        });
    co_await answered;
}

void DailyChallengeResourceManager::SortContent()
{
    std::ranges::stable_sort(m_data.Content, IsEarlier);
    const auto current =
        std::ranges::find(m_data.Content, ToDateStringBackend(Today()), &DailyChallengeContent::date);
    if (current != m_data.Content.end()) std::iter_swap(m_data.Content.begin(), current);
}

engine::Routine DailyChallengeResourceManager::DownloadPackages()
{
    SortContent();
    if (m_settings.UseLocalQpx) co_return;
    std::vector<DailyChallengeContent> months = m_data.Content;
    while (!months.empty())
    {
        auto next = std::ranges::find(months, m_wantedMonth, &DailyChallengeContent::date);
        if (next == months.end()) next = months.begin();
        const DailyChallengeContent month = *next;
        months.erase(next);
        co_await DownloadMissingPackage(month);
    }
    if (m_hasPackageFailed) Retry();
}

engine::Routine DailyChallengeResourceManager::DownloadMissingPackage(DailyChallengeContent content)
{
    if (!m_packages.HasVersion(content.date, content.updated_at))
        co_await DownloadPackage(std::move(content));
}

void DailyChallengeResourceManager::ForceUpdateContentForMonth(const std::string& month)
{
    const DailyChallengeContent* content = GetContentByDate(month);
    const bool isNeeded = content && !m_settings.UseLocalQpx && !m_packages.IsWaiting(month);
    if (m_isUpdating || !isNeeded || !ApplicationUtils::IsInternetConnection()) return;

    m_isUpdating = true;
    m_run = core::RoutineRunner::StartCor(DownloadAnew(*content));
}

engine::Routine DailyChallengeResourceManager::DownloadAnew(DailyChallengeContent content)
{
    co_await DownloadPackage(std::move(content));
    m_isUpdating = false;
}

engine::Routine DailyChallengeResourceManager::DownloadPackage(DailyChallengeContent content)
{
    std::shared_ptr<const core::IFallbackData> reason;
    int status = 0;
    const std::vector<std::string> mirrors = m_data.Cdn;
    for (const std::string& mirror : mirrors)
    {
        Analytics::DailyChallengeDownloadPackStart(content.date);
        WebRequest request =
            m_api.RequestResource(mirror, content.dc_path, m_packages.GetPath(content.date, content));
        m_package = request;
        co_await Watch(content.date, request);
        if (!request.IsDone())
        {
            request.Abort(); // or it would write over what the next one brings
            reason = std::make_shared<core::NetworkFallbackData>();
            status = 0;
            continue;
        }

        using Taken = DailyPackages::Taken;
        Taken taken =
            request.Outcome() == WebRequest::Result::DataProcessingError ? Taken::Failed : Taken::Damaged;
        if (request.Outcome() == WebRequest::Result::Success)
        {
            const auto isWhole = std::make_shared<std::optional<bool>>();
            m_packages.Check(content.date, content, common::PackageFiles::Content::Qpx,
                [isWhole](bool result) { *isWhole = result; });
            co_await engine::Until([isWhole] { return isWhole->has_value(); });
            taken = m_packages.Take(content.date, content, **isWhole);
        }
        if (taken <= Taken::Waits)
        {
            Analytics::DailyChallengeDownloadPackFinish(content.date, "");
            if (taken == Taken::InUse) OnQpxDownloaded.Raise(content.date);
            co_return;
        }
        if (taken == Taken::Failed)
        {
            reason = std::make_shared<core::StorageFallbackData>();
            break; // another mirror has no more room for it
        }

        auto failure = std::make_shared<core::ServerFallbackData>();
        failure->Url = request.Url();
        failure->Message = request.Error().empty() ? "no package" : request.Error();
        failure->ServerCode = status = request.ResponseCode();
        reason = std::move(failure);
    }
    FailPackage(content.date, std::move(reason), status);
}

/// Until it is done, or nothing more comes.
engine::Routine DailyChallengeResourceManager::Watch(std::string month, WebRequest request)
{
    constexpr double RequestProgressTimeoutSeconds = 3;
    const engine::Clock& clock = engine::Host::Current().WorldClock();
    double lastProgressAt = clock.Seconds();
    std::size_t bytes = 0;
    while (!request.IsDone() && clock.Seconds() - lastProgressAt <= RequestProgressTimeoutSeconds)
    {
        OnQpxDownloadProgressChanged.Raise(month, request.Progress());
        co_await engine::NextFrame();
        if (request.DownloadedBytes() <= bytes) continue;
        bytes = request.DownloadedBytes();
        lastProgressAt = clock.Seconds();
    }
}

const DailyChallengeContent* DailyChallengeResourceManager::GetContentByDate(const std::string& month) const
{
    const auto found = std::ranges::find(m_data.Content, month, &DailyChallengeContent::date);
    return found == m_data.Content.end() ? nullptr : &*found;
}

std::optional<platform::Bytes> DailyChallengeResourceManager::GetResourceBytes(
    const std::string& month, std::string_view name) const
{
    net::SingleResourceQpxPackageParser package;
    if (!m_packages.IsThere(month) || !package.Initialize(m_packages.GetPath(month), name)) return {};
    return package.TryGetResourceBytes();
}

PopupReason DailyChallengeResourceManager::DefineErrorPopup() const
{
    if (!ApplicationUtils::IsInternetConnection()) return PopupReason::no_internet;

    const auto today = Today().Calendar();
    const bool isWrongMonth =
        m_serverTime && (m_serverTime->month != today.Month || m_serverTime->year != today.Year);
    return isWrongMonth ? PopupReason::incorrect_date : PopupReason::no_content;
}

void DailyChallengeResourceManager::Fail(const core::IFallbackData& reason)
{
    m_isUpdating = false;
    Retry();
    OnDownloadError.Raise(DefineErrorPopup(), reason);
}

void DailyChallengeResourceManager::FailPackage(
    const std::string& month, std::shared_ptr<const core::IFallbackData> reason, int status)
{
    m_hasPackageFailed = true;
    if (m_reportedMonths.insert(month).second)
        Analytics::DailyChallengeDownloadPackFinish(month, status == 0 ? "timeout" : std::to_string(status));

    const bool isOutOfRoom = dynamic_cast<const core::StorageFallbackData*>(reason.get());
    DailyPackageFallbackData failure;
    failure.InternalFallBackData = std::move(reason);
    failure.Id = month;
    OnDownloadError.Raise(isOutOfRoom ? PopupReason::storage_full : DefineErrorPopup(), failure);
}

void DailyChallengeResourceManager::Retry()
{
    m_retry.Stop();
    m_retry = core::RoutineRunner::StartCor(DownloadLater(DelayBefore(m_attempts++)));
}

void DailyChallengeResourceManager::SaveData()
{
    m_dataProvider.SetValue(ResourceManagerDataKey, m_data);
}

} // namespace modules::daily_challenge
