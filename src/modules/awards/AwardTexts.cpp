#include "modules/awards/AwardTexts.h"

#include "engine/EnumNames.h"
#include "engine/Strings.h"
#include "localization/TextOf.h"

#include <unicode/calendar.h>

namespace modules::awards
{

namespace
{

using localization::TextOf;
using Date = engine::DateTime::Fields;

Date ToHijri(engine::DateTime date)
{
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<icu::Calendar> calendar(icu::Calendar::createInstance(
        *icu::TimeZone::getGMT(), icu::Locale("en@calendar=islamic-civil"), error));
    if (U_FAILURE(error)) return date.Calendar();

    calendar->setTime(double((date.Ticks() - engine::DateTime::UnixEpochTicks) / 10'000), error);
    const Date hijri = {calendar->get(UCAL_YEAR, error), calendar->get(UCAL_MONTH, error) + 1,
        calendar->get(UCAL_DATE, error)};
    return U_FAILURE(error) ? date.Calendar() : hijri;
}

} // namespace

std::string GetLocalizedTab(AwardsTabType tab)
{
    const std::string key = "awards_tab_" + engine::ToLowerCase(engine::NameOf(tab));
    const std::string text = TextOf(key);
    return text.empty() ? key : text;
}

std::string GetAwardLocalized(const AwardsMetaManager& catalog, std::uint32_t award)
{
    const AwardsCatalogAwardMetaModel* meta = catalog.ProvideMeta(award);
    if (!meta) return {};
    if (meta->type == "tournaments") return TextOf("tournaments_award_key");

    const std::string* title = meta->localization.Find("title");
    return title ? *title : std::string();
}

std::string GetMonthLocalized(int month, MonthName form)
{
    const std::string key = fmt::format("month_{}_{:02}", form == MonthName::Full ? "full" : "short", month);
    return TextOf(key);
}

std::string GetCollectedDateTextLocalized(const AwardModel& award)
{
    const auto* texts = localization::LocalizationControllerBase::Instance();
    const bool isHijri = texts && texts->IsArabic() && texts->Provider().UseHijriCalendar();
    const Date date = isHijri ? ToHijri(award.ReceivedDate()) : award.ReceivedDate().Calendar();
    return TextOf("awards_date_mask", date.Day, date.Month, date.Year);
}

} // namespace modules::awards
