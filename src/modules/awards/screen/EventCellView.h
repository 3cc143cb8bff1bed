#pragma once

#include "modules/awards/screen/AwardsCell.h"

namespace modules::awards
{

/// A medal, and the day on which it was won. One of a tournament may have a crown with the player's place.
class EventCellView final : public AwardsCell
{
public:
    static void Describe(auto& type)
    {
        AwardsCell::Describe(type);
        type("Time", &EventCellView::m_time);
        type("Crown", &EventCellView::m_crown);
        type("Rank", &EventCellView::m_rank);
    }

    void SetData(AwardsManager& awards, const AwardEventModel& award);

private:
    void ShowCrown(const AwardsManagerSettings& settings, const AdditionalParams& params);

    engine::ObjectRef<engine::Text> m_time;
    engine::ObjectRef<engine::Image> m_crown;
    engine::ObjectRef<engine::Text> m_rank;
};

} // namespace modules::awards
