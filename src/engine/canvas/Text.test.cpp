/*
 * Checks Text through its public measurements on a TestHost: where the ink lies in a mirrored
 * window, how the common language changes the size, and that plain text keeps its letters. Values
 * are measured before and after a change, so a cache that wasn't dropped would show.
 */
#include "engine/canvas/Text.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/TextLanguage.h"

#include <doctest/doctest.h>

namespace engine
{

TEST_CASE("Text: reads as ever in a mirrored window, on the other side")
{
    TestHost host;
    Object& window = host.Make();
    window.Place().SetSize({200, 100});
    Object& object = window.AddChild("Label");
    object.Place().SetSize({100, 20});
    auto& text = object.Add<Text>();
    text.SetText("iL");
    text.SetHorizontal(HorizontalAlignment::Left);

    const auto worldInk = [&]
    {
        const Rect ink = text.Ink();
        const Vector2 a = object.Place().ToWorld() * Vector2{ink.X, ink.Y};
        const Vector2 b = object.Place().ToWorld() * Vector2{ink.X + ink.Width, ink.Y + ink.Height};
        // A flip swaps which corner lies on the left, hence minimum and maximum.
        return std::pair(std::min(a.X, b.X), std::max(a.X, b.X));
    };
    const auto [left, right] = worldInk();
    window.Place().SetScale({-1, 1, 1});
    const auto [mirroredLeft, mirroredRight] = worldInk();
    CHECK(mirroredRight - mirroredLeft == doctest::Approx(right - left));
    // Left-aligned in a label 100 wide around 0, the ink begins near -50; mirrored, it must end
    // near 50.
    CHECK(left < 0);
    CHECK(mirroredLeft > 0);
    window.Place().SetScale({1, 1, 1});
    CHECK(worldInk() == std::pair(left, right));
}

TEST_CASE("Text: follows the language of all texts")
{
    TestHost host;
    auto& text = host.Make().Add<Text>();
    text.SetText("12");
    // Measuring here fills the caches, so the later checks also prove that a new language drops
    // them.
    const Vector2 before = text.PreferredSize();
    DefineTemplate("western_digits", R"(<Object><Text Text="12" UseHinduIfPossible="false"/></Object>)");
    const auto& western = *MakeFromTemplate("western_digits", host.Make()).Find<Text>();
    // Turns "12" into "1234" only where Hindu digits are allowed, so width tells the two texts
    // apart.
    host.Running.State<TextLanguage>().Set("zh", [](std::string_view read, bool useHinduIfPossible)
        { return std::string(read) + (useHinduIfPossible ? "34" : ""); });
    CHECK(text.GetText() == "12");
    CHECK(text.PreferredSize().X > before.X);
    CHECK(text.PreferredSize().X > western.PreferredSize().X);
    CHECK(text.PreferredSize().Y > before.Y); // its rows stand further apart
    host.Running.State<TextLanguage>().Set("");
    CHECK(text.PreferredSize() == before);
}

TEST_CASE("Text: what players type reads as it stands, whatever the language")
{
    TestHost host;
    // Replaces whatever it is given, so a single call for the typed text would spoil the letter
    // count below.
    host.Running.State<TextLanguage>().Set(
        "ar", [](std::string_view, bool) { return std::string("something else"); });
    auto& typed = host.Make().Add<Text>();
    typed.SetPlain(true);
    typed.Place().SetSize({400, 30});
    typed.SetHorizontal(HorizontalAlignment::Left);
    typed.SetText("<size=40>7");
    const auto places = typed.LetterPlaces();
    // Ten characters, the would-be tag included, and one place for the text's end.
    REQUIRE(places.size() == 11);
    // The rectangle is 400 wide around 0, so its left edge is at -200.
    CHECK(places[0].Caret == -200);
    CHECK(places[10].Caret == doctest::Approx(-200 + typed.PreferredSize().X));

    typed.Place().SetScale({-1, 1, 1}); // on the other side there, and seen from that side
    const auto mirrored = typed.LetterPlaces();
    // In the object's own coordinates the row now runs backwards: its end is at -200 and its
    // beginning a text's width further right.
    CHECK(mirrored[10].Caret == doctest::Approx(-200));
    CHECK(mirrored[0].Caret == doctest::Approx(-200 + typed.PreferredSize().X));
}

} // namespace engine
