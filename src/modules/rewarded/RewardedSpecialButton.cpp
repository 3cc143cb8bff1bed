#include "modules/rewarded/RewardedSpecialButton.h"

#include "engine/Type.h"

namespace modules::rewarded
{

void RewardedSpecialButton::Show(RewardedManager& manager)
{
    m_manager = &manager;
    const RewardedItem& item = manager.Item();
    m_label->SetText(fmt::format("Price: {} for {}", item.SpecialPrice, item.SpecialCountReward));
}

void RewardedSpecialButton::Subscribe()
{
    m_clicked = m_button->Clicked.Subscribe(
        [this]
        {
            m_manager->SendPopupAction(AnalyticsAction::custom_button);
            AcceptReward();
        });
}

} // namespace modules::rewarded

template struct engine::Registered<modules::rewarded::RewardedSpecialButton>;
