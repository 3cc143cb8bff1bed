#include "modules/awards/screen/ChallengeCellView.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/awards/AwardTexts.h"
#include "modules/awards/AwardsAnalytics.h"

namespace modules::awards
{

void ChallengeCellView::SetData(AwardsManager& awards, const AwardChallengeModel& award)
{
    const bool isCompleted = award.RequiredValue > 0 && award.CurrentValue == award.RequiredValue;
    SetTitle(GetMonthLocalized(awards.GetMonthParam(award.AwardId)));
    m_completed->SetActive(isCompleted);
    m_progress->SetActive(!isCompleted);
    m_progressText->SetText(
        localization::TextOf("awards_challenges_progress", award.CurrentValue, award.RequiredValue));

    const float share =
        award.RequiredValue > 0 ? float(award.CurrentValue) / float(award.RequiredValue) : 0.f;
    const engine::Vector2 bar = m_line->Parent()->Place().Size();
    m_line->SetActive(share > 0 || awards.Settings.ShowProgressOnZero);
    m_line->Place().SetInsetAndSize(
        engine::Edge::Left, 0, std::clamp(share * bar.X, std::min(bar.Y, bar.X), bar.X));

    Picture().Image().SetColour(isCompleted ? engine::Colour() : m_locked);
    ShowPicture(awards, award.AwardId);
    m_clicked = m_button->Clicked.Subscribe([this, &awards, id = award.AwardId] { OnClick(awards, id); });
}

void ChallengeCellView::OnClick(AwardsManager& awards, std::uint32_t award)
{
    if (!Picture().IsPictureShown()) return;

    awards.AdapterChallenges.OpenCalendar(awards.GetYearParam(award), awards.GetMonthParam(award));
    awards.Sounds.SoundRequest(AwardsSoundPlacements::click);
    AwardsAnalytics::Action(AwardsAnalytics::AwardsActions::dc_calendar);
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::ChallengeCellView>;
