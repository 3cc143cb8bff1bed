#pragma once

#include "platform/WebTransfer.h"

typedef void CURL;
struct curl_slist;
struct curl_mime;

namespace platform
{

/// A transfer under way, on the network thread.
class RunningTransfer
{
public:
    /// Of an answer that goes into no file. Ours are far smaller; a host that goes on sending would end the
    /// program.
    static constexpr std::size_t MaxSizeInMemory = 64 << 20;

    /// A file's new content is written to `beside` first.
    RunningTransfer(std::shared_ptr<WebTransfer> transfer, std::filesystem::path beside);
    ~RunningTransfer();
    RunningTransfer(const RunningTransfer&) = delete;
    RunningTransfer& operator=(const RunningTransfer&) = delete;

    const std::shared_ptr<WebTransfer>& Transfer() const { return m_transfer; }
    const std::filesystem::path& Beside() const { return m_beside; }
    CURL* Handle() const { return m_handle; }

    /// What the library made of it; a file is in its place afterwards.
    WebTransfer::Answer Finish(int curlError);

private:
    void SetHeaders();
    void SetBody();

    bool IsForFile() const;
    /// False ends the transfer.
    bool Take(BytesView block);
    std::error_code WriteBeside(BytesView block);
    std::error_code PutFileInPlace();

    static std::size_t OnData(
        const std::uint8_t* data, std::size_t, std::size_t count, RunningTransfer* running);
    static std::size_t OnHeader(const char* data, std::size_t, std::size_t count, RunningTransfer* running);
    static int OnProgress(RunningTransfer* running, std::int64_t downloadSize, std::int64_t downloaded,
        std::int64_t uploadSize, std::int64_t uploaded);

    std::shared_ptr<WebTransfer> m_transfer;
    std::filesystem::path m_beside;
    CURL* m_handle;
    curl_slist* m_headers = nullptr;
    curl_mime* m_form = nullptr;
    WebTransfer::Answer m_answer;
    std::error_code m_dataError;
    bool m_isBesideThere = false;
};

} // namespace platform
