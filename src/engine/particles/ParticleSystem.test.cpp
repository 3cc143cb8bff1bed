#include "engine/particles/ParticleSystem.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/GraphicMesh.h"

namespace engine
{

namespace
{

/// The vertices' middle, and how many particles there are.
struct Cloud
{
    explicit Cloud(ParticleSystem& system)
    {
        GraphicMesh mesh{system.Place().ToWorld()};
        system.Draw(mesh);
        Count = int(mesh.Vertices.size()) / 4;
        for (const Vertex& vertex : mesh.Vertices)
            Middle += vertex.Position / float(mesh.Vertices.size());
    }

    int Count;
    Vector2 Middle;
};

ParticleSystem& MakeParticles(TestHost& host, const std::string& attributes)
{
    DefineTemplate("Particles", "<Object><ParticleSystem " + attributes + "/></Object>");
    Object& object = MakeFromTemplate("Particles", *host.Running.Scenes().Find());
    host.Frames();
    return *object.Find<ParticleSystem>();
}

} // namespace

TEST_CASE("ParticleSystem: a steady stream and bursts, as long as they live")
{
    TestHost host;
    ParticleSystem& stream = MakeParticles(host, R"(Rate="64" Life="0.5")");
    host.Run(2);
    CHECK(std::abs(stream.Count() - 32) <= 1);
    stream.Stop();
    host.Run(0.6);
    CHECK(stream.Count() == 0);

    ParticleSystem& bursts =
        MakeParticles(host, R"(Bursts="0 10, 0.5 20" IsLooping="false" Duration="1" Life="5")");
    CHECK(bursts.Count() == 10);
    host.Run(0.6);
    CHECK(bursts.Count() == 30);
    host.Run(1);
    CHECK_FALSE(bursts.IsPlaying());
    CHECK(bursts.Count() == 30);
    bursts.Clear();
    CHECK(bursts.Count() == 0);
}

TEST_CASE("ParticleSystem: particles fall, and stay in the world when their object moves on")
{
    TestHost host;
    ParticleSystem& falling =
        MakeParticles(host, R"(Bursts="0 1" IsLooping="false" Life="9" Gravity="0 -10")");
    host.Run(1);
    CHECK(Cloud(falling).Middle.Y == doctest::Approx(-5).epsilon(0.05));
    falling.Place().SetLocalPosition(Vector2{100, 0});
    CHECK(Cloud(falling).Middle.X == doctest::Approx(100));

    ParticleSystem& trail = MakeParticles(host, R"(RateByDistance="0.5" Life="9" IsInWorld="true")");
    trail.Place().SetLocalPosition(Vector2{100, 0});
    host.Frames();
    CHECK(Cloud(trail).Count == 50);
    trail.Place().SetLocalPosition(Vector2{100, 50});
    CHECK(Cloud(trail).Middle.Y == doctest::Approx(0));
}

} // namespace engine
