/*
 * Builds an effect of two systems from a template, once as a phone and once as a tablet, and
 * checks what Setup makes of one size.
 */
#include "ui/controls/ParticleSystemScaleSetter.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"

namespace ui
{

TEST_CASE("ParticleSystemScaleSetter: each system of an effect grows in its own way")
{
    for (const bool isTablet : {false, true})
    {
        engine::TestHost host;
        host.Running.State<engine::Screen>().SetModel(
            isTablet ? engine::Device::Tablet() : engine::Device::Phone());
        engine::DefineTemplate("effect", R"(<Object>
            <Object Name="Sparks"><ParticleSystem Duration="1"/><ParticleSystemLifetimeLerpParams
                Lifetime="5 1 10 2" PhoneShape="10 20" TabletShape="30 40"/></Object>
            <Object Name="Dust"><ParticleSystem Duration="1" Life="4"/></Object>
            <ParticleSystemScaleSetter Systems="Sparks, Dust" Scale="5 1 10 2"/></Object>)");
        engine::Object& effect = engine::MakeFromTemplate("effect", host.Make());
        // Beyond the second point the line goes on: 1 + (12.5 - 5) / (10 - 5) * (2 - 1) = 2.5.
        effect.Find<ParticleSystemScaleSetter>()->Setup(12.5f);
        CHECK(effect.Place().Scale().X == 2.5f);
        const auto& sparks = *effect.FindChild("Sparks")->Find<engine::ParticleSystem>();
        // The duration of 1 and the life from the line.
        CHECK(sparks.Seconds() == 1 + 2.5f);
        CHECK(sparks.Place().Size() == (isTablet ? engine::Vector2{30, 40} : engine::Vector2{10, 20}));
        // Dust has no parameters beside it, so its life stays 4.
        CHECK(effect.FindChild("Dust")->Find<engine::ParticleSystem>()->Seconds() == 1 + 4);
    }
}

} // namespace ui
