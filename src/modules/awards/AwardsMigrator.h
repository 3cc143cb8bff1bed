#pragma once

#include "modules/awards/AwardsBackendController.h"
#include "modules/awards/AwardsDataManager.h"
#include "modules/awards/LegacyAwards.h"

namespace modules::awards
{

/// Takes over, once, the awards of versions before 2.0.0, which called them by texts: the server says which
/// they are. Where it can't tell, the next session asks again.
class AwardsMigrator
{
public:
    AwardsMigrator(AwardsDataManager& data, AwardsBackendController& backend)
        : m_data(data), m_backend(backend)
    {
    }

    /// Calls back when all that there was is taken over: inside the call, later, or not in this run.
    void Actualize(const persistence::IDataProvider& dataProvider, std::function<void()> onActualized);
    /// More of them are stored now. Those on their way come first.
    void ActualizeAgain(const persistence::IDataProvider& dataProvider);

private:
    void Take(const Array<AwardsMigrationResponseAwardModel>& known);
    void Finish();

    AwardsDataManager& m_data;
    AwardsBackendController& m_backend;
    AwardsManagerData m_legacy; ///< what is left to take over
    std::function<void()> m_onActualized;
    bool m_isAsking = false;
    const persistence::IDataProvider* m_more = nullptr; ///< asked for meanwhile
};

} // namespace modules::awards
