#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Text.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/banner/DailyChallengePlayButton.h"
#include "ui/controls/ProgressRing.h"

namespace modules::daily_challenge
{

/// Today's level in the menu: plays it, goes on with it, or leads to the calendar when it is won. Without
/// this month's package it waits for that behind the game's loading screen.
class DailyChallengeBannerController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("DateText", &DailyChallengeBannerController::m_dateText);
        type("ButtonText", &DailyChallengeBannerController::m_buttonText);
        type("PlayExtension", &DailyChallengeBannerController::m_playExtension);
        type("Ring", &DailyChallengeBannerController::m_ring);
        type("ToPlay", &DailyChallengeBannerController::m_toPlay);
        type("Done", &DailyChallengeBannerController::m_done);
    }

    void Show();
    void Hide();
    void Subscribe();
    void Unsubscribe() { m_subscriptions.clear(); }

protected:
    void OnCreated() override;

private:
    void UpdateView();
    void CheckBannerState();

    void BannerClick();
    void WaitForPackage();
    void StopWaiting() { m_waiting.clear(); }
    void TellError(PopupReason reason);

    engine::ObjectRef<engine::Text> m_dateText;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_buttonText;
    engine::ObjectRef<DailyChallengePlayButton> m_playExtension;
    engine::ObjectRef<ui::ProgressRing> m_ring;
    std::vector<engine::ObjectRef<engine::Object>> m_toPlay; ///< what is seen until the level is won
    std::vector<engine::ObjectRef<engine::Object>> m_done;   ///< what is seen then

    DailyChallengeController* m_controller = nullptr;
    engine::Subscriptions m_changes; ///< of what it shows
    engine::Subscriptions m_subscriptions;
    engine::Subscriptions m_waiting;
};

} // namespace modules::daily_challenge
