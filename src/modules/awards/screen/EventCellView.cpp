#include "modules/awards/screen/EventCellView.h"

#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "modules/awards/AwardTexts.h"

namespace modules::awards
{

void EventCellView::SetData(AwardsManager& awards, const AwardEventModel& award)
{
    SetTitle(GetAwardLocalized(awards.Catalog, award.AwardId));
    m_time->SetText(GetCollectedDateTextLocalized(award));
    ShowCrown(awards.Settings, award.AdditionalParams);
    ShowPicture(awards, award.AwardId);
}

void EventCellView::ShowCrown(const AwardsManagerSettings& settings, const AdditionalParams& params)
{
    const std::uint32_t* const type = params.Find(CrownTypeKey);
    const std::uint32_t* const rank = params.Find(RankKey);
    // The number comes from a server, and may be larger than any kind.
    const CrownSettings* const crown =
        type && rank && *type > 0 && *type <= 0xFFFF ? settings.FindCrown(MedalSubType(*type)) : nullptr;
    m_crown->Owner().SetActive(crown != nullptr);
    if (!crown) return;

    m_crown->SetSprite(engine::FindSprite(crown->CrownSprite));
    m_rank->SetText(std::to_string(*rank));
    m_rank->SetColour(engine::ParseColour(crown->RankColor));
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::EventCellView>;
