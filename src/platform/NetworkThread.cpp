#include "platform/NetworkThread.h"

#include "engine/Alarm.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>

namespace platform
{

namespace
{

// For stand-ins of the services, on virtual time only: which transfer they answer, so that they may hold it
// back, and how late it is.
constexpr const char* TransferNumberHeader = "x-transfer-number";
constexpr const char* WorldTimeHeader = "x-world-time";
constexpr std::string_view NoNetworkError = "There is no network";

} // namespace

NetworkThread::NetworkThread()
    : m_frame(m_host.StageReached.Subscribe(
          [this](engine::Host::Stage stage)
          {
              // What has arrived by now has been handed over.
              if (stage == engine::Host::Stage::Moving) CancelHopeless();
          }))
{
    static const CURLcode isCurlReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (isCurlReady != CURLE_OK) throw std::runtime_error("The network library does not start");

    m_transfers = curl_multi_init();
    m_thread = std::thread([this] { Run(); });
}

NetworkThread::~NetworkThread()
{
    Do([this] { m_isEnding = true; });
    m_thread.join();
    while (!m_running.empty())
        Remove(m_running.begin()->first)->Transfer()->Job.reset();
    curl_multi_cleanup(m_transfers);
}

void NetworkThread::Start(std::shared_ptr<WebTransfer> transfer)
{
    if (!Application::Current().HasNetwork())
        return m_host.Queue().Post([this, transfer] { Cancel(transfer, std::string(NoNetworkError)); });

    m_started.push_back(transfer);
    transfer->Deadline = transfer->Timeout > 0 ? m_host.GameTime().RealNow() + transfer->Timeout
                                               : std::numeric_limits<double>::infinity();
    transfer->Job = m_host.Outstanding().Begin(fmt::format("{} {}", transfer->Method, transfer->Url));
    if (m_host.WorldClock().IsVirtual())
    {
        transfer->Headers[TransferNumberHeader] = std::to_string(transfer->Job->Number());
        transfer->Headers[WorldTimeHeader] = std::to_string(Surroundings::WorldTime().Ticks());
    }
    Do([this, transfer = std::move(transfer)] { Add(transfer); });
}

void NetworkThread::Cancel(std::shared_ptr<WebTransfer> transfer, std::string error)
{
    transfer->Received = {.Outcome = WebRequest::Result::ConnectionError, .Error = std::move(error)};
    Do(
        [this, transfer = std::move(transfer)]
        {
            const auto running = std::ranges::find_if(
                m_running, [&](const auto& entry) { return entry.second->Transfer() == transfer; });
            if (running != m_running.end()) Remove(running->first);
            transfer->Job.reset();
        });
}

void NetworkThread::CancelHopeless()
{
    const double now = m_host.GameTime().RealNow();
    const bool hasNetwork = Application::Current().HasNetwork();
    for (const auto& transfer : m_started)
    {
        if (transfer->Received.Outcome != WebRequest::Result::InProgress) continue;
        m_host.State<engine::Alarm>().RingIn(transfer->Deadline - now);
        if (!hasNetwork)
            Cancel(transfer, std::string(NoNetworkError));
        else if (now >= transfer->Deadline)
            Cancel(transfer, std::string(WebRequest::TimeoutError));
    }
    std::erase_if(m_started,
        [](const auto& transfer) { return transfer->Received.Outcome != WebRequest::Result::InProgress; });
}

void NetworkThread::Do(std::function<void()> task)
{
    {
        std::lock_guard lock(m_mutex);
        m_tasks.push_back(std::move(task));
    }
    curl_multi_wakeup(m_transfers);
}

void NetworkThread::Run()
{
    while (!m_isEnding)
    {
        std::vector<std::function<void()>> tasks;
        {
            std::lock_guard lock(m_mutex);
            tasks.swap(m_tasks);
        }
        for (const auto& task : tasks)
            task();

        int count = 0;
        curl_multi_perform(m_transfers, &count);
        while (const CURLMsg* message = curl_multi_info_read(m_transfers, &count))
            if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
        constexpr int LongestWait = 60'000;
        if (!m_isEnding) curl_multi_poll(m_transfers, nullptr, 0, LongestWait, nullptr);
    }
}

void NetworkThread::Add(std::shared_ptr<WebTransfer> transfer)
{
    // The name is the same in every run, so that what a crash has left there is written over; only who
    // downloads the same file at the same time gets another one.
    std::filesystem::path beside = PathBeside(transfer->File);
    const auto isTaken = [&](const auto& other) { return other.second->Beside() == beside; };
    for (int i = 2; !transfer->File.empty() && std::ranges::any_of(m_running, isTaken); ++i)
        beside = PathBeside(fmt::format("{}.{}", transfer->File.string(), i));
    auto running = std::make_unique<RunningTransfer>(std::move(transfer), std::move(beside));
    CURL* handle = running->Handle();
    m_running[handle] = std::move(running);
    curl_multi_add_handle(m_transfers, handle);
}

std::unique_ptr<RunningTransfer> NetworkThread::Remove(CURL* handle)
{
    curl_multi_remove_handle(m_transfers, handle);
    return std::move(m_running.extract(handle).mapped());
}

void NetworkThread::Finish(CURL* handle, int error)
{
    auto running = Remove(handle);
    const auto transfer = running->Transfer();
    auto answer = running->Finish(error);
    running.reset(); // with what is left of a failed download, before anybody hears of it
    std::exchange(transfer->Job, nullptr)
        ->Finish(
            [transfer, answer = std::move(answer)]() mutable
            {
                if (transfer->Received.Outcome == WebRequest::Result::InProgress)
                    transfer->Received = std::move(answer);
            });
}

} // namespace platform
