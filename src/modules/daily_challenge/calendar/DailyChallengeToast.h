#pragma once

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "ui/kit/ToastController.h"

namespace modules::daily_challenge
{

/// Tells once in each showing of a window that a cup can't be had, and why, and goes by itself.
class DailyChallengeToast
{
public:
    using ToastType = DailyChallengeAnalytics::ToastType;
    using ToastScreen = DailyChallengeAnalytics::ToastScreen;

    DailyChallengeToast(ui::ToastController& view, ToastScreen screen) : m_view(view), m_screen(screen) {}
    ~DailyChallengeToast() { m_hideTimer.Kill(); }
    DailyChallengeToast(const DailyChallengeToast&) = delete;
    DailyChallengeToast& operator=(const DailyChallengeToast&) = delete;

    void OnShowScreen();
    void OnHideScreen();
    /// From now on the window takes taps.
    void Subscribe();
    void Unsubscribe();
    void OnToastRequest(ToastType type);
    /// No more in this showing.
    void Forgo() { m_told = {ToastType::error, ToastType::offline}; }
    void ApplyLocalization();

private:
    void Show(ToastType type);
    std::pair<std::string, std::string> Texts() const;

    ui::ToastController& m_view;
    ToastScreen m_screen;
    std::set<ToastType> m_told;
    bool m_isSubscribed = false;
    bool m_isRequested = false; ///< it waits for the window
    engine::Tween m_hideTimer;
};

} // namespace modules::daily_challenge
