#include "engine/Host.h"
#include "modules/tournaments/TournamentsRequestManager.h"

namespace modules::tournaments
{

namespace
{

constexpr int MaxRetryCount = 3;

/// Only what a header can carry.
std::string ErrorMessageFrom(std::string text)
{
    constexpr std::size_t LongestMessage = 256;
    text.resize(std::min(text.size(), LongestMessage));
    std::erase_if(text,
        [](char letter)
        {
            return letter != ' ' && !(letter >= '0' && letter <= '9') && !(letter >= 'A' && letter <= 'Z') &&
                   !(letter >= 'a' && letter <= 'z');
        });
    return text;
}

} // namespace

bool BackendErrorResponseController::RegisterFail(const net::WebRequestResponse& response)
{
    const auto code = NumberHeader(response, "responseCode");
    if (!code) return true; // the delay stands already

    LastErrorCode = int(*code);
    LastErrorMessage = ErrorMessageFrom(response.GetText());
    if (code == 0 || code == 502 || code == 504) return RetryLater();

    const auto time = NumberHeader(response, "X-Vell-Update-Time");
    if (!time)
    {
        m_currentRetry = MaxRetryCount - 1; // a long time
        return RetryLater();
    }
    if (code < 400 || code > 599) return false;
    m_currentRetry = 0;
    m_time.UpdateNextUpdateTimeStamp(*time);
    return true;
}

void BackendErrorResponseController::RegisterSuccess()
{
    m_currentRetry = 0;
    LastErrorCode = -1;
    LastErrorMessage.clear();
}

bool BackendErrorResponseController::RetryLater()
{
    struct Minutes
    {
        int From, To;
    };
    constexpr Minutes Delays[MaxRetryCount] = {{3, 5}, {10, 15}, {300, 359}};
    if (m_currentRetry == MaxRetryCount) return false;

    const auto [from, to] = Delays[m_currentRetry++];
    m_time.SetNextRequestDelay(engine::Host::Current().ShowChance().Range(from, to + 1) * 60);
    return true;
}

} // namespace modules::tournaments
