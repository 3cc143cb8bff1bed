/*
 * Checks that themed components recolour, show and hide their targets as the theme changes,
 * against two small themes made by the fixture. Each case makes objects on the test host, switches
 * themes through the manager and reads the targets back. Components may exist before the manager
 * does, so each case decides when to call Start.
 */
#include "engine/Template.h"
#include "themes/ThemesRun.h"
#include "themes/components/ThemedGraphics.h"
#include "themes/components/ThemedLists.h"

namespace themes
{

namespace
{

constexpr engine::Colour Day(1, 1, 0, 0.5f), Night(0, 0, 1, 0.5f);

struct ThemedTest : ThemesRun
{
    std::optional<ThemeManager> Manager;

    void Start()
    {
        // Both themes have the same keys, so a switch shows only in the values: theme 0 is Day
        // without a moon, theme 1 is Night with one.
        const auto theme = [](const char* name, engine::Colour colour, bool state) {
            return ThemeSettings{name, {{"Sky", {{"Sky", colour}}, {}, {{"HasMoon", state}}}}};
        };
        Manager.emplace(Data, ThemesCatalog{0, {theme("light", Day, false), theme("dark", Night, true)}});
    }
};

} // namespace

TEST_CASE("ThemedComponents: the colour of a key, once for each theme")
{
    ThemedTest test;
    engine::Object& object = test.Host.Make();
    auto& image = object.AddChild("Picture").Add<engine::Image>();
    auto& themed = object.Add<ThemedColorCommon>();
    themed.Key = "Sky";
    CHECK(image.GetColour() == engine::Colour()); // there are no themes yet
    test.Start();
    CHECK(image.GetColour() == Day);

    // Wiped by hand so that a second application would show: off and on again under the same theme
    // must leave it wiped.
    image.SetColour({});
    object.SetActive(false);
    object.SetActive(true);
    CHECK(image.GetColour() == engine::Colour());
    object.SetActive(false);
    // Disabling has dropped the subscription, so this change is caught up with only at the next
    // enabling.
    test.Manager->SetTheme(1);
    CHECK(image.GetColour() == engine::Colour());
    themed.UseAlpha = false;
    object.SetActive(true);
    // With UseAlpha off the image keeps its own alpha of 1 instead of Night's 0.5.
    CHECK(image.GetColour() == Night.WithAlpha(1));

    test.Host.Make().Add<ThemedColorCommon>();
    CHECK(test.Host.TakeErrors().size() == 1); // it has nothing to colour
}

TEST_CASE("ThemedComponents: lists theme what is added, and leave alone what is removed")
{
    ThemedTest test;
    test.Start();
    engine::Object& object = test.Host.Make();
    engine::Object& moon = test.Host.Make();
    auto& states = object.Add<ThemedStateList>();
    states.Add({moon, "HasMoon"});
    // An unknown key has no state, so the object stays active.
    states.Add({object, "NoSuchKey"});
    CHECK_FALSE(moon.IsActive());
    CHECK(object.IsActive());
    test.Manager->SetTheme(1);
    CHECK(moon.IsActive());
    states.Remove({moon, "HasMoon"});
    test.Manager->SetTheme(0);
    CHECK(moon.IsActive());

    auto& image = moon.Add<engine::Image>();
    object.Add<ThemedColorList>().Add({image, "Sky"});
    // UseAlpha is off by default in list elements, hence Day's colour with the image's own alpha.
    CHECK(image.GetColour() == Day.WithAlpha(1));
}

TEST_CASE("ThemedComponents: templates call colours by their keys")
{
    ThemedTest test;
    test.Start();
    engine::DefineTemplate("sky", R"(<Object><Image Colour="Sky"/></Object>)");
    engine::DefineTemplate("own_sky", R"(<Object Template="sky"><Image Colour="#112233"/></Object>)");
    engine::DefineTemplate("no_sky", R"(<Object><Image Colour="Sea"/></Object>)");
    engine::Object& parent = test.Host.Make();
    engine::Object& sky = engine::MakeFromTemplate("sky", parent);
    const engine::Object& copy = engine::Copy(sky, parent);
    const engine::Object& own = engine::MakeFromTemplate("own_sky", parent);
    CHECK_THROWS(engine::MakeFromTemplate("no_sky", parent));
    CHECK(sky.Find<engine::Image>()->GetColour() == Day);

    test.Manager->SetTheme(1);
    CHECK(sky.Find<engine::Image>()->GetColour() == Night);
    CHECK(copy.Find<engine::Image>()->GetColour() == Night);
    CHECK(own.Find<engine::Image>()->GetColour() == engine::Colour::FromHex(0x112233));
}

} // namespace themes
