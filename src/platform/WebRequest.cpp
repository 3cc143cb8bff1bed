/*
 * Fills a transfer that is shared with the network thread, hands it over in Send and reads the
 * answer back from it. What is to be sent has to be set before Send, since the setters take no
 * lock and don't look whether the transfer is under way. Progress comes from atomic counters, the
 * answer from what the main thread keeps in Received.
 */
#include "platform/WebRequest.h"

#include "platform/NetworkThread.h"

#include <algorithm>
#include <strings.h>

namespace platform
{

namespace
{

NetworkThread& WebRequestThread()
{
    return engine::Host::Current().State<NetworkThread>();
}

} // namespace

// "ETag" and "etag" compare as 0, so neither comes before the other and a map takes them for one
// key.
bool HeaderLess::operator()(const std::string& a, const std::string& b) const
{
    return strcasecmp(a.c_str(), b.c_str()) < 0;
}

WebRequest::WebRequest(const std::string& url, const std::string& method)
    : m_transfer(std::make_shared<WebTransfer>())
{
    m_transfer->Url = url;
    m_transfer->Method = method;
}

bool WebRequest::SetHeader(const std::string& name, const std::string& value)
{
    // Line breaks are refused, so a value can't begin another header. Bytes from 128 on pass in a
    // value but not in a name; as plain char they could be negative.
    const auto isSign = [](unsigned char letter) { return letter > ' ' && letter < 127 && letter != ':'; };
    const auto isText = [](unsigned char letter)
    { return letter == '\t' || (letter >= ' ' && letter != 127); };
    if (name.empty() || !std::ranges::all_of(name, isSign) || !std::ranges::all_of(value, isText))
        return false;

    // Setting "name" and then "Name" leaves the key "name" with the second value.
    m_transfer->Headers[name] = value;
    return true;
}

std::string WebRequest::Header(const std::string& name) const
{
    const auto found = m_transfer->Headers.find(name);
    return found == m_transfer->Headers.end() ? std::string() : found->second;
}

void WebRequest::SetBody(Bytes body)
{
    m_transfer->Body = std::move(body);
}

void WebRequest::AddFormSection(FormSection section)
{
    m_transfer->Form.push_back(std::move(section));
}

void WebRequest::SaveTo(std::filesystem::path file)
{
    m_transfer->File = std::move(file);
    // The files in use at this call are kept, even if others are set before Send.
    m_transfer->Files = CurrentFiles();
}

void WebRequest::SetTimeout(double seconds)
{
    m_transfer->Timeout = seconds;
}

void WebRequest::Send()
{
    WebRequestThread().Start(m_transfer);
}

void WebRequest::Abort()
{
    // A finished request keeps its outcome.
    if (!IsDone()) WebRequestThread().Cancel(m_transfer, "Request aborted");
}

WebRequest::Result WebRequest::Outcome() const
{
    return m_transfer->Received.Outcome;
}

float WebRequest::Progress() const
{
    return IsDone() ? 1 : m_transfer->Download.Progress();
}

float WebRequest::UploadProgress() const
{
    return IsDone() ? 1 : m_transfer->Upload.Progress();
}

std::size_t WebRequest::DownloadedBytes() const
{
    return m_transfer->Download.Done;
}

const std::string& WebRequest::Url() const
{
    return m_transfer->Url;
}

const std::string& WebRequest::Error() const
{
    return m_transfer->Received.Error;
}

int WebRequest::ResponseCode() const
{
    return m_transfer->Received.Code;
}

const WebHeaders& WebRequest::ResponseHeaders() const
{
    return m_transfer->Received.Headers;
}

const Bytes& WebRequest::Data() const
{
    return m_transfer->Received.Data;
}

Bytes WebRequest::TakeData()
{
    // Only the content goes; DataCrc still answers afterwards.
    return std::exchange(m_transfer->Received.Data, {});
}

std::uint32_t WebRequest::DataCrc() const
{
    return m_transfer->Received.Crc;
}

} // namespace platform
