#pragma once

#include "modules/liveops/screens/LiveOpsEventScreenBase.h"
#include "modules/liveops/screens/postcards/LiveOpsLevelPreviewController.h"
#include "modules/liveops/screens/postcards/LiveOpsPostcardScreenDynamicConfigurator.h"
#include "modules/liveops/screens/postcards/ParticleMaker.h"
#include "modules/liveops/screens/postcards/PostcardPlayButton.h"
#include "modules/liveops/screens/postcards/PostcardsViewer.h"
#include "ui/kit/PageDots.h"

namespace modules::liveops
{

/// An event of postcards. The player chooses a stamp and plays for it; a card without stamps is won, and the
/// next one arrives.
class PostcardScreen final : public LiveOpsEventScreenBase
{
public:
    static void Describe(auto& type)
    {
        LiveOpsEventScreenBase::Describe(type);
        type("Configurator", &PostcardScreen::m_configurator);
        type("Cards", &PostcardScreen::m_cards);
        type("Dots", &PostcardScreen::m_dots);
        type("DotsButton", &PostcardScreen::m_dotsButton);
        type("PlayButton", &PostcardScreen::m_playButton);
        type("PlayText", &PostcardScreen::m_playText);
        type("HidePreviewButton", &PostcardScreen::m_hidePreviewButton);
        type("Preview", &PostcardScreen::m_preview);
        type("Burst", &PostcardScreen::m_burst);
        type("Controls", &PostcardScreen::m_controls);
    }

protected:
    void OnInit() override;
    void ShowContent() override;
    void OnRewardsClaimed() override;
    void OnUnsubscribe() override;
    void HideLogic(const ui::Action& onComplete) override;

private:
    PostcardsContent MakeContent() const;
    /// What was won since the last visit. False when there is nothing to show.
    bool ShowRewards();
    engine::Routine ShowWin(int card, std::vector<LiveOpsRewardItem_v3> rewards);

    void OnMove(int card, bool isAnimated);
    void OnPlayButtonClick();
    void OnDotsClick();
    void OnLevelClick(PostcardLevelView& stamp);
    /// Of all that has no sound of its own.
    void SoundClick() const;
    void ChooseStamp(PostcardLevelView& stamp, bool isAnimated);
    /// The player wants to play the chosen stamp.
    void TryRun();

    engine::ObjectRef<LiveOpsPostcardScreenDynamicConfigurator> m_configurator;
    engine::ObjectRef<PostcardsViewer> m_cards;
    engine::ObjectRef<ui::PageDots> m_dots;
    engine::ObjectRef<engine::Button> m_dotsButton;
    engine::ObjectRef<engine::Button> m_playButton;
    engine::ObjectRef<PostcardPlayButton> m_playText;
    engine::ObjectRef<engine::Button> m_hidePreviewButton;
    engine::ObjectRef<LiveOpsLevelPreviewController> m_preview;
    engine::ObjectRef<ParticleMaker> m_burst;
    /// All but the way back: they wait while a full card has its moment.
    engine::ObjectRef<engine::CanvasGroup> m_controls;

    engine::ObjectRef<PostcardLevelView> m_selected;
    int m_playableCard = 0;   ///< the number of cards when nothing is left
    bool m_dotsLeadOn = true; ///< to the last card, then back
    /// A card is won, and the next one arrives once the player has seen the medal.
    bool m_isCardWon = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::liveops
