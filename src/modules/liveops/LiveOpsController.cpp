#include "modules/liveops/LiveOpsController.h"

#include "core/ApplicationUtils.h"
#include "modules/common/BannerType.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "net/GuardedCall.h"

namespace modules::liveops
{

LiveOpsController::LiveOpsController(const LiveOpsInitializationData& game)
    : m_game(game), m_progress(game.DataProvider, LiveOpsConstants::ProgressPrefix),
      m_statistics(game.DataProvider), m_api(game.AppId),
      m_config(
          game.DataProvider, m_api, [this] { return MakeQuery(); },
          [this](const LiveOpsConfig& config, LiveOpsSubControllerConfig::Loaded how)
          { Events.OnConfigLoaded(config, how.IsFromCache, how.IsChanged); },
          [](const core::IFallbackData& reason) { ReportLiveOpsFailure({}, reason); }),
      CommonProgress(game.DataProvider, game.App.InstallDate(),
          [this](const std::string& previousVersion)
          {
              m_config.ClearSavedConfig();
              if (core::ApplicationUtils::CompareVersions(previousVersion, "3.0.0") > 0)
                  MoveLiveOpsPackages();
          }),
      Resources(game.DataProvider, m_api, game.FreeSpace),
      Events({m_progress, CommonProgress, Resources, m_statistics, game.App, game.Awards, game.Ui,
          game.Windows, game.FreeSpace}),
      Levels(Events, game.App, game.DataProvider), Screens(Events, game.Windows),
      BannersAnalytics(Events, game.App), Sync(Events, CommonProgress, m_progress)
{
    BecomeInstance();
}

void LiveOpsController::Initialize(const std::string& deeplink)
{
    if (m_game.UpdateSavedConfig) m_config.ClearSavedConfig();
    Resources.Packages().ApplyUpdates();
    Resources.Packages().RemoveStrayFiles();
    ApplyDeeplink(deeplink);
    m_sessionChanged = m_game.App.SessionChanged().Subscribe([this] { AskAnew(); });
    net::CallGuarded(m_game.InitializedCallback);
    m_config.RequestCachedConfig();
    m_config.RequestConfig();
}

void LiveOpsController::AskAnew()
{
    m_config.OnSessionChanged();
    Resources.StartDownloadOnNewSession();
    Resources.LeaveSilentMirror();
}

/// A link may choose the event, as long as none runs.
void LiveOpsController::ApplyDeeplink(const std::string& deeplink)
{
    const auto link = common::DeepLink::Parse(deeplink);
    if (!link || !LiveOpsScreens::IsLiveOpsLink(*link) || CommonProgress.Data().CurrentEventId != -1) return;

    const auto id = link->NumberParameter<int>("eventid");
    if (id && !CommonProgress.IsEventFinished(*id)) CommonProgress.SetCurrentEventId(*id);
}

LiveOpsSubControllerBackendApi::EventsQuery LiveOpsController::MakeQuery() const
{
    LiveOpsSubControllerBackendApi::EventsQuery query{.CurrentEventId = Events.GetCurrentEventIdForBackend(),
        .BannerType = std::string(common::BannerType)};
    engine::Host::Current().Guard( // without the groups there are events all the same
        [&] { query.Group = m_game.AbProvider.GetGroup(LiveOpsConstants::AbTest).value_or(""); });
    return query;
}

} // namespace modules::liveops
