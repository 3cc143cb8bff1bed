#include "table/board/DiceSpriteAnimation.h"

#include "engine/Assets.h"
#include "engine/Type.h"

#include <nlohmann/json.hpp>

namespace table
{

namespace
{

constexpr float NearerByHeight = 0.01f;
// The shadow of a die in the air.
constexpr float ShadowDrop = 0.3f;
constexpr float ShadowVanishingHeight = 80;

} // namespace

void DiceSpriteAnimation::OnCreated()
{
    const auto film = nlohmann::json::parse(engine::ReadAsset("settings/throw_film.json"));
    for (const auto& [frames, name] : {std::pair(&m_film[0], "left"), std::pair(&m_film[1], "right")})
    {
        for (const auto& row : film.at(name))
        {
            const auto [x, y, turn, height, scale] = row.get<std::array<float, 5>>();
            frames->push_back({{x, -y}, turn, height, scale});
        }
        int touches = 0;
        for (std::size_t i = frames->size(); i-- > 0;)
        {
            (*frames)[i].TouchesLeft = touches;
            if (i > 0 && (*frames)[i].Height == 0 && (*frames)[i - 1].Height > 0) ++touches;
        }
    }
    Hide();
}

void DiceSpriteAnimation::Play(std::vector<DiceView*> dices, Look look, float delay, game::ThrowSteps steps)
{
    BeforePlay.Raise();
    m_running.Kill();
    m_dices = std::move(dices);
    m_look = look;
    const float scale = m_dices.front()->FullScale();
    Place().SetScale(scale);

    const float lastFrame = float(m_film[0].size() - 1);
    m_running = engine::Tween::Value(
        0, lastFrame, m_duration, [this](float time) { Show(time); }, engine::Ease::Linear)
                    .After(delay)
                    .TiedTo(*this)
                    .OnStart(
                        [this, onStart = std::move(steps.OnStart)]
                        {
                            for (DiceView* dice : m_dices)
                                dice->UpdatePosition();
                            onStart();
                        })
                    .OnComplete(
                        [this, onFrameBefore = std::move(steps.OnOneFrameBeforeFinish),
                            onFinish = std::move(steps.OnFinish)]
                        {
                            Hide();
                            onFrameBefore();
                            engine::Tween::Delay(0, onFinish).TiedTo(*this);
                        });
    if (m_isLocked) m_running.Pause();
}

void DiceSpriteAnimation::SetIsLocked(bool isLocked)
{
    m_isLocked = isLocked;
    if (!isLocked) m_running.Resume();
}

void DiceSpriteAnimation::Show(float time)
{
    const auto now = std::size_t(time);
    const float share = time - float(now);
    const float opacity = std::min(1.f, (time + 1) / float(m_fadeInFrames + 1));
    for (std::size_t i = 0; i < m_dices.size(); ++i)
    {
        const Frame& from = m_film[i][now];
        const Frame& to = m_film[i][std::min(now + 1, m_film[i].size() - 1)];
        ShowDice(i,
            {engine::Lerp(from.Ground, to.Ground, share), engine::Lerp(from.Turn, to.Turn, share),
                engine::Lerp(from.Height, to.Height, share), engine::Lerp(from.Scale, to.Scale, share),
                from.TouchesLeft},
            opacity);
    }
}

void DiceSpriteAnimation::ShowDice(std::size_t index, const Frame& frame, float opacity)
{
    const DiceView& dice = *m_dices[index];
    const float side = m_look.IsMirrored ? -1.f : 1.f;
    const engine::Vector2 ground = dice.Pivot().Centre() / dice.FullScale() +
                                   frame.Ground * engine::Vector2{side, m_look.IsFromAbove ? -1.f : 1.f};
    const auto place = [&](engine::Image& image, float height)
    {
        image.Owner().SetActive(true);
        image.Place().SetLocalPosition(
            engine::Vector3(ground + engine::Vector2{0, height}, -NearerByHeight * std::max(height, 0.f)));
        image.Place().SetRotation(-frame.Turn * side);
        image.Place().SetScale(frame.Scale);
    };
    engine::Image& face = *m_faces[index];
    place(face, frame.Height);
    face.SetSprite(dice.SpriteOf((dice.Side() - 1 + frame.TouchesLeft) % 6 + 1));
    face.SetColour(engine::Colour().WithAlpha(opacity));

    engine::Image& shadow = *m_shadows[index];
    place(shadow, -ShadowDrop * frame.Height);
    shadow.SetColour(engine::Colour().WithAlpha(opacity * (1 - frame.Height / ShadowVanishingHeight)));
}

void DiceSpriteAnimation::Hide()
{
    for (const auto& images : {m_faces, m_shadows})
        for (const auto& image : images)
            image->Owner().SetActive(false);
}

} // namespace table

template struct engine::Registered<table::DiceSpriteAnimation>;
