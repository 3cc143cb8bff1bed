#include "platform/NetworkThread.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>

namespace platform
{

namespace
{

/// Tells a stand-in for the services which transfer it answers, so that it may hold it back on virtual time.
constexpr std::string_view TransferNumberHeader = "x-transfer-number";

} // namespace

struct NetworkThread::Running
{
    explicit Running(std::shared_ptr<WebTransfer> transfer) : Transfer(std::move(transfer)) {}
    ~Running()
    {
        curl_easy_cleanup(Handle);
        curl_slist_free_all(Headers);
    }
    Running(const Running&) = delete;

    static std::size_t OnData(const char* data, std::size_t, std::size_t count, Running* running)
    {
        curl_off_t total = -1;
        curl_easy_getinfo(running->Handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
        running->Transfer->TotalBytes = total > 0 ? std::size_t(total) : 0;
        running->Transfer->DownloadedBytes += count;
        running->Answer.Data.insert(running->Answer.Data.end(), data, data + count);
        return count;
    }

    static std::size_t OnHeader(const char* data, std::size_t, std::size_t count, Running* running)
    {
        const std::string_view line(data, count);
        const std::size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) running->Answer.Headers.clear(); // of an answer that led elsewhere
        if (colon == line.npos) return count;

        std::string_view value = line.substr(colon + 1);
        const std::size_t begin = std::min(value.find_first_not_of(" \t"), value.size());
        const std::size_t end = value.find_last_not_of(" \t\r\n") + 1;
        value = value.substr(begin, std::max(begin, end) - begin);
        running->Answer.Headers[std::string(line.substr(0, colon))] = value;
        return count;
    }

    std::shared_ptr<WebTransfer> Transfer;
    CURL* Handle = curl_easy_init();
    curl_slist* Headers = nullptr;
    WebTransfer::Answer Answer;
};

NetworkThread::NetworkThread()
    : m_frame(m_host.StageReached.Subscribe(
          [this](engine::Host::Stage stage)
          {
              // What has arrived by now has been handed over.
              if (stage == engine::Host::Stage::Moving) CancelLate();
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
        Remove(m_running.begin()->first);
    curl_multi_cleanup(m_transfers);
}

void NetworkThread::Start(std::shared_ptr<WebTransfer> transfer)
{
    transfer->Job = m_host.Outstanding().Begin(fmt::format("{} {}", transfer->Method, transfer->Url));
    if (m_host.WorldClock().IsVirtual())
        transfer->Headers.push_back(fmt::format("{}: {}", TransferNumberHeader, transfer->Job->Number()));
    if (transfer->Timeout > 0)
    {
        transfer->Deadline = m_host.GameTime().RealNow() + transfer->Timeout;
        m_withTimeout.push_back(transfer);
    }
    Do([this, transfer = std::move(transfer)] { Add(transfer); });
}

void NetworkThread::Cancel(std::shared_ptr<WebTransfer> transfer, std::string error)
{
    transfer->Received = {WebRequest::Result::ConnectionError, 0, std::move(error), {}, {}};
    Do(
        [this, transfer = std::move(transfer)]
        {
            const auto running = std::ranges::find_if(
                m_running, [&](const auto& entry) { return entry.second->Transfer == transfer; });
            if (running != m_running.end()) Remove(running->first);
        });
}

void NetworkThread::CancelLate()
{
    const double now = m_host.GameTime().RealNow();
    const auto isOver = [](const auto& transfer)
    { return transfer->Received.Outcome != WebRequest::Result::InProgress; };
    std::erase_if(m_withTimeout, isOver);
    for (const auto& transfer : m_withTimeout)
        if (now >= transfer->Deadline) Cancel(transfer, std::string(WebRequest::TimeoutError));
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
    auto running = std::make_unique<Running>(transfer);
    CURL* handle = running->Handle;
    for (const std::string& header : transfer->Headers)
        running->Headers = curl_slist_append(running->Headers, header.c_str());
    running->Headers =
        curl_slist_append(running->Headers, "Expect:"); // else a body waits for an answer first

    curl_easy_setopt(handle, CURLOPT_URL, transfer->Url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 30L);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, running->Headers);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Running::OnData);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, running.get());
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &Running::OnHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, running.get());
    if (transfer->Method == "HEAD")
    {
        curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
    }
    else if (transfer->Method != "GET")
    {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer->Body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, transfer->Body.data());
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, transfer->Method.c_str());
    }
    m_running[handle] = std::move(running);
    curl_multi_add_handle(m_transfers, handle);
}

void NetworkThread::Remove(CURL* handle)
{
    curl_multi_remove_handle(m_transfers, handle);
    const auto running = m_running.extract(handle);
    running.mapped()->Transfer->Job.reset();
}

void NetworkThread::Finish(CURL* handle, int error)
{
    const auto transfer = m_running.at(handle)->Transfer;
    WebTransfer::Answer answer = std::move(m_running.at(handle)->Answer);
    long code = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
    answer.Code = int(code);
    answer.Outcome = WebRequest::Result::Success;
    if (error != CURLE_OK)
    {
        answer.Outcome = WebRequest::Result::ConnectionError;
        answer.Error = curl_easy_strerror(CURLcode(error));
    }
    else if (code >= 400)
    {
        answer.Outcome = WebRequest::Result::ProtocolError;
        answer.Error = fmt::format("The server answered with status {}", code);
    }
    const auto job = transfer->Job;
    Remove(handle);
    job->Finish(
        [transfer, answer = std::move(answer)]() mutable
        {
            if (transfer->Received.Outcome == WebRequest::Result::InProgress)
                transfer->Received = std::move(answer);
        });
}

} // namespace platform
