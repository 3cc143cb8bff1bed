/*
 * Ties the window of an offer to the manager that runs it. The manager holds the offer itself; the
 * window keeps a pointer to the manager and its own count of tries. Taps go to the manager, and
 * the states of the video return through the function from ListenToAd.
 */
#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Image.h"
#include "modules/rewarded/RewardedAdButton.h"
#include "modules/rewarded/RewardedSpecialButton.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace modules::rewarded
{

/// Says what a video gives, or that there is none at the moment.
class RewardedPopup final : public ui::AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Title", &RewardedPopup::m_title);
        type("Offer", &RewardedPopup::m_offer);
        type("Picture", &RewardedPopup::m_picture);
        type("Counter", &RewardedPopup::m_counter);
        type("Count", &RewardedPopup::m_count);
        type("Description", &RewardedPopup::m_description);
        type("NoVideo", &RewardedPopup::m_noVideo);
        type("WatchButton", &RewardedPopup::m_watchButton);
        type("CancelButton", &RewardedPopup::m_cancelButton);
        type("CancelLabel", &RewardedPopup::m_cancelLabel);
        type("Custom", &RewardedPopup::m_custom);
        type("SpecialRow", &RewardedPopup::m_specialRow);
        type("SpecialButton", &RewardedPopup::m_specialButton);
    }

    std::string ScreenId() const override { return "rewarded_popup"; }

protected:
    void OnInit() override;
    void ShowLogic(const ui::Action& onComplete) override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void AfterHide() override;

private:
    // Reads through `m_manager`, so it can't be called before OnInit has set that.
    bool IsNoAd() const { return m_manager->Reason() == OpenReason::no_ads; }
    void OnAdStateChanged(native_bridge::AdState state);
    /// What happens to a video that this pop-up has asked for.
    RewardedManager::AdCallback ListenToAd();
    // Counts a search that found nothing, and gives the reward once `FreeAfter` is reached.
    void OnTryUsed();
    void Unlock();
    void Close() { Manager().Close<RewardedPopup>(false); }

    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Object> m_offer;
    engine::ObjectRef<engine::Image> m_picture;
    engine::ObjectRef<engine::Object> m_counter;
    engine::ObjectRef<engine::Text> m_count;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Object> m_noVideo;
    // After OnInit this may refer to the button of a template, as may `m_cancelButton`,
    // `m_cancelLabel` and `m_specialButton`.
    engine::ObjectRef<RewardedAdButton> m_watchButton;
    engine::ObjectRef<engine::Button> m_cancelButton;
    engine::ObjectRef<engine::Text> m_cancelLabel;
    engine::ObjectRef<engine::Object> m_custom;
    engine::ObjectRef<engine::Object> m_specialRow;
    engine::ObjectRef<RewardedSpecialButtonBase> m_specialButton;
    RewardedManager* m_manager = nullptr;
    // Starts at 1 when a failed request opened the pop-up, otherwise at 0.
    int m_triesUsed = 0;
    // Set by `completed` and read at `closed`; nothing sets it back.
    bool m_isCompleted = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::rewarded
