#include "engine/particles/ParticleSystem.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/SpriteLibrary.h"

namespace engine
{

namespace
{

/// The value at a share of the way through evenly spread ones.
template <class T>
T Along(const std::vector<T>& values, float share, T none)
{
    if (values.empty()) return none;

    const float place = share * float(values.size() - 1);
    const std::size_t before = std::min(std::size_t(place), values.size() - 1);
    const std::size_t after = std::min(before + 1, values.size() - 1);
    return Lerp(values[before], values[after], place - float(before));
}

} // namespace

void ReadValue(std::string_view text, Between& value, const ValueScope& scope)
{
    if (text.find(' ') != text.npos)
    {
        std::array<float, 2> numbers;
        ReadNumbers(text, numbers);
        value = {numbers[0], numbers[1]};
        return;
    }
    ReadValue(text, value.Min, scope);
    value.Max = value.Min;
}

void ReadValue(std::string_view text, Burst& value, const ValueScope&)
{
    std::array<float, 2> numbers;
    ReadNumbers(text, numbers);
    value = {numbers[0], numbers[1]};
}

void ReadValue(std::string_view text, ParticleSprites& value, const ValueScope& scope)
{
    ReadValue(text, value.All, scope);
    for (const Sprite& sprite : value.All)
        if (&sprite.Page() != &value.All.front().Page())
            throw std::runtime_error("the pictures of one particle system lie on one page");
}

void ParticleSystem::OnStarted()
{
    if (m_playsAtOnce) Play();
}

void ParticleSystem::Play()
{
    for (ParticleSystem* system : Owner().FindAllBelow<ParticleSystem>())
    {
        if (!std::exchange(system->m_isPaused, false)) system->m_time = system->m_toEmit = 0;
        system->m_isPlaying = true;
        system->m_lastPlace = system->Place().Position().XY();
        system->EmitFor(0);
    }
}

void ParticleSystem::Pause()
{
    for (ParticleSystem* system : Owner().FindAllBelow<ParticleSystem>())
        system->m_isPaused = system->m_isPlaying;
}

void ParticleSystem::Stop()
{
    for (ParticleSystem* system : Owner().FindAllBelow<ParticleSystem>())
        system->m_isPlaying = system->m_isPaused = false;
}

void ParticleSystem::Clear()
{
    for (ParticleSystem* system : Owner().FindAllBelow<ParticleSystem>())
    {
        system->m_particles.clear();
        system->MarkDirty();
    }
}

void ParticleSystem::Emit(int count)
{
    if (m_shape == ParticleShape::Sprite && m_shapePlaces.empty())
        m_shapePlaces = FindOpaquePlaces(m_shapeSprite);
    for (int i = 0; i < count; ++i)
        m_particles.push_back(MakeParticle());
    MarkDirty();
}

void ParticleSystem::SetShape(std::vector<Vector2> places)
{
    m_shape = places.empty() ? ParticleShape::Box : ParticleShape::Sprite;
    m_shapePlaces = std::move(places);
}

void ParticleSystem::OnFrame()
{
    if (m_isPaused || (!m_isPlaying && m_particles.empty())) return;

    const float seconds = GetHost().GameTime().Delta();
    for (Particle& particle : m_particles)
        Move(particle, seconds);
    std::erase_if(m_particles, [](const Particle& particle) { return particle.Age >= particle.Life; });
    if (m_isPlaying) EmitFor(seconds);
    MarkDirty();
}

void ParticleSystem::EmitFor(float seconds)
{
    const float before = seconds > 0 ? m_time : -1;
    m_time += seconds;
    int bursts = 0;
    for (const Burst& burst : m_bursts)
        if (burst.Time > before && burst.Time <= m_time) bursts += int(burst.Count);

    const Vector2 place = Place().Position().XY();
    m_toEmit += m_rate * seconds + m_rateByDistance * (place - m_lastPlace).Length();
    m_lastPlace = place;
    const int steady = int(m_toEmit);
    m_toEmit -= float(steady);
    Emit(steady + bursts);

    if (m_time < m_duration) return;
    m_isPlaying = m_isLooping;
    m_time = 0;
}

float ParticleSystem::Choose(Between range) const
{
    return GetHost().ShowChance().Range(range.Min, range.Max);
}

Vector2 ParticleSystem::ChoosePlace() const
{
    Random& chance = GetHost().ShowChance();
    const Rect box = Place().OwnRect();
    const auto inBox = [&box](Vector2 share) {
        return Vector2{box.X + share.X * box.Width, box.Y + share.Y * box.Height};
    };
    switch (m_shape)
    {
    case ParticleShape::Point:
        return {};
    case ParticleShape::Box:
        return inBox({chance.Share(), chance.Share()});
    case ParticleShape::Circle:
    {
        const float angle = chance.Range(0.f, 6.2831853f), radius = std::sqrt(chance.Share()) / 2;
        return inBox({0.5f + radius * std::cos(angle), 0.5f + radius * std::sin(angle)});
    }
    case ParticleShape::Edge:
    {
        const float way = chance.Share() * (box.Width + box.Height) * 2, share = chance.Share();
        if (way < box.Width * 2) return inBox({share, way < box.Width ? 0.f : 1.f});
        return inBox({way < box.Width * 2 + box.Height ? 0.f : 1.f, share});
    }
    case ParticleShape::Sprite:
        return m_shapePlaces.empty() ? Vector2{} : inBox(m_shapePlaces[chance.Index(m_shapePlaces.size())]);
    }
    return {};
}

ParticleSystem::Particle ParticleSystem::MakeParticle() const
{
    Random& chance = GetHost().ShowChance();
    const float direction = Choose(m_direction) * 0.017453293f;
    Particle particle{.Place = ChoosePlace(),
        .Speed = Vector2{std::cos(direction), std::sin(direction)} * Choose(m_speed),
        .Age = 0,
        .Life = Choose(m_life),
        .Size = Choose(m_size),
        .Rotation = Choose(m_rotation),
        .Spin = Choose(m_spin),
        .Tint = m_colours.empty() ? Colour() : m_colours[chance.Index(m_colours.size())],
        .Sprite = m_sprites.All.empty() ? 0 : chance.Index(m_sprites.All.size())};
    if (m_isInWorld) particle.Place = Place().ToWorld() * particle.Place;
    return particle;
}

void ParticleSystem::Move(Particle& particle, float seconds) const
{
    particle.Age += seconds;
    particle.Speed += m_gravity * seconds;
    const float share = std::min(particle.Age / particle.Life, 1.f);
    particle.Place += particle.Speed * (seconds * Along(m_speedOverLife, share, 1.f));
    particle.Rotation += particle.Spin * seconds;
}

void ParticleSystem::Draw(GraphicMesh& mesh)
{
    const Matrix toMesh = m_isInWorld ? mesh.ToWorld * Place().FromWorld() : mesh.ToWorld;
    for (const Particle& particle : m_particles)
    {
        const float share = particle.Age / particle.Life;
        const float size = particle.Size * Along(m_sizeOverLife, share, 1.f);
        const Colour tint = mesh.Tint * particle.Tint * Along(m_colourOverLife, share, Colour());
        const Matrix place = toMesh * Matrix::Place(particle.Place, particle.Rotation, {1, 1});
        if (m_sprites.All.empty() || !m_sprites.All[particle.Sprite])
        {
            AddBox(mesh.Vertices, place, {-size / 2, -size / 2, size, size}, tint, size / 2);
            continue;
        }
        const Sprite& sprite = m_sprites.All[particle.Sprite];
        mesh.Page = &sprite.Page();
        const float height = size * sprite.Size().Y / sprite.Size().X;
        AddPicture(mesh.Vertices, place, {-size / 2, -height / 2, size, height}, sprite, tint);
    }
    if (m_isAdditive)
        for (Vertex& vertex : mesh.Vertices)
            vertex.IsAdditive = true;
}

template struct Registered<ParticleSystem>;

} // namespace engine
