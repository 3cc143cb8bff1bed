#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/draw/Sprite.h"

#include <vector>

namespace engine
{

/// Numbers between which chance chooses; one stands for both.
struct Between
{
    float Min = 0;
    float Max = 0;
};

struct Burst
{
    float Time = 0;
    float Count = 0;
};

/// Where new particles appear, in the rectangle of the object.
enum class ParticleShape
{
    Point,
    Box,
    Circle,
    Edge,   ///< along the rectangle
    Sprite, ///< where the picture `ShapeSprite` isn't transparent
};

/// All are drawn from one page: pictures of another are refused.
struct ParticleSprites
{
    std::vector<Sprite> All;
};

/// Many small pictures that come, move and go: sparks, dust, confetti. Its colour tints them all.
class ParticleSystem final : public Graphic, public IEveryFrame
{
public:
    static void Describe(auto& type)
    {
        Graphic::Describe(type);
        type("Sprites", &ParticleSystem::m_sprites);
        type("IsAdditive", &ParticleSystem::m_isAdditive);
        type("PlaysAtOnce", &ParticleSystem::m_playsAtOnce);
        type("Duration", &ParticleSystem::m_duration);
        type("IsLooping", &ParticleSystem::m_isLooping);
        type("Rate", &ParticleSystem::m_rate);
        type("RateByDistance", &ParticleSystem::m_rateByDistance);
        type("Bursts", &ParticleSystem::m_bursts);
        type("Shape", &ParticleSystem::m_shape);
        type("ShapeSprite", &ParticleSystem::m_shapeSprite);
        type("IsInWorld", &ParticleSystem::m_isInWorld);
        type("Life", &ParticleSystem::m_life);
        type("Size", &ParticleSystem::m_size);
        type("Speed", &ParticleSystem::m_speed);
        type("Direction", &ParticleSystem::m_direction);
        type("Rotation", &ParticleSystem::m_rotation);
        type("Spin", &ParticleSystem::m_spin);
        type("Gravity", &ParticleSystem::m_gravity);
        type("Colours", &ParticleSystem::m_colours);
        type("ColourOverLife", &ParticleSystem::m_colourOverLife);
        type("SizeOverLife", &ParticleSystem::m_sizeOverLife);
        type("SpeedOverLife", &ParticleSystem::m_speedOverLife);
    }

    // With all systems below, which are parts of one effect.
    void Play();
    void Pause();
    /// Those that are there live on.
    void Stop();
    void Clear();

    void Emit(int count);
    /// Of a picture that isn't the program's own: shares of the object's size, where particles appear.
    void SetShape(std::vector<Vector2> places);
    /// Steadily, a second.
    void SetRate(float rate) { m_rate = rate; }
    /// Of new ones, in seconds.
    void SetLife(float seconds) { m_life = {seconds, seconds}; }
    Vector2 Gravity() const { return m_gravity; }
    void SetGravity(Vector2 gravity) { m_gravity = gravity; }
    bool IsPlaying() const { return m_isPlaying; }
    bool IsPaused() const { return m_isPaused; }
    int Count() const { return int(m_particles.size()); }
    /// From the start of a round until its last particle has gone.
    float Seconds() const { return m_duration + m_life.Max; }

    void OnFrame() override;
    void Draw(GraphicMesh& mesh) override;

protected:
    void OnStarted() override;

private:
    struct Particle
    {
        Vector2 Place; ///< of the object, or of the world
        Vector2 Speed;
        float Age;
        float Life;
        float Size;
        float Rotation;
        float Spin;
        Colour Tint;
        std::size_t Sprite;
    };

    void EmitFor(float seconds);
    Particle MakeParticle() const;
    Vector2 ChoosePlace() const;
    void Move(Particle& particle, float seconds) const;
    float Choose(Between range) const;

    ParticleSprites m_sprites;
    bool m_isAdditive = false;
    bool m_playsAtOnce = true;
    float m_duration = 1;
    bool m_isLooping = true;
    float m_rate = 0; ///< a second
    float m_rateByDistance = 0;
    std::vector<Burst> m_bursts;
    ParticleShape m_shape = ParticleShape::Point;
    std::string m_shapeSprite;
    bool m_isInWorld = false; ///< they stay behind when the object moves on
    Between m_life{1, 1};
    Between m_size{10, 10};
    Between m_speed;
    Between m_direction{0, 360}; ///< counter-clockwise from the right
    Between m_rotation;
    Between m_spin; ///< degrees a second
    Vector2 m_gravity;
    std::vector<Colour> m_colours; ///< one for each particle
    // Evenly spread over a life.
    std::vector<Colour> m_colourOverLife;
    std::vector<float> m_sizeOverLife;
    std::vector<float> m_speedOverLife;

    std::vector<Vector2> m_shapePlaces;
    std::vector<Particle> m_particles;
    bool m_isPlaying = false;
    bool m_isPaused = false;
    float m_time = 0;
    float m_toEmit = 0;
    Vector2 m_lastPlace;
};

} // namespace engine
