#include "ui/controls/VellEmojiElementBase.h"

#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "ui/controls/UiElementsController.h"

namespace ui
{

using engine::Tween;

namespace
{

constexpr float Height = 108;
constexpr float HeightWithSubText = 150;
constexpr float HiddenScale = 0.5f;
constexpr double PopDuration = 0.3; // seconds
constexpr double DelayBeforeParticles = 0.15;

} // namespace

void VellEmojiElementBase::Initialize(const VellEmojiData& data)
{
    const auto* controls = core::ProjectContext::GetInstance<UiElementsController>();
    Initialize(data, controls ? controls->Settings.Emojis.EmojisPrefabs : std::vector<std::string>());
}

void VellEmojiElementBase::Initialize(const VellEmojiData& data, std::vector<std::string> faces)
{
    m_data = data;
    m_faces = std::move(faces);
    m_text->SetText(data.Text);
    m_subText->SetText(data.SubText);
    m_subTextParent->SetActive(!data.SubText.empty());
    if (!data.FitEmojiInReferenceRect || !data.ReferenceRect) return Place().SetScale(1);

    const float height = data.SubText.empty() ? Height : HeightWithSubText;
    Place().SetSize(engine::Axis::Vertical, height);
    Place().SetScale(data.ReferenceRect->Place().Size().Y / height);
}

Tween VellEmojiElementBase::PlayAnimation(std::function<void()> onComplete)
{
    m_playing.Kill();
    if (m_emoji) m_emoji->Owner().Destroy(); // a new one begins as it was drawn
    m_emoji = nullptr;

    const auto index = std::size_t(m_data.EmojiId - 1);
    if (index >= m_faces.size()) return {};

    m_emoji = engine::MakeFromTemplate(m_faces[index], *m_emojiParent).Find<FaceAnimator>();
    m_playing = ShowAnimation().Append(m_emoji->PlayAnimation(std::move(onComplete))).Append(HideAnimation());
    m_playing.OnKill([this] { Owner().SetActive(false); }); // also when it is cut short
    return m_playing;
}

engine::Sequence VellEmojiElementBase::ShowAnimation()
{
    Owner().SetActive(true);
    m_root->Place().SetScale(HiddenScale);
    m_group->SetOpacity(0);
    const auto overshoot = engine::Ease::Bezier(0.4, 2.5, 0.53, 0.74);
    engine::Sequence show(*this);
    show.Append(Tween::Scale(m_root, 1, PopDuration, overshoot));
    show.Join(Tween::Fade(m_group, 1, PopDuration, overshoot));
    if (m_data.ShowParticles) show.Call(DelayBeforeParticles, [this] { m_particles->Play(); });
    return show;
}

engine::Sequence VellEmojiElementBase::HideAnimation()
{
    constexpr auto Both = engine::Ease::InOutSine;
    engine::Sequence hide(*this);
    hide.Append(Tween::Scale(m_root, HiddenScale, PopDuration, Both));
    hide.Join(Tween::Fade(m_group, 0, PopDuration, Both));
    return hide.Call([this] { Owner().SetActive(false); });
}

} // namespace ui

template struct engine::Registered<ui::VellEmojiElementBase>;
