#pragma once

#include "engine/canvas/Text.h"
#include "engine/particles/ParticleSystem.h"
#include "ui/controls/FaceMove.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

/// A choice of one's own; without it chance chooses.
struct EmotionsWindowSettings
{
    int EmotionIndex = 0;
    int TitleIndex = 1;
};

class EmotionsWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Emotions", &EmotionsWindowView::m_emotions);
        type("EmotionsParent", &EmotionsWindowView::m_emotionsParent);
        type("Title", &EmotionsWindowView::m_titleText);
        type("Pivot", &EmotionsWindowView::m_pivot);
        type("Confetti", &EmotionsWindowView::m_confetti);
    }

    int EmotionsLength() const { return int(m_emotions.size()); }
    /// What the next showing plays, around a place in the world.
    void Prepare(int emotionIndex, const std::string& title, engine::Vector2 pivotPosition,
        ui::Action onAnimationFinished);

protected:
    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;

private:
    /// Names of templates.
    std::vector<std::string> m_emotions;
    engine::ObjectRef<engine::Object> m_emotionsParent;
    engine::ObjectRef<engine::Text> m_titleText;
    engine::ObjectRef<engine::Object> m_pivot;
    engine::ObjectRef<engine::ParticleSystem> m_confetti;
    engine::ObjectRef<ui::FaceAnimator> m_emotion;
    ui::Action m_onAnimationFinished;
};

/// A face congratulates the player over the board, never the same one twice in a row, and closes by itself.
class EmotionsWindowController final : public ui::AbstractWindowController<EmotionsWindowView>,
                                       public ui::IOpen<EmotionsWindowSettings>
{
public:
    std::string ScreenId() const override { return "emotions_window"; }
    void Open(const EmotionsWindowSettings& settings) override { m_settings = settings; }

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override
    {
        Manager().SetOnEscape([] {});
    }
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    int ChooseEmotion() const;
    void Leave();

    std::optional<EmotionsWindowSettings> m_settings;
    int m_prevEmotionIndex = -1;
};

std::shared_ptr<ui::UiSceneSettingsBase> EmotionsSceneSettings();

} // namespace shell
