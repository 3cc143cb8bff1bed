#pragma once

#include "ui/kit/SlidedPopUp.h"

namespace modules::daily_challenge
{

struct DailyChallengeTutorialSettings : ui::PagesSettings
{
    int CurrentPage = 0;
};

/// Explains the calendar, when a player sees it first.
class DailyChallengeTutorialWindow final : public ui::SlidedPopUp<DailyChallengeTutorialSettings>
{
public:
    std::string ScreenId() const override { return "dc_tutorial"; }

protected:
    int StartIndex() const override { return Settings()->CurrentPage; }
    void RequestButtonSound() override;
    void SendOnBoardingStep(int, int) override {}
    void OnSubscribe() override;
    void PressButton() override;

private:
    bool m_isButtonHeard = false;
};

} // namespace modules::daily_challenge
