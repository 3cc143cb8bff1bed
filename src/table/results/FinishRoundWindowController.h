#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "game/GameEvents.h"
#include "table/window/PopupView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct FinishRoundWindowSettings
{
    game::GameFinishedEventData Result;
    /// The next game can begin.
    ui::Action OnClosed;
};

/// One player's side of the result.
class FinishRoundPlayer final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Avatar", &FinishRoundPlayer::m_avatar);
        type("Score", &FinishRoundPlayer::m_score);
        type("WinnerParts", &FinishRoundPlayer::m_winnerParts);
        type("LoserPlate", &FinishRoundPlayer::m_loserPlate);
        type("Increase", &FinishRoundPlayer::m_increase);
        type("Doublets", &FinishRoundPlayer::m_doublets);
    }

    void Show(const engine::Sprite& avatar, int points, int increase, int doublets);

private:
    engine::ObjectRef<engine::Image> m_avatar;
    engine::ObjectRef<engine::Text> m_score;
    std::vector<engine::ObjectRef<engine::Object>> m_winnerParts;
    engine::ObjectRef<engine::Object> m_loserPlate;
    engine::ObjectRef<engine::Text> m_increase;
    engine::ObjectRef<engine::Text> m_doublets;
};

class FinishRoundWindowView final : public PopupView
{
public:
    static void Describe(auto& type)
    {
        PopupView::Describe(type);
        type("Title", &FinishRoundWindowView::m_title);
        type("User", &FinishRoundWindowView::m_user);
        type("Opponent", &FinishRoundWindowView::m_opponent);
        type("Doublets", &FinishRoundWindowView::m_doublets);
    }

    void ApplySettings(const game::GameFinishedEventData& result, bool areDoubletsShown);

private:
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<FinishRoundPlayer> m_user;
    engine::ObjectRef<FinishRoundPlayer> m_opponent;
    std::vector<engine::ObjectRef<engine::Object>> m_doublets;
};

/// Says who has won a game, while their match goes on.
class FinishRoundWindowController final : public ui::AbstractWindowController<FinishRoundWindowView>,
                                          public ui::IOpen<FinishRoundWindowSettings>
{
public:
    std::string ScreenId() const override { return "finish_round_popup"; }
    void Open(const FinishRoundWindowSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    void ContinueButtonOnClick();

    ui::Action m_yesAction;
};

} // namespace table
