#include "modules/common/CountdownText.h"

#include "core/VTime.h"
#include "engine/Alarm.h"
#include "engine/Type.h"
#include "engine/canvas/Text.h"
#include "localization/TimeLeftText.h"

namespace modules::common
{

void CountdownText::SetWords(std::string keys, std::string provider)
{
    m_keys = std::move(keys);
    m_provider = std::move(provider);
}

void CountdownText::Start(engine::DateTime finish, bool staysAtZero)
{
    m_finish = finish;
    m_staysAtZero = staysAtZero;
    m_isRunning = true;
    m_root->SetActive(true);
    OnFrame();
}

void CountdownText::Hide()
{
    m_isRunning = false;
    m_root->SetActive(false);
}

void CountdownText::OnFrame()
{
    if (!m_isRunning) return;

    const double seconds = m_finish.SecondsSince(core::VTime::Now());
    m_text->SetText(
        localization::TimeLeftText(m_staysAtZero ? std::max(seconds, 0.0) : seconds, m_keys, m_provider));
    if (seconds > 0)
        return GetHost().State<engine::Alarm>().RingIn(localization::SecondsToNextTimeLeftText(seconds));

    m_isRunning = false;
    Finished.Raise();
}

} // namespace modules::common

template struct engine::Registered<modules::common::CountdownText>;
