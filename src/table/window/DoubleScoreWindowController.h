#pragma once

#include "game/GameServices.h"
#include "sound/SoundType.h"
#include "table/window/DoubleScoreWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct DoubleScoreOffer
{
    game::DoubleScoreWindowSettings Settings;
    /// With the user's answer, or the computer's when the user has seen it. The pop-up is on its way out.
    std::function<void(bool isAccepted)> OnAnswered;
};

/// Nothing but an answer ends it.
class DoubleScoreWindowController final : public ui::AbstractWindowController<DoubleScoreWindowView>,
                                          public ui::IOpen<DoubleScoreOffer>
{
public:
    std::string ScreenId() const override { return "double_score_popup"; }
    void Open(const DoubleScoreOffer& offer) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    void Answer(sound::SoundType sound, bool isAccepted);
    void ShowAnswer(bool isAccepted);
    void Close(bool isAccepted);

    game::PlayerTypes m_offering = game::PlayerTypes::User;
    std::function<void(bool)> m_onAnswered;
    /// Of the computer, once it has answered.
    std::optional<bool> m_botAnswer;
    engine::Subscription m_botAnswered;
};

} // namespace table
