#pragma once

#include "modules/common/PackageFiles.h"
#include "modules/tournaments/BackendSingleResponse.h"
#include "modules/tournaments/TournamentsBundle.h"

namespace modules::tournaments
{

/// The package of the current tournament: what its screens look like, and its texts.
class TournamentsResources
{
public:
    explicit TournamentsResources(const TournamentsServices& services);
    ~TournamentsResources();

    using Callback = std::function<void(bool isThere)>;
    /// Calls back with true when all is there, with false when it doesn't come now: it may still follow.
    /// Never once it is asked anew, or has unloaded.
    void Load(const TournamentInfoResponse& tournament, Callback callback);
    void Unload();

    /// Null while there is none.
    const TournamentsBundleData* Data() const { return m_data ? &*m_data : nullptr; }
    const std::shared_ptr<ui::UiSceneSettingsBase>& SceneSettings() const { return m_sceneSettings; }

private:
    /// Those on the disk, as they are stored.
    struct CachedResources
    {
        std::vector<std::string> Resources;

        using Fields = std::tuple<persistence::Member<&CachedResources::Resources>>;
    };

    struct Request
    {
        std::string Resource;
        std::string Tournament; ///< its name
        Callback Done;
    };

    void DropThoseOfOtherVersion();
    void Open(std::shared_ptr<Request> request, const platform::Bytes& bytes);
    engine::Routine Install(std::shared_ptr<Request> request, platform::Bytes bytes);
    /// Whoever plays a tournament goes on with it when a newer package is of no use.
    bool TryInstallLast(const std::string& resource);
    bool TryInstall(const std::shared_ptr<core::ContentBundle>& bundle);
    void Finish(const std::shared_ptr<Request>& request, bool isThere);

    const TournamentsServices& m_services;
    const common::PackageFiles m_last{"com.vellmont.tournaments"}; ///< those that were in order
    CachedResources m_cached;
    std::shared_ptr<Request> m_request;
    engine::RoutineHandle m_opening;
    std::optional<TournamentsBundleData> m_data;
    std::shared_ptr<ui::UiSceneSettingsBase> m_sceneSettings;
};

} // namespace modules::tournaments
