#pragma once

#include "persistence/records/Fields.h"

#include <string>
#include <vector>

namespace modules::rewarded
{

/// What a video gives.
struct RewardedItem
{
    std::string Key;
    /// Of the advertisement.
    std::string Placement;
    /// After so many tries without a video the reward is given all the same; -1 for never. Without a pop-up,
    /// 1 gives it at once.
    int FreeAfter = -1;
    int CountRewards = 0;

    /// A pop-up comes before the video. Else it comes only when there is none.
    bool ShowPopup = false;
    std::string TitleKey;
    /// Shows this, or a text where there is none.
    std::string Sprite;
    bool WithCounter = false;
    std::string DescriptionLocalizationKey;
    std::string ButtonOkKey;
    std::string ButtonCancelKey;
    /// A template in place of picture and text.
    std::string CustomContent;
    /// Templates in place of the usual buttons, as high as they ask for. The first has a `RewardedAdButton`,
    /// the second a button with a text. They are silent: the game is asked for the sound.
    std::string CustomOkAdButton;
    std::string CustomCancelButton;
    /// With a price there is another button, which gives so many without a video. It takes no payment.
    std::string SpecialButton; ///< a template in place of that one, with a `RewardedSpecialButtonBase`
    int SpecialPrice = 0;
    int SpecialCountReward = 0;

    bool HasSpecialButton() const { return SpecialPrice > 0 || !SpecialButton.empty(); }
    bool HasCustomParts() const
    {
        return !CustomContent.empty() || !CustomOkAdButton.empty() || !CustomCancelButton.empty();
    }

    using Fields = std::tuple<persistence::Member<&RewardedItem::Key>,
        persistence::Member<&RewardedItem::Placement>, persistence::Member<&RewardedItem::FreeAfter>,
        persistence::Member<&RewardedItem::CountRewards>, persistence::Member<&RewardedItem::ShowPopup>,
        persistence::Member<&RewardedItem::TitleKey>, persistence::Member<&RewardedItem::Sprite>,
        persistence::Member<&RewardedItem::WithCounter>,
        persistence::Member<&RewardedItem::DescriptionLocalizationKey>,
        persistence::Member<&RewardedItem::ButtonOkKey>, persistence::Member<&RewardedItem::ButtonCancelKey>,
        persistence::Member<&RewardedItem::CustomContent>,
        persistence::Member<&RewardedItem::CustomOkAdButton>,
        persistence::Member<&RewardedItem::CustomCancelButton>,
        persistence::Member<&RewardedItem::SpecialButton>, persistence::Member<&RewardedItem::SpecialPrice>,
        persistence::Member<&RewardedItem::SpecialCountReward>>;
};

struct RewardedManagerSettings
{
    /// So long a pop-up looks for a video.
    int WaitSeconds = 7;
    std::vector<RewardedItem> RewardedItems;

    /// Null when there is none.
    RewardedItem* GetItemByKey(std::string_view key)
    {
        const auto item = std::ranges::find(RewardedItems, key, &RewardedItem::Key);
        return item == RewardedItems.end() ? nullptr : &*item;
    }

    using Fields = std::tuple<persistence::Member<&RewardedManagerSettings::WaitSeconds>,
        persistence::Member<&RewardedManagerSettings::RewardedItems>>;
};

/// Those of `settings/rewarded.json`.
RewardedManagerSettings LoadRewardedSettings();

} // namespace modules::rewarded
