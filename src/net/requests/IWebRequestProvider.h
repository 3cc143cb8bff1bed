#pragma once

#include "net/requests/HeaderValidator.h"
#include "platform/WebRequest.h"

#include <functional>

namespace net
{

/// A request that was sent.
struct WebRequest
{
    std::int64_t Id = 0;
    platform::WebRequest EngineWebRequest;

    const std::string& Url() const { return EngineWebRequest.Url(); }
    float DownloadProgress() const { return EngineWebRequest.Progress(); }
    float UploadProgress() const { return EngineWebRequest.UploadProgress(); }
};

struct WebRequestResponse
{
    bool Success = false;
    /// After an error there is "responseCode" among them, too.
    platform::WebHeaders Headers;
    platform::Bytes Bytes;
    bool ClientTimedOut = false;
    bool ServerTimedOut = false;
    /// -1 when no answer was obtained.
    std::int64_t Code = 0;
    std::string Error;
    /// None when it was never sent.
    std::optional<net::WebRequest> WebRequest;

    std::string GetText() const { return {Bytes.begin(), Bytes.end()}; }
    /// Empty when there is none.
    std::string GetHeader(const std::string& key) const
    {
        const auto found = Headers.find(key);
        return found == Headers.end() ? std::string() : found->second;
    }
};

/// What a request may have besides its address.
struct WebRequestDetails
{
    RequestHeaders Headers;
    platform::Bytes Data;
    /// Else as the provider does it.
    std::optional<bool> UseGzipCompression;
    // In seconds; 0 for none.
    float FirstByteDownloadedTimeOutSeconds = 0;
    float DownloadedBytesChangedTimeoutSeconds = 0;
    /// Else the request goes without the headers that can't be sent.
    bool AbortOnIncorrectHeader = true;
};

/// Sends requests and hands every outcome to their callbacks, on the main thread.
class IWebRequestProvider
{
public:
    enum class RequestType
    {
        Get = 0,
        Post = 1,
        Put = 2,
        Delete = 3,
        Head = 4,
    };
    using Callback = std::function<void(const WebRequestResponse&)>;

    virtual ~IWebRequestProvider() = default;

    // None when it could not be sent: the callback has then been called. The time-out is in seconds.
    std::optional<WebRequest> Get(
        const std::string& url, int timeOut, Callback callback, WebRequestDetails details = {})
    {
        return Request(RequestType::Get, url, timeOut, std::move(callback), std::move(details));
    }
    std::optional<WebRequest> Head(
        const std::string& url, int timeOut, Callback callback, WebRequestDetails details = {})
    {
        return Request(RequestType::Head, url, timeOut, std::move(callback), std::move(details));
    }
    std::optional<WebRequest> Delete(
        const std::string& url, int timeOut, Callback callback, WebRequestDetails details = {})
    {
        return Request(RequestType::Delete, url, timeOut, std::move(callback), std::move(details));
    }
    std::optional<WebRequest> Post(
        const std::string& url, int timeOut, Callback callback, WebRequestDetails details = {})
    {
        return Request(RequestType::Post, url, timeOut, std::move(callback), std::move(details));
    }
    std::optional<WebRequest> Put(
        const std::string& url, int timeOut, Callback callback, WebRequestDetails details = {})
    {
        return Request(RequestType::Put, url, timeOut, std::move(callback), std::move(details));
    }

    /// No callback follows.
    virtual void Abort(std::int64_t requestId) = 0;
    virtual void AbortAll() = 0;

protected:
    virtual std::optional<WebRequest> Request(RequestType type, const std::string& url, int timeOut,
        Callback callback, WebRequestDetails details) = 0;
};

} // namespace net
