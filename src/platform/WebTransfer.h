#pragma once

#include "engine/OutstandingWork.h"
#include "platform/WebRequest.h"

#include <atomic>
#include <vector>

namespace platform
{

/// A request, as the main thread and the network thread share it.
struct WebTransfer
{
    struct Answer
    {
        WebRequest::Result Outcome = WebRequest::Result::InProgress;
        int Code = 0;
        std::string Error;
        WebHeaders Headers;
        Bytes Data;
    };

    // Fixed when it is sent.
    std::string Url;
    std::string Method;
    std::vector<std::string> Headers;
    Bytes Body;
    double Timeout = 0;

    // The main thread's.
    double Deadline = 0;
    Answer Received;

    std::atomic<std::size_t> DownloadedBytes = 0;
    std::atomic<std::size_t> TotalBytes = 0;
    /// Kept while the transfer runs; the network thread's from the moment of sending.
    std::shared_ptr<const engine::OutstandingWork::Job> Job;
};

} // namespace platform
