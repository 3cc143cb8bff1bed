#pragma once

#include "platform/Bytes.h"

#include <filesystem>
#include <map>
#include <memory>
#include <string>

namespace platform
{

struct WebTransfer;

/// Names of headers are the same in small and capital letters.
struct HeaderLess
{
    bool operator()(const std::string& a, const std::string& b) const;
};
using WebHeaders = std::map<std::string, std::string, HeaderLess>;

/// A request over HTTP with its answer. The transfer runs beside the main thread, whose frames see it
/// advance; all below is for the main thread. Copies mean the same request, and it goes on when nobody holds
/// it any more.
class WebRequest
{
public:
    enum class Result
    {
        InProgress,
        Success,
        ConnectionError,     ///< also a time-out, or when it was aborted
        ProtocolError,       ///< an answer with a status of 400 or more
        DataProcessingError, ///< the answer could not be stored
    };

    /// A part of a form, as browsers send it.
    struct FormSection
    {
        std::string Name;
        Bytes Data;
        std::string FileName;
        std::string ContentType;
    };

    static constexpr std::string_view TimeoutError = "Request timeout";

    explicit WebRequest(const std::string& url, const std::string& method = "GET");

    /// False for what HTTP can't carry: it is left out. A second one of the same name replaces the first.
    bool SetHeader(const std::string& name, const std::string& value);
    /// Empty when it isn't set.
    std::string Header(const std::string& name) const;
    void SetBody(Bytes body);
    /// Sent when there is no other body.
    void AddFormSection(FormSection section);
    /// The answer's content goes there, and replaces what was there when all of it has come. That of an error
    /// is kept here instead.
    void SaveTo(std::filesystem::path file);
    /// In real time, counted frame by frame. 0 means none.
    void SetTimeout(double seconds);

    void Send();
    void Abort();

    bool IsDone() const { return Outcome() != Result::InProgress; }
    Result Outcome() const;
    /// From 0 to 1; 0 while the length is not known.
    float Progress() const;
    float UploadProgress() const;
    std::size_t DownloadedBytes() const;

    const std::string& Url() const;
    /// Empty after a success.
    const std::string& Error() const;
    /// 0 without a whole answer.
    int ResponseCode() const;
    const WebHeaders& ResponseHeaders() const;
    const Bytes& Data() const;
    /// Without a copy; there is none afterwards.
    Bytes TakeData();
    /// CRC-32 of the answer's content, also of what went into a file.
    std::uint32_t DataCrc() const;

private:
    std::shared_ptr<WebTransfer> m_transfer;
};

} // namespace platform
