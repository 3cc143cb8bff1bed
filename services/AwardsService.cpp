#include "services/AwardsService.h"

#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "modules/awards/LegacyAwards.h"
#include "persistence/ParseValue.h"
#include "services/ProfileService.h"
#include "services/Records.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace services
{

namespace
{

using namespace modules::awards;

constexpr std::string_view AwardMirrors[] = {"/awards/first/", "/awards/second/"};
constexpr const char* AwardsFolder = "services/awards/";

std::string AwardTitle(const nlohmann::json& titles, const GivenAward& award, const std::string& language)
{
    const auto found = titles.find(award.TitleKey());
    return found == titles.end() ? std::string() : found->value(language, found->value("en", std::string()));
}

AwardsCatalogAwardMetaModel MetaOf(const GivenAward& award, const std::string& title)
{
    AwardsCatalogAwardMetaModel meta{.award_id = award.Id, .type = award.Type};
    if (!title.empty()) meta.localization.Add("title", title);
    if (award.Month > 0)
    {
        meta.uiParams.Add("dc_month", std::to_string(award.Month));
        meta.uiParams.Add("dc_year", std::to_string(award.Year));
    }
    return meta;
}

} // namespace

AwardsService::AwardsService(ProfileService& profiles) : m_profiles(profiles)
{
    nlohmann::json::parse(engine::ReadAsset("services/awards/pictures.json")).get_to(m_pictures);
}

Reply AwardsService::Answer(const Request& request)
{
    if (request.Path == "/awards/api/v1/migrate") return Migrate(request);
    if (request.Path != "/awards/api/v1/awards") return Picture(request);

    const Catalog catalog = CatalogFor(request);
    if (request.Header("If-None-Match") == catalog.Tag) return {.Status = 304};
    return {.Body = catalog.Body, .Headers = {{"x-vell-etag", catalog.Tag}}};
}

AwardsService::Catalog AwardsService::CatalogFor(const Request& request)
{
    const std::string language = request.Header("accept-language");
    const bool hasHosts = request.Fault.What != Fault::Kind::NoHosts;
    std::lock_guard lock(m_mutex);
    Catalog& catalog = m_catalogs[language + (hasHosts ? "" : " without mirrors")];
    if (catalog.Week == WeekOf(request.Time)) return catalog;

    const auto titles = nlohmann::json::parse(engine::ReadAsset("services/awards/titles.json"));
    AwardsCatalogResponseModel response;
    if (hasHosts)
        for (const std::string_view mirror : AwardMirrors)
            response.cdn.push_back(fmt::format("{}{}", request.ServerUrl, mirror));
    for (const GivenAward& award : AwardsAround(request.Time))
    {
        const auto& [small, large] = m_pictures.at(award.Picture);
        response.content.push_back(
            {award.Picture, {small, large}, 1, MetaOf(award, AwardTitle(titles, award, language))});
    }
    catalog = {WeekOf(request.Time), RecordReply(response).Body, {}};
    catalog.Tag = fmt::format("{}-{:x}", language, std::hash<std::string>()(catalog.Body));
    return catalog;
}

/// It knows the cups, "0321" for March 2021.
Reply AwardsService::Migrate(const Request& request)
{
    AwardsMigrationRequestModel wanted;
    if (!persistence::DeserializeContainer(BytesOf(request.Body), wanted)) return {.Status = 400};

    AwardsMigrationResponseModel response;
    for (const std::string& id : wanted.legacy_awards_ids)
    {
        const int number = persistence::ParseValue<int>(id).value_or(0), month = number / 100;
        const auto date = engine::DateTime::From({2000 + number % 100, month, 1});
        if (id.size() == 4 && date)
            response.awards.push_back({AwardId(AwardGiver::DailyChallenge, MonthOf(*date)), id});
    }
    return RecordReply(response);
}

Reply AwardsService::Picture(const Request& request) const
{
    for (const std::string_view mirror : AwardMirrors)
    {
        if (!request.Path.starts_with(mirror)) continue;
        const std::string path = request.Path.substr(mirror.size());
        const std::size_t slash = path.find('/');
        const std::string kind = slash == path.npos ? std::string() : path.substr(slash + 1);
        if (!m_pictures.contains(path.substr(0, slash)) || (kind != "thumbnail" && kind != "full_screen"))
            break;
        return {.Body = engine::ReadAsset(
                    fmt::format("{}{}_{}.bundle", AwardsFolder, path.substr(0, slash), kind)),
            .IsContent = true};
    }
    return {.Status = 404};
}

void AwardsService::Tell(const std::vector<std::string>& words, engine::DateTime time)
{
    if (words != std::vector<std::string>{"trophies"}) return IService::Tell(words, time);

    constexpr MedalSubType Crowns[] = {
        MedalSubType::Gold, MedalSubType::Silver, MedalSubType::Bronze, MedalSubType::White};
    constexpr std::uint32_t WeeksApart = 15; // some stand on last year's shelf
    for (std::uint32_t place = 0; place < std::size(Crowns); ++place)
    {
        const std::uint32_t week = WeekOf(time) - 1 - place * WeeksApart;
        m_profiles.Give({AwardId(AwardGiver::Tournaments, week, place),
            std::uint64_t(core::ToUnixTimestamp64(StartOfWeek(week + 1))),
            {{CrownTypeKey, std::uint32_t(Crowns[place])}, {RankKey, place + 1}}});
    }
}

} // namespace services
