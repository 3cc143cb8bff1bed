#pragma once

#include "engine/OutstandingWork.h"
#include "platform/WebRequest.h"
#include "platform/files/IFiles.h"

#include <algorithm>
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
        std::uint32_t Crc = 0;
    };

    // Fixed when it is sent.
    std::string Url;
    std::string Method;
    WebHeaders Headers;
    Bytes Body;
    std::vector<WebRequest::FormSection> Form;
    std::filesystem::path File;
    std::shared_ptr<IFiles> Files;
    double Timeout = 0;

    // The main thread's.
    double Deadline = 0;
    Answer Received;

    struct Counter
    {
        std::atomic<std::size_t> Done = 0;
        std::atomic<std::size_t> Total = 0; ///< 0 while it isn't known

        float Progress() const { return Total == 0 ? 0 : std::min(1.f, float(Done) / float(Total)); }
    };
    Counter Download;
    Counter Upload;
    /// Kept while the transfer runs; the network thread's from the moment of sending.
    std::shared_ptr<const engine::OutstandingWork::Job> Job;
};

} // namespace platform
