#include "modules/daily_challenge/DailyChallengeController.h"

#include "core/RoutineRunner.h"
#include "localization/LanguageDetector.h"
#include "modules/daily_challenge/FirstDayOfWeek.h"

namespace modules::daily_challenge
{

namespace
{

std::string CountryOf(const native_bridge::IVellUtils& utils)
{
    const auto languages = localization::LanguageDetector(utils).GetLanguages();
    return languages.empty() ? std::string() : languages.front().Country;
}

} // namespace

DailyChallengeController::DailyChallengeController(native_bridge::IVellAppController& app,
    const native_bridge::IVellAbController& groups, const native_bridge::IVellUtils& utils)
    : Data({}, m_dataProvider), Calendar(Data, OnDateChanged, FirstDayOfWeek(CountryOf(utils))),
      Cache(m_dataProvider), Api(app, groups),
      Resources(Data, Cache, m_dataProvider, Api, app, OnDateChanged),
      m_dateCheck(core::RoutineRunner::StartCor(CheckDate()))
{
}

engine::Routine DailyChallengeController::CheckDate()
{
    for (engine::DateTime today = Today();;)
    {
        co_await engine::NextFrame();
        if (today == Today()) continue;
        today = Today();
        OnDateChanged.Raise();
    }
}

} // namespace modules::daily_challenge
