#include "shell/emotions/EmotionsWindowController.h"

#include "engine/Host.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "table/board/BoardView.h"
#include "table/window/GameWindowView.h"
#include "ui/windows/UiSceneSettings.h"

namespace shell
{

namespace
{

constexpr int TitleKeyMaxValue = 14;
constexpr int ConfettiCount = 50;

} // namespace

void EmotionsWindowView::Prepare(
    int emotionIndex, const std::string& title, engine::Vector2 pivotPosition, ui::Action onAnimationFinished)
{
    m_emotion = engine::MakeFromTemplate(m_emotions.at(std::size_t(emotionIndex)), *m_emotionsParent)
                    .Find<ui::FaceAnimator>();
    m_titleText->SetText(title);
    m_pivot->Place().SetPosition(pivotPosition);
    m_onAnimationFinished = std::move(onAnimationFinished);
}

void EmotionsWindowView::ShowLogic(const ui::Action& onComplete)
{
    AbstractWindowView::ShowLogic(onComplete);
    m_confetti->Clear();
    m_confetti->Emit(ConfettiCount);
    if (m_emotion) m_emotion->PlayAnimation(m_onAnimationFinished);
}

void EmotionsWindowView::HideLogic(const ui::Action& onComplete)
{
    if (m_emotion) m_emotion->Owner().Destroy();
    AbstractWindowView::HideLogic(onComplete);
}

int EmotionsWindowController::ChooseEmotion() const
{
    const int count = GetViewAs().EmotionsLength();
    if (m_settings || count < 2) return m_settings ? m_settings->EmotionIndex : 0;

    engine::Random& chance = engine::Host::Current().ShowChance();
    if (m_prevEmotionIndex < 0) return chance.Range(0, count);
    return (m_prevEmotionIndex + chance.Range(1, count)) % count; // any other one
}

void EmotionsWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    m_prevEmotionIndex = ChooseEmotion();
    const int title = m_settings ? m_settings->TitleIndex
                                 : engine::Host::Current().ShowChance().Range(1, TitleKeyMaxValue + 1);
    m_settings.reset();

    const std::string titleKey = fmt::format("gamescreen_congratulation{}", title);
    const auto* game = Manager().GetView<table::GameWindowView>();
    const auto* board = game ? game->Board().BoardPlace().FindBelow<table::BoardView>() : nullptr;
    const engine::Vector3 middle = board ? board->Place().Position() : engine::Vector3();
    GetViewAs().Prepare(
        m_prevEmotionIndex, localization::TextOf(titleKey), {middle.X, middle.Y}, [this] { Leave(); });
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

/// The face may end before the window has come, and under a message that covers it.
void EmotionsWindowController::Leave()
{
    if (Manager().GetTop() == this)
        Manager().Back(1); // unlike a plain step back it never waits; unlike `Close` it tells the board
    else
        Manager().Close<EmotionsWindowController>();
}

std::shared_ptr<ui::UiSceneSettingsBase> EmotionsSceneSettings()
{
    const auto view = [](const std::string& name) {
        return ui::UiSceneSettingsLazy::DevicePrefabsLazy{.Views = {{name, "EmotionsWindowView"}}};
    };
    return std::make_shared<ui::UiSceneSettingsLazy>(
        view("shell/emotions_window"), view("shell/emotions_window_tablet"));
}

} // namespace shell

template struct engine::Registered<shell::EmotionsWindowView>;
