#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/draw/SpriteLibrary.h"
#include "profile/UserProfileManager.h"
#include "table/buttons/UiAutocomplete.h"

namespace table
{

/// Counts how often autocomplete may still be used, and says when that costs a video. Within a game it is
/// paid once.
class UiAutoCompleteRewardedButton final : public UiAutocomplete
{
public:
    static void Describe(auto& type)
    {
        UiAutocomplete::Describe(type);
        type("Sign", &UiAutoCompleteRewardedButton::m_sign);
        type("Counter", &UiAutoCompleteRewardedButton::m_counter);
        type("Border", &UiAutoCompleteRewardedButton::m_border);
        type("VideoSprite", &UiAutoCompleteRewardedButton::m_videoSprite);
        type("PauseSprite", &UiAutoCompleteRewardedButton::m_pauseSprite);
        type("InfinitySprite", &UiAutoCompleteRewardedButton::m_infinitySprite);
    }

    void Show(bool isShown) override;

protected:
    void OnCreated() override;
    void OnEnableChanged(bool isEnabled, engine::Colour colour) override;
    void SetVisual(bool) override { UpdateCounter(); }

private:
    void UpdateCounter();

    engine::ObjectRef<engine::Image> m_sign;
    engine::ObjectRef<engine::Text> m_counter;
    engine::ObjectRef<engine::Graphic> m_border;
    engine::Sprite m_videoSprite;
    engine::Sprite m_pauseSprite;
    engine::Sprite m_infinitySprite;
    profile::UserProfileManager* m_profile = nullptr;
    engine::Subscriptions m_changes;
};

} // namespace table
