#include "net/vnetwork/VNetworkExecute.h"

#include "engine/EnumNames.h"
#include "engine/Host.h"
#include "net/vnetwork/VNetworkAnalytics.h"
#include "net/vnetwork/VNetworkHeaders.h"

namespace net
{

namespace
{

using Reason = VNetworkRequestFailedReason;

/// Of the answers that blame the caller, only this one may be another next time.
constexpr int RequestTimeoutCode = 408;

std::shared_ptr<DownloadHandler> MakeDownloadHandler(const VNetworkRequestModel& model)
{
    if (!model.DownloadHandlerProvider) return std::make_shared<DownloadHandler>();
    try
    {
        return model.DownloadHandlerProvider();
    }
    catch (...)
    {
        engine::LogCurrentException("No place for an answer");
        return nullptr;
    }
}

platform::WebRequest MakeEngineWebRequest(const VNetworkRequest& request)
{
    const std::string_view methods[] = {"GET", "POST", "DELETE"};
    platform::WebRequest made(request.Model.Url, std::string(methods[int(request.Type)]));
    for (const auto& section : request.Model.MultipartFormSections)
        made.AddFormSection(section);
    if (!request.Model.Data.empty()) made.SetBody(request.Model.Data);
    return made;
}

} // namespace

std::optional<platform::WebRequest> VNetworkExecute::MakeSendable(const VNetworkRequest& request) const
{
    std::optional<platform::WebRequest> sendable;
    engine::Host::Current().Guard(
        [&]
        {
            const VNetworkRequestModel& model = request.Model;
            platform::WebRequest made = MakeEngineWebRequest(request);
            if (VNetworkHeaders::AssignHeaders(made, model.Headers, m_appController, *model.HeaderStrategy))
                sendable = made;
        });
    return sendable;
}

void VNetworkExecute::ExecuteRequest(const VNetworkRequestPtr& request)
{
    const VNetworkRequestModel& model = request->Model;
    request->LastAttemptSeconds = 0;
    ++request->AttemptNumber;

    const auto sendable = MakeSendable(*request);
    if (!sendable)
        return m_requestFail(request, request->Failed(Reason::InvalidHeaders, "Invalid headers"), false);

    platform::WebRequest engineRequest = *sendable;
    request->DownloadHandler = MakeDownloadHandler(model);
    if (request->DownloadHandler && !request->DownloadHandler->File.empty())
        engineRequest.SaveTo(request->DownloadHandler->File);
    engineRequest.SetTimeout(std::ceil(model.TimeOutSeconds));
    request->TimeOutSecondsLast =
        model.TimeOutSeconds > 0 ? std::optional(model.TimeOutSeconds) : std::nullopt;
    request->EngineWebRequest = engineRequest;
    engineRequest.Send();
}

void VNetworkExecute::ProcessRequest(const VNetworkRequestPtr& request, float seconds)
{
    if (request->TimeOutSecondsLast) *request->TimeOutSecondsLast -= seconds;
    request->LastAttemptSeconds += seconds;

    platform::WebRequest& answer = *request->EngineWebRequest;
    if (!answer.IsDone())
    {
        if (!request->TimedOut()) return;
        answer.Abort();
        return Fail(request, request->Failed(Reason::TimeOut, "timeout"), true);
    }
    if (!request->DownloadHandler)
        return Fail(request,
            request->Failed(Reason::DownloadHandlerDisposed, "download handler was disposed"), false);

    switch (answer.Outcome())
    {
    case platform::WebRequest::Result::Success:
        // "Not modified" or a redirect without an address brings no file.
        return request->DownloadHandler->File.empty() || answer.ResponseCode() == 200
                   ? Finish(request)
                   : FailByProtocol(request);
    case platform::WebRequest::Result::DataProcessingError:
        if (HasSetting(VNetworkConfigSettings::UseAnalyticsOnDataProcessingError))
            VNetworkAnalytics::RequestError(answer);
        return Fail(request,
            request->Failed(Reason::DataProcessingError, answer.Error(), answer.ResponseCode()),
            HasSetting(VNetworkConfigSettings::UseRetryOnDataProcessingError));
    case platform::WebRequest::Result::ProtocolError:
        return FailByProtocol(request);
    default:
        return Fail(
            request, request->Failed(Reason::ConnectionError, answer.Error(), answer.ResponseCode()), true);
    }
}

void VNetworkExecute::Finish(const VNetworkRequestPtr& request)
{
    platform::WebRequest answer = *std::exchange(request->EngineWebRequest, {});
    const auto handler = std::exchange(request->DownloadHandler, nullptr);
    VNetworkRequestSucceedResult result{request->Model.Url, answer.ResponseHeaders(), answer.ResponseCode(),
        request->AttemptNumber - 1, request->LastAttemptSeconds, {}};
    if (!request->Model.DisposeDownloadHandlerAfterSuccess)
    {
        handler->Data = answer.TakeData();
        handler->Crc = answer.DataCrc();
        result.DownloadHandler = handler;
    }
    m_requestDone(request, result);
}

void VNetworkExecute::Fail(
    const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canTryRetry)
{
    request->EngineWebRequest.reset();
    request->DownloadHandler.reset();
    m_requestFail(request, result, canTryRetry);
}

void VNetworkExecute::FailByProtocol(const VNetworkRequestPtr& request)
{
    platform::WebRequest& answer = *request->EngineWebRequest;
    const int code = answer.ResponseCode();
    const bool canTryRetry = code == 0 || (code >= 500 && code < 600) || code == RequestTimeoutCode;
    const bool isLast = !canTryRetry || request->IsForceLastAttempt || !request->HasTries();
    auto result = request->Failed(Reason::ResponseCode, answer.Error(), code);
    if (isLast && !request->Model.DisposeDownloadHandlerAfterFailByProtocol)
    {
        result.DownloadHandler = request->DownloadHandler;
        result.DownloadHandler->Data = answer.TakeData();
    }
    Fail(request, result, canTryRetry);
}

} // namespace net
