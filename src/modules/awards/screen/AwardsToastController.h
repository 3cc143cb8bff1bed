#pragma once

#include "modules/awards/AwardsManager.h"
#include "ui/kit/ToastController.h"

namespace modules::awards
{

/// Says once in each showing of the screen that awards can't be fetched, and goes by itself.
class AwardsToastController
{
public:
    AwardsToastController(AwardsManager& awards, ui::ToastController& toast)
        : m_awards(awards), m_toast(toast)
    {
    }
    ~AwardsToastController() { m_hideTimer.Kill(); }
    AwardsToastController(const AwardsToastController&) = delete;
    AwardsToastController& operator=(const AwardsToastController&) = delete;

    // Only what is seen counts.
    void SetAwardType(AwardsTabType type) { m_types = {type}; }
    void AddAwardType(AwardsTabType type) { m_types.insert(type); }

    void OnShowScreen();
    void OnHideScreen(bool animated);
    /// From now on the screen takes taps.
    void Subscribe();
    void Unsubscribe();
    void OnPictureFailed(AwardsTabType type);

private:
    void Show();

    AwardsManager& m_awards;
    ui::ToastController& m_toast;
    std::set<AwardsTabType> m_types;
    bool m_isListening = false;
    bool m_isSubscribed = false;
    /// It waits for the screen.
    bool m_isRequested = false;
    engine::Tween m_hideTimer;
};

} // namespace modules::awards
