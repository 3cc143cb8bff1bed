#include "modules/tournaments/TournamentsRequestManager.h"

namespace modules::tournaments
{

namespace
{

constexpr const char* TokenKey = "TournamentsUserToken";
constexpr const char* ResponseKey = "TournamentsSingleRequest";
constexpr const char* LastRequestKey = "TournamentsSingleRequestInfo";

} // namespace

TournamentsManagerData::TournamentsManagerData(persistence::IDataProvider& values)
    : Values(values), UserToken(values.GetValue(TokenKey, std::string())),
      SingleResponse(values.GetValue(ResponseKey, std::optional<BackendSingleResponse>())),
      LastRequest(values.GetValue(LastRequestKey, LastRequestData()))
{
}

void TournamentsManagerData::Save(bool atOnce) const
{
    Values.SetValue(TokenKey, UserToken);
    Values.SetValue(ResponseKey, SingleResponse);
    Values.SetValue(LastRequestKey, LastRequest);
    if (atOnce) Values.ForceSave();
}

void TournamentsManagerData::Clear()
{
    UserToken.clear();
    SingleResponse.reset();
    LastRequest = {};
    Save(true);
}

} // namespace modules::tournaments
