/*
 * Shows the offer, or the notice that there is no video, and passes the player's choice to the
 * manager. OnInit puts templates in place of the usual buttons, ShowLogic picks what is visible,
 * and OnSubscribe ties the buttons to the manager. A press locks the other controls and hands over
 * the function from ListenToAd, through which the states come back: they close the pop-up or
 * unlock it for another try. AfterHide tells the manager, which then unloads the scene.
 */
#include "modules/rewarded/RewardedPopup.h"

#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "localization/TextOf.h"

namespace modules::rewarded
{

using localization::TextOf;
using native_bridge::AdState;

namespace
{

/// Takes the place of a usual button, which stays hidden.
template <class Button>
void ReplaceRewardedButton(engine::ObjectRef<Button>& button, const std::string& templateName)
{
    engine::Object& usual = button->Owner();
    engine::Object& own = engine::MakeFromTemplate(templateName, *usual.Parent());
    own.SetSiblingIndex(usual.SiblingIndex());
    usual.SetActive(false);
    // The reference moves to the template's button, so whatever listens to it has to subscribe
    // after this.
    button = own.FindBelow<Button>();
}

} // namespace

void RewardedPopup::OnInit()
{
    m_manager = &core::Need<RewardedManager>();
    m_triesUsed = IsNoAd() ? 1 : 0; // the one that has led here
    const RewardedItem& item = m_manager->Item();
    if (!item.CustomOkAdButton.empty()) ReplaceRewardedButton(m_watchButton, item.CustomOkAdButton);
    if (!item.SpecialButton.empty()) ReplaceRewardedButton(m_specialButton, item.SpecialButton);
    if (item.CustomCancelButton.empty()) return;

    ReplaceRewardedButton(m_cancelButton, item.CustomCancelButton);
    // The old label belongs to the button that is now hidden.
    m_cancelLabel = m_cancelButton->Owner().FindBelow<engine::Text>();
}

void RewardedPopup::ShowLogic(const ui::Action& onComplete)
{
    const RewardedItem& item = m_manager->Item();
    // Without a video the notice wins over custom content. Of custom content, picture, description
    // and notice exactly one is shown: an offer with both a template and a sprite shows the
    // template.
    const bool isCustom = !IsNoAd() && !item.CustomContent.empty();
    const bool hasPicture = !isCustom && !item.Sprite.empty();
    m_custom->SetActive(isCustom);
    if (isCustom) engine::MakeFromTemplate(item.CustomContent, *m_custom);
    m_specialRow->SetActive(item.HasSpecialButton());
    m_specialButton->Show(*m_manager);
    m_offer->SetActive(!IsNoAd() && hasPicture);
    m_description->Owner().SetActive(!IsNoAd() && !isCustom && !hasPicture);
    m_noVideo->SetActive(IsNoAd());
    if (hasPicture) m_picture->SetSprite(engine::FindSprite(item.Sprite));
    m_counter->SetActive(item.WithCounter);
    m_watchButton->Show(*m_manager);
    AbstractWindowViewController::ShowLogic(
        [this, onComplete]
        {
            if (onComplete) onComplete();
            m_manager->TellPopupShown();
        });
}

void RewardedPopup::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    const RewardedItem& item = m_manager->Item();
    m_title->SetText(TextOf(IsNoAd() ? "noads_title" : item.TitleKey));
    m_count->SetText(TextOf("rewarded_rewards_count_mask", item.CountRewards));
    if (!item.DescriptionLocalizationKey.empty())
        m_description->SetText(TextOf(item.DescriptionLocalizationKey));
    m_cancelLabel->SetText(TextOf(IsNoAd() ? "noads_cancel_button" : item.ButtonCancelKey));
    m_watchButton->ShowTexts();
}

void RewardedPopup::OnSubscribe()
{
    m_subscriptions.Listen(m_watchButton->Clicked,
        [this]
        {
            // The other ways on are shut while the video is asked for; Unlock opens them again
            // when it brings no reward.
            m_cancelButton->SetIsInteractable(false);
            m_specialButton->SetLockState(true);
            m_manager->ShowReward(ListenToAd());
        });
    m_subscriptions.Listen(m_specialButton->RewardedAccepted,
        [this]
        {
            m_watchButton->LockWithoutChange();
            m_cancelButton->SetIsInteractable(false);
            m_manager->ShowBySpecial(ListenToAd());
        });
    m_subscriptions.Listen(m_specialButton->RequestFromButton,
        [this](const RewardedSpecialButtonBase::StateRequest& request)
        {
            request.NeedLockAdsButton ? m_watchButton->LockWithoutChange() : m_watchButton->Unlock();
            m_cancelButton->SetIsInteractable(!request.NeedLockCancelButton);
        });
    m_subscriptions.Listen(m_manager->OnAborted,
        [this]
        {
            m_specialButton->Cancel();
            Close();
        });
    m_subscriptions.Listen(m_watchButton->TryUsed, [this] { OnTryUsed(); });
    m_subscriptions.Listen(m_cancelButton->Clicked,
        [this]
        {
            m_manager->RequestSound(SoundPlacement::click);
            m_manager->SendPopupAction(AnalyticsAction::close);
            Close();
        });
    m_watchButton->Subscribe();
    m_specialButton->Subscribe();
    // Last, so that the listeners above are in place if the click takes effect at once.
    if (IsNoAd() && m_manager->NeedForceAttempt()) m_watchButton->ClickAutomatically();
}

RewardedManager::AdCallback RewardedPopup::ListenToAd()
{
    // The manager can hold this function longer than the pop-up lives, so the reference is tested
    // at each call.
    return [self = engine::ObjectRef(*this)](AdState state)
    {
        if (self) self->OnAdStateChanged(state);
    };
}

void RewardedPopup::OnUnsubscribe()
{
    m_subscriptions.clear();
    m_watchButton->Unsubscribe();
    m_specialButton->Unsubscribe();
}

void RewardedPopup::AfterHide()
{
    m_manager->TellPopupClosed();
}

void RewardedPopup::OnAdStateChanged(AdState state)
{
    switch (state)
    {
    case AdState::shown:
        return m_watchButton->LockWithoutChange();
    case AdState::completed:
        m_isCompleted = true;
        return;
    case AdState::closed:
        // `completed` comes before `closed`, so the flag tells a video watched to its end from one
        // broken off. After the latter an offer stays open for another try, while the no-video
        // notice closes either way.
        return m_isCompleted || IsNoAd() ? Close() : Unlock();
    case AdState::noads:
        return Unlock();
    default:
        return;
    }
}

void RewardedPopup::Unlock()
{
    m_cancelButton->SetIsInteractable(true);
    m_specialButton->SetLockState(false);
    m_watchButton->Unlock();
}

void RewardedPopup::OnTryUsed()
{
    const int freeAfter = m_manager->Item().FreeAfter;
    // With -1 the count isn't even raised. With 3 and the notice open, `m_triesUsed` starts at 1:
    // the first failed search makes it 2 and unlocks the button, the second makes it 3 and gives
    // the reward.
    if (freeAfter == -1 || ++m_triesUsed < freeAfter) return m_watchButton->Unlock();

    m_manager->GiveWithoutVideo();
    Close();
}

} // namespace modules::rewarded

template struct engine::Registered<modules::rewarded::RewardedPopup>;
