#include "modules/events_core/packages/CdnController.h"

#include "modules/common/ContentRequests.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "modules/events_core/packages/CdnResponse.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

void CdnController::RequestCdn()
{
    if (m_isUnderWay || !m_api.empty()) return;

    m_isUnderWay = true;
    m_requestId = m_network.RequestCdn([this](const EventsAnswer& answer) { OnCdnReceived(answer); });
}

void CdnController::OnCdnReceived(const EventsAnswer& answer)
{
    m_isUnderWay = false;
    m_api = ReadApi(answer);
    if (m_api.empty())
        CdnFailed.Raise();
    else
        CdnReceived.Raise();
}

std::vector<std::string> CdnController::ReadApi(const EventsAnswer& answer)
{
    using Reason = EventsCoreAnalytics::Reason;
    if (!answer)
    {
        EventsCoreAnalytics::DownloadError("cdn", answer.Reason, answer.Message, answer.Url);
        return {};
    }

    CdnResponse response;
    if (const auto outcome = persistence::DeserializeContainer(answer.Content->Data, response); !outcome)
    {
        EventsCoreAnalytics::GameHandledExceptionInternal(
            answer.Url, Reason::parse_error, "cdn", outcome.Error());
        return {};
    }
    if (!response.Success)
    {
        EventsCoreAnalytics::DownloadError("cdn", "Backend", TextOfErrors(response.Errors), answer.Url);
        return {};
    }

    std::vector<std::string>& api = response.Content.Api;
    common::KeepWebAddresses(api);
    if (api.empty())
        EventsCoreAnalytics::GameHandledExceptionInternal(
            answer.Url, Reason::no_data, "cdn", "Content.Api is empty");
    return api;
}

} // namespace modules::events_core
