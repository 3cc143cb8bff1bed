#include "engine/Template.h"
#include "engine/TestHost.h"
#include "localization/GameTexts.h"
#include "localization/components/LocalizedRectTransform.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace localization
{

namespace
{

struct TextOfModule final : LocalizedSdfComponent
{
    void OnLanguageChange() override { TextField()->SetText(++Changes == 1 ? "first" : "second"); }

    int Changes = 0;
};

} // namespace

TEST_CASE("LocalizedSdfTextField: shows its key in the language and the font of the game")
{
    engine::TestHost host;
    engine::DefineTemplate("label",
        R"(<Object><Text Size="30" Text="?"/><LocalizedSdfTextField Key="common_done" FontStyle="BodyBold"/></Object>)");
    engine::Object& early = engine::MakeFromTemplate("label", host.Make());
    const auto& text = *early.Find<engine::Text>();
    const auto texts = MakeGameTexts({{"en"}});
    SdfFontsController fonts(*texts, LoadFontSettings(), nullptr);
    fonts.Initialize();
    CHECK(text.GetText() == "?");
    host.Frames(); // services that came before its first frame
    CHECK(text.GetText() == "Done");
    CHECK(text.FontSize() == 17);

    auto& field = *engine::MakeFromTemplate("label", host.Make()).Find<LocalizedSdfTextField>();
    auto& shown = *field.Owner().Find<engine::Text>();
    int changes = 0;
    const auto changed = field.Changed.Subscribe([&] { ++changes; });
    field.SetFontStyle(ProjectFontStyle::BodyBold);
    CHECK(changes == 0);
    field.SetFontStyle(ProjectFontStyle::Caption2Bold);
    field.SetKey("common_cancel");
    CHECK(changes == 2);
    CHECK(shown.FontSize() == 10.5f);
    CHECK(shown.GetText() == "Cancel");
    texts->SetLanguage("de");
    CHECK(shown.GetText() == "Abbrechen");
    shown.SetText("");
    texts->UpdateTextComponents();
    CHECK(shown.GetText() == "Abbrechen");

    engine::DefineTemplate("own_size",
        R"(<Object><Text Size="30"/><LocalizedSdfFont FontStyle="BodyBold" NeedUpdateFontStyleSettings="false"/></Object>)");
    CHECK(engine::MakeFromTemplate("own_size", host.Make()).Find<engine::Text>()->FontSize() == 30);
}

TEST_CASE("LocalizedSdfComponent: one that is about to go hears of no other texts")
{
    engine::TestHost host;
    const auto texts = MakeGameTexts({{"en"}});
    engine::Object& label = host.Make();
    label.Add<engine::Text>();
    const auto& shown = label.Add<TextOfModule>();
    texts->UpdateTextComponents();
    CHECK(shown.Changes == 2);
    label.Destroy();
    texts->UpdateTextComponents();
    texts->SetLanguage("de");
    CHECK(shown.Changes == 2);
}

TEST_CASE("LocalizedRectTransform: turned back in Arabic alone, however often the language changes")
{
    engine::TestHost host;
    const auto texts = MakeGameTexts({{"en"}});
    engine::DefineTemplate(
        "same_side", R"(<Object><LocalizedRectTransform NeedInversePosition="true"/></Object>)");
    engine::Object& sameSide = engine::MakeFromTemplate("same_side", host.Make());
    sameSide.Place().SetAnchoredPosition({50, 20});
    engine::Object& object = host.Make();
    object.Place().SetPivot({0.3f, 0.5f});
    object.Place().SetAnchoredPosition({50, 20});
    object.Add<LocalizedRectTransform>();
    for (int i = 0; i < 3; ++i)
    {
        texts->SetLanguage("ar");
        CHECK(object.Place().Scale() == engine::Vector3(-1, 1, 1));
        CHECK(object.Place().Pivot() == engine::Vector2{0.7f, 0.5f});
        CHECK(object.Place().AnchoredPosition() == engine::Vector2{50, 20});
        CHECK(sameSide.Place().AnchoredPosition() == engine::Vector2{-50, 20});
        texts->SetLanguage("en");
        CHECK(object.Place().Scale() == engine::Vector3(1, 1, 1));
        CHECK(object.Place().Pivot() == engine::Vector2{0.3f, 0.5f});
        CHECK(sameSide.Place().AnchoredPosition() == engine::Vector2{50, 20});
    }
}

} // namespace localization
