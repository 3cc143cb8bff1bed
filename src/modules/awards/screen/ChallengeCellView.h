#pragma once

#include "engine/canvas/Button.h"
#include "modules/awards/screen/AwardsCell.h"

namespace modules::awards
{

/// The cup of a month: in the shade, with the days that are won, until all of them are. It leads to the
/// month.
class ChallengeCellView final : public AwardsCell
{
public:
    static void Describe(auto& type)
    {
        AwardsCell::Describe(type);
        type("Locked", &ChallengeCellView::m_locked);
        type("Progress", &ChallengeCellView::m_progress);
        type("Line", &ChallengeCellView::m_line);
        type("ProgressText", &ChallengeCellView::m_progressText);
        type("Completed", &ChallengeCellView::m_completed);
        type("Button", &ChallengeCellView::m_button);
    }

    void SetData(AwardsManager& awards, const AwardChallengeModel& award);

private:
    void OnClick(AwardsManager& awards, std::uint32_t award);

    engine::Colour m_locked;
    engine::ObjectRef<engine::Object> m_progress;
    engine::ObjectRef<engine::Object> m_line;
    engine::ObjectRef<engine::Text> m_progressText;
    engine::ObjectRef<engine::Object> m_completed;
    engine::ObjectRef<engine::Button> m_button;
    engine::Subscription m_clicked;
};

} // namespace modules::awards
