#include "platform/RunningTransfer.h"

#include <curl/curl.h>
#include <fmt/format.h>
#include <zlib.h>

namespace platform
{

RunningTransfer::RunningTransfer(std::shared_ptr<WebTransfer> transfer, std::filesystem::path beside)
    : m_transfer(std::move(transfer)), m_beside(std::move(beside)), m_handle(curl_easy_init())
{
    curl_easy_setopt(m_handle, CURLOPT_URL, m_transfer->Url.c_str());
    curl_easy_setopt(m_handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // The player's ids travel with it: never from a safe line to an open one.
    const bool isSafe = strncasecmp(m_transfer->Url.c_str(), "https:", 6) == 0;
    curl_easy_setopt(m_handle, CURLOPT_REDIR_PROTOCOLS_STR, isSafe ? "https" : "http,https");
    curl_easy_setopt(m_handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(m_handle, CURLOPT_MAXREDIRS, 30L);
    curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(m_handle, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, &RunningTransfer::OnData);
    curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(m_handle, CURLOPT_HEADERFUNCTION, &RunningTransfer::OnHeader);
    curl_easy_setopt(m_handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(m_handle, CURLOPT_XFERINFOFUNCTION, &RunningTransfer::OnProgress);
    curl_easy_setopt(m_handle, CURLOPT_XFERINFODATA, this);
    curl_easy_setopt(m_handle, CURLOPT_NOPROGRESS, 0L);
    if (!m_transfer->File.empty()) curl_easy_setopt(m_handle, CURLOPT_BUFFERSIZE, 256L * 1024);
    SetBody();
    SetHeaders();
}

RunningTransfer::~RunningTransfer()
{
    curl_easy_cleanup(m_handle);
    curl_slist_free_all(m_headers);
    curl_mime_free(m_form);
    if (m_isBesideThere) m_transfer->Files->Remove(m_beside);
}

void RunningTransfer::SetHeaders()
{
    const auto add = [&](const std::string& line) { m_headers = curl_slist_append(m_headers, line.c_str()); };
    for (const auto& [name, value] : m_transfer->Headers)
        add(value.empty() ? name + ";"
                          : fmt::format("{}: {}", name, value)); // that is how an empty one is sent
    const bool hasPlainBody = m_transfer->Method != "GET" && m_transfer->Method != "HEAD" && !m_form;
    if (hasPlainBody && !m_transfer->Headers.contains("Content-Type"))
        add("Content-Type: application/octet-stream");
    add("Expect:"); // else a body waits for an answer first
    curl_easy_setopt(m_handle, CURLOPT_HTTPHEADER, m_headers);
}

void RunningTransfer::SetBody()
{
    const std::string& method = m_transfer->Method;
    if (method == "GET") return;
    if (method == "HEAD")
    {
        curl_easy_setopt(m_handle, CURLOPT_NOBODY, 1L);
        return;
    }

    if (m_transfer->Body.empty() && !m_transfer->Form.empty())
    {
        m_form = curl_mime_init(m_handle);
        for (const WebRequest::FormSection& section : m_transfer->Form)
        {
            curl_mimepart* part = curl_mime_addpart(m_form);
            curl_mime_name(part, section.Name.c_str());
            curl_mime_data(part, reinterpret_cast<const char*>(section.Data.data()), section.Data.size());
            if (!section.FileName.empty()) curl_mime_filename(part, section.FileName.c_str());
            if (!section.ContentType.empty()) curl_mime_type(part, section.ContentType.c_str());
        }
        curl_easy_setopt(m_handle, CURLOPT_MIMEPOST, m_form);
    }
    else
    {
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_transfer->Body.size()));
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, m_transfer->Body.data());
    }
    if (method == "POST") return; // which becomes a GET when it is led elsewhere
    curl_easy_setopt(m_handle, CURLOPT_CUSTOMREQUEST, method.c_str());
    curl_easy_setopt(m_handle, CURLOPT_POSTREDIR, CURL_REDIR_POST_ALL); // else its body stays behind
}

std::size_t RunningTransfer::OnData(
    const std::uint8_t* data, std::size_t, std::size_t count, RunningTransfer* running)
{
    return running->Take({data, count}) ? count : 0;
}

std::size_t RunningTransfer::OnHeader(
    const char* data, std::size_t, std::size_t count, RunningTransfer* running)
{
    const std::string_view line(data, count);
    const std::size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) running->m_answer.Headers.clear(); // of an answer that led elsewhere
    if (colon == line.npos) return count;

    std::string_view value = line.substr(colon + 1);
    const std::size_t begin = std::min(value.find_first_not_of(" \t"), value.size());
    const std::size_t end = value.find_last_not_of(" \t\r\n") + 1;
    value = value.substr(begin, std::max(begin, end) - begin);
    running->m_answer.Headers[std::string(line.substr(0, colon))] = value;
    return count;
}

int RunningTransfer::OnProgress(RunningTransfer* running, std::int64_t downloadSize, std::int64_t downloaded,
    std::int64_t uploadSize, std::int64_t uploaded)
{
    WebTransfer& transfer = *running->m_transfer;
    transfer.Download.Total = std::size_t(downloadSize);
    transfer.Download.Done = std::size_t(downloaded);
    transfer.Upload.Total = std::size_t(uploadSize);
    transfer.Upload.Done = std::size_t(uploaded);
    return 0;
}

bool RunningTransfer::IsForFile() const
{
    long code = 0;
    curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &code);
    return !m_transfer->File.empty() && code >= 200 && code < 300;
}

bool RunningTransfer::Take(BytesView block)
{
    m_answer.Crc = std::uint32_t(crc32_z(m_answer.Crc, block.data(), block.size()));
    if (IsForFile())
        m_dataError = WriteBeside(block);
    else if (m_answer.Data.size() + block.size() > MaxSizeInMemory)
        m_dataError = std::make_error_code(std::errc::file_too_large);
    else
        m_answer.Data.insert(m_answer.Data.end(), block.begin(), block.end());
    return !m_dataError;
}

std::error_code RunningTransfer::WriteBeside(BytesView block)
{
    IFiles& files = *m_transfer->Files;
    if (m_isBesideThere) return files.Append(m_beside, block);

    if (const auto error = MakeFolders(files, m_beside.parent_path())) return error;
    m_isBesideThere = true;
    return files.Write(m_beside, block);
}

std::error_code RunningTransfer::PutFileInPlace()
{
    if (!m_isBesideThere)
        if (const auto error = WriteBeside({})) return error; // an empty one

    const auto error = m_transfer->Files->Rename(m_beside, m_transfer->File);
    m_isBesideThere = bool(error);
    return error;
}

WebTransfer::Answer RunningTransfer::Finish(int curlError)
{
    using Result = WebRequest::Result;
    if (curlError == CURLE_OK && IsForFile()) m_dataError = PutFileInPlace();
    if (m_dataError) return {Result::DataProcessingError, 0, m_dataError.message(), {}, {}};
    if (curlError != CURLE_OK)
        return {Result::ConnectionError, 0, curl_easy_strerror(CURLcode(curlError)), {}, {}};

    long code = 0;
    curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &code);
    m_answer.Code = int(code);
    m_answer.Outcome = code >= 400 ? Result::ProtocolError : Result::Success;
    if (code >= 400) m_answer.Error = fmt::format("The server answered with status {}", code);
    return std::move(m_answer);
}

} // namespace platform
