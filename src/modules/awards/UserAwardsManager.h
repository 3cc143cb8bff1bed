#pragma once

#include "engine/Routine.h"
#include "modules/awards/AwardsBackendController.h"
#include "modules/awards/AwardsDataManager.h"
#include "native_bridge/IVellAppController.h"

namespace modules::awards
{

/// Keeps the stored awards and those of the player's profile on the server alike: each gets what the other
/// one lacks.
class UserAwardsManager
{
public:
    UserAwardsManager(AwardsBackendController& backend, AwardsDataManager& data,
        const native_bridge::IVellAppController& app);
    ~UserAwardsManager() { m_sync.Stop(); }
    UserAwardsManager(const UserAwardsManager&) = delete;
    UserAwardsManager& operator=(const UserAwardsManager&) = delete;

    /// The profile has brought some, or news of some.
    engine::Event<UserAwardsManager> AwardsReceived;

    /// Once for each session, as soon as it is known who plays.
    void SyncAwards();
    /// Tells the profile of those that it lacks still. Whatever becomes of it, the next session tries again.
    void OnUserClaimedAwards(const std::vector<std::uint32_t>& ids);

private:
    engine::Routine AskWhenPlayerIsKnown();
    void OnUserAwardsReceived(const UserAwardsResponseModel& received);
    bool SyncRemoteAwardToLocal(const UserAwardsResponseAwardModel& award);
    UserClaimedAwardModel ToClaimed(const AwardModel& award) const;
    void OnSuccessPostUserClaimedAwards(
        const Array<UserClaimedAwardModel>& told, const Array<UserClaimedAwardModel>& taken);

    AwardsBackendController& m_backend;
    AwardsDataManager& m_data;
    const native_bridge::IVellAppController& m_app;
    engine::RoutineHandle m_sync;
};

} // namespace modules::awards
