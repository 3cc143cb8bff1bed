#include "engine/Random.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/TestCanvas.h"
#include "run/DataFolder.h"

#include <fstream>

namespace engine
{

namespace
{

Quads RendererTestBox(const Matrix& toWorld, const Rect& box, Colour32 tint = {}, float radius = 0)
{
    Quads quads;
    AddBox(quads, toWorld, box, tint, radius);
    return quads;
}

/// Red above green above blue.
std::shared_ptr<Texture> RendererTestFlag()
{
    Picture picture(1, 3);
    for (int y = 0; y < 3; ++y)
    {
        picture.At(0, y)[y] = 255;
        picture.At(0, y)[3] = 255;
    }
    auto texture = std::make_shared<Texture>(std::move(picture));
    texture->SetFilter(TextureFilter::Sharp);
    return texture;
}

} // namespace

TEST_CASE("Renderer: what surfaces and masks cover")
{
    struct Case
    {
        std::string_view Name;
        std::function<void(DrawList&)> Add;
        std::string Cover;
    };
    const auto box = RendererTestBox;
    const auto all = box({}, {0, 0, 8, 6}, {}, 0);
    const Matrix diamond = Matrix::Place({4, 3}, 45, {1, 1});
    const Case cases[] = {
        {"a box between pixels",
            [&](DrawList& list) {
                list.AddQuads(box({}, {1, 1, 4.5f, 3}, {}, 0), {});
            },
            "........\n"
            "........\n"
            ".####5..\n"
            ".####5..\n"
            ".####5..\n"
            "........\n"},
        {"a round box",
            [&](DrawList& list) {
                list.AddQuads(box({}, {0, 0, 8, 6}, {}, 3), {});
            },
            ".69##96.\n"
            "6######6\n"
            "9######9\n"
            "9######9\n"
            "6######6\n"
            ".69##96.\n"},
        {"a turned box",
            [&](DrawList& list) {
                list.AddQuads(box(diamond, {-2, -2, 4, 4}, {}, 0), {});
            },
            "...44...\n"
            "..4##4..\n"
            ".4####4.\n"
            ".4####4.\n"
            "..4##4..\n"
            "...44...\n"},
        {"a shadow",
            [&](DrawList& list)
            {
                Quads quads;
                AddShadow(quads, {}, {2, 2, 4, 2}, {}, 1, 2);
                list.AddQuads(quads, {});
            },
            "........\n"
            ".133331.\n"
            ".367763.\n"
            ".367763.\n"
            ".133331.\n"
            "........\n"},
        {"a round mask",
            [&](DrawList& list) {
                list.AddQuads(all, {.Mask = list.AddMask({{}, {0, 0, 8, 6}, 3})});
            },
            ".69##96.\n"
            "6######6\n"
            "9######9\n"
            "9######9\n"
            "6######6\n"
            ".69##96.\n"},
        {"a turned mask in an upright one",
            [&](DrawList& list)
            {
                const MaskId outer = list.AddMask({{}, {0, 0, 4, 6}});
                list.AddQuads(all, {.Mask = list.AddMask({diamond, {-2, -2, 4, 4}}, outer)});
            },
            "...4....\n"
            "..4#....\n"
            ".4##....\n"
            ".4##....\n"
            "..4#....\n"
            "...4....\n"},
        {"a mirrored, stretched mask",
            [&](DrawList& list) {
                list.AddQuads(all, {.Mask = list.AddMask({{-2, 0, 0, 1, 8, 0}, {0, 0, 3, 5}, 0})});
            },
            "........\n"
            "..######\n"
            "..######\n"
            "..######\n"
            "..######\n"
            "..######\n"},
    };
    TestCanvas canvas(8, 6);
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        c.Add(canvas.List);
        CHECK(TestCanvas::Cover(canvas.Draw(), c.Cover) == c.Cover);
    }
}

TEST_CASE("Renderer: colours")
{
    const Material additive(Shader::Additive);
    const auto plain = [](Colour32 tint, const Material* material = nullptr)
    {
        return [=](DrawList& list) {
            list.AddQuads(RendererTestBox({}, {0, 0, 1, 1}, tint), {.Material = material});
        };
    };
    Material light(Shader::MultiplyThenOverlay);
    light.SetColour("_Color2", {0.5f, 0.5f, 0.5f, 0});
    Material multiplied = light;
    multiplied.SetColour("_Color1", {0.5f, 1, 0, 0.5f});
    Material overlaid = light;
    overlaid.SetColour("_Color2", {1, 0, 0.5f, 1});

    struct Case
    {
        std::string_view Name;
        std::function<void(DrawList&)> Add;
        std::array<int, 4> Colour;
    };
    const Case cases[] = {
        {"half transparent", plain({200, 100, 0, 128}), {100, 50, 50, 255}},
        {"additive",
            [](DrawList& list)
            {
                Quads quads = RendererTestBox({}, {0, 0, 1, 1}, {200, 100, 200, 128});
                for (Vertex& corner : quads)
                    corner.IsAdditive = true;
                list.AddQuads(quads, {});
            },
            {100, 50, 200, 255}},
        {"additive shader", plain({200, 100, 200, 128}, &additive), {100, 50, 200, 255}},
        {"neutral light", plain({200, 100, 0, 128}, &light), {100, 50, 50, 255}},
        {"multiplied by half", plain({200, 100, 40}, &multiplied), {150, 100, 20, 255}},
        {"overlaid", plain({200, 100, 40}, &overlaid), {255, 0, 40, 255}},
        {"overlaid under a mask",
            [&](DrawList& list)
            {
                const MaskId half = list.AddMask({{}, {0, 0, 0.5f, 1}});
                list.AddQuads(
                    RendererTestBox({}, {0, 0, 1, 1}, {200, 100, 40}), {.Material = &overlaid, .Mask = half});
            },
            {128, 0, 70, 255}},
        {"neutral light after another", plain({200, 100, 0, 128}, &light), {100, 50, 50, 255}},
        {"overlaid and half transparent", plain({200, 100, 40, 128}, &overlaid), {128, 0, 70, 255}},
    };
    TestCanvas canvas(1, 1);
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        c.Add(canvas.List);
        const Picture picture = canvas.Draw({0, 0, 100 / 255.0f});
        for (std::size_t i = 0; i < 4; ++i)
            CHECK(std::abs(picture.Pixels[i] - c.Colour[i]) <= 2);
    }
}

TEST_CASE("Renderer: a shader of one's own takes more coordinates")
{
    const Shader mixing{"Mixing",
        "vec4 Shade(vec4 picture, vec4 tint) { return vec4(mix(coordinates[0].rgb, coordinates[2].rgb, 0.5), "
        "1.0); }",
        true};
    const Material material(mixing);
    TestCanvas canvas(2, 1);
    const Quads left = RendererTestBox({}, {0, 0, 1, 1}, {10, 20, 30}),
                right = RendererTestBox({}, {1, 0, 1, 1});
    const std::vector<MoreCoordinates> coordinates(4, {{{1, 0, 0}, {}, {0, 1, 0}}});
    canvas.List.AddQuads(left, {});
    canvas.List.AddQuads(right, {.Material = &material}, coordinates);
    canvas.List.AddQuads(left, {});
    const Picture picture = canvas.Draw();
    CHECK(picture.At(0, 0)[1] == 20);
    CHECK(std::abs(picture.At(1, 0)[0] - 128) <= 1);
    CHECK(std::abs(picture.At(1, 0)[1] - 128) <= 1);
    CHECK(picture.At(1, 0)[2] == 0);
}

TEST_CASE("Renderer: letters grow and blur from their distance field")
{
    // Each pixel is one further inside than the one before; the edge lies between the fourth and the fifth.
    Texture page(TextureFormat::Grey, 8, 1);
    page.Update({0, 0, 8, 1}, std::array<std::uint8_t, 8>{16, 48, 80, 112, 144, 176, 208, 240});
    struct Case
    {
        float Growth;
        float Softness;
        std::string Cover;
    };
    const Case cases[] = {{0, 0, "....####\n"}, {2, 0, "..######\n"}, {-1, 4, "...1469#\n"}};
    TestCanvas canvas(8, 1);
    for (const Case& c : cases)
    {
        Quads quads;
        const LetterQuad letter{{0, 0, 4, 0.5f}, {0, 0, 1, 1}, {}, c.Growth / 2, c.Softness / 2, 4};
        AddLetters(quads, {2, 0, 0, 2, 0, 0}, {&letter, 1});
        canvas.List.AddQuads(quads, {.Letters = &page});
        CHECK(TestCanvas::Cover(canvas.Draw(), c.Cover) == c.Cover);
    }
}

TEST_CASE("Renderer: textures")
{
    TestCanvas canvas(2, 3);
    const auto draw = [&](std::shared_ptr<Texture> texture)
    {
        Quads quads;
        AddPicture(quads, {}, {0, 0, 2, 3}, Sprite(texture), {});
        canvas.List.AddQuads(quads, {.Page = texture.get()});
        return canvas.Draw();
    };
    const Picture flag = draw(RendererTestFlag());
    CHECK(flag.At(1, 0)[0] == 255);
    CHECK(flag.At(1, 1)[1] == 255);
    CHECK(flag.At(1, 2)[2] == 255);

    SUBCASE("what was drawn into one is seen upright")
    {
        const auto target = Texture::MakeTarget(2, 3);
        CHECK(draw(target).Pixels == std::vector<std::uint8_t>(24));
        Quads quads;
        const auto texture = RendererTestFlag();
        AddPicture(quads, {}, {0, 0, 1, 3}, Sprite(texture), {});
        canvas.List.AddQuads(quads, {.Page = texture.get()});
        canvas.Device.Draw(canvas.List, {}, *target);
        canvas.List.Clear();

        const Picture seen = draw(target);
        CHECK(seen.At(0, 0)[0] == 255);
        CHECK(seen.At(0, 2)[2] == 255);
        CHECK(seen.At(1, 0)[3] == 0);
    }
    SUBCASE("a part is changed after it was drawn")
    {
        const auto texture = std::make_shared<Texture>(TextureFormat::Colours, 2, 3);
        CHECK(draw(texture).At(1, 1)[3] == 0);
        texture->Update({1, 1, 1, 1}, std::array<std::uint8_t, 4>{10, 20, 30, 255});
        const Picture changed = draw(texture);
        CHECK(changed.At(1, 1)[2] == 30);
        CHECK(changed.At(0, 1)[3] == 0);
        CHECK_THROWS(texture->Update({2, 1, 1, 1}, std::array<std::uint8_t, 4>()));
    }
    SUBCASE("a destroyed one leaves nothing to draw")
    {
        const Sprite sprite(RendererTestFlag()), other = sprite;
        sprite.DestroyWithTexture();
        CHECK_FALSE(other);
    }
}

TEST_CASE(
    "Renderer: a picture keeps each of its pixels where they meet the screen's, and is smooth elsewhere")
{
    constexpr int Side = 12;
    Random random(1);
    Picture noise(Side, Side);
    for (std::uint8_t& value : noise.Pixels)
        value = std::uint8_t(random.Range(0, 256));
    for (std::size_t i = 3; i < noise.Pixels.size(); i += 4)
        noise.Pixels[i] = 255;
    const auto texture = std::make_shared<Texture>(noise);
    const auto mean = [](int a, int b) { return (a + b) / 2; };
    struct Case
    {
        std::string_view Name;
        Matrix ToWorld;
        std::function<int(int, int)> Red;
    };
    const auto red = [&](int x, int y) { return int(noise.At(x, y)[0]); };
    const Case cases[] = {
        {"in place", {}, red},
        {"mirrored", {-1, 0, 0, 1, Side, 0}, [&](int x, int y) { return red(Side - 1 - x, y); }},
        {"half a pixel further", {1, 0, 0, 1, 0.5f, 0},
            [&](int x, int y) { return mean(red(x - 1, y), red(x, y)); }},
        {"enlarged", {2, 0, 0, 2, -0.5f, -0.5f},
            [&](int x, int y) { return x % 2 == 0 && y % 2 == 1 ? red(x / 2, y / 2 + Side / 2) : -1; }},
    };
    TestCanvas canvas(Side, Side);
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        Quads quads;
        AddPicture(quads, c.ToWorld, {0, 0, Side, Side}, Sprite(texture), {});
        canvas.List.AddQuads(quads, {.Page = texture.get()});
        const Picture drawn = canvas.Draw();
        for (int y = 1; y < Side; ++y)
            for (int x = 1; x < Side - 1; ++x)
                if (const int wanted = c.Red(x, y); wanted >= 0)
                    REQUIRE(std::abs(drawn.At(x, y)[0] - wanted) <= 2);
    }
}

TEST_CASE("Renderer: neighbours with the same pages share a draw call")
{
    TestCanvas canvas(4, 4);
    const auto first = RendererTestFlag(), second = RendererTestFlag();
    Texture letters(TextureFormat::Grey, 8, 8);
    const Quads quads = RendererTestBox({}, {0, 0, 2, 2});
    const auto calls = [&](std::initializer_list<Paint> paints)
    {
        for (const Paint& paint : paints)
            canvas.List.AddQuads(quads, paint);
        const int before = canvas.Device.DrawCalls();
        canvas.Draw();
        return canvas.Device.DrawCalls() - before;
    };
    CHECK(calls({{.Page = first.get()}, {}, {.Letters = &letters}, {.Page = first.get()}}) == 1);
    CHECK(calls({{.Page = first.get()}, {.Page = second.get()}, {.Page = first.get()}}) == 3);
    const MaskId beside = canvas.List.AddMask({{}, {10, 10, 5, 5}});
    CHECK(calls({{.Page = first.get()}, {.Page = second.get(), .Mask = beside}, {.Page = first.get()}}) == 1);
}

TEST_CASE("Renderer: whatever changes and covers what, a picture drawn anew is the same as one drawn whole")
{
    struct Thing
    {
        Matrix ToWorld;
        Rect Box;
        Colour32 Tint;
        float Radius = 0;
        std::shared_ptr<Texture> Page;
        bool IsMasked = false;
        bool IsGradient = false;
    };
    Random random(2);
    // Motley sheets with a transparent edge. The large one hides what lies below it.
    const auto makeSheet = [&](int width, int height)
    {
        PixelLevels levels(width, height, 4);
        for (int y = 5; y < height - 5; ++y)
            for (int x = 5; x < width - 5; ++x)
                for (int i = 0; i < 4; ++i)
                    levels.At(0).Pixels[4 * (y * width + x) + i] =
                        std::uint8_t(i == 3 ? 255 : random.Range(0, 256));
        levels.Shrink({0, 0, width, height});
        levels.FindOpaquePart({0, 0, width, height});
        return std::make_shared<Texture>(width, height, [=] { return levels; });
    };
    const std::shared_ptr<Texture> sheets[] = {makeSheet(128, 160), makeSheet(24, 30)};

    struct View
    {
        int Width;
        int Height;
        Matrix ToPixels;
    };
    const View views[] = {{96, 96, {1.5f, 0, 0, 1.5f, 3, 2}}, {97, 61, {1, 0, 0, 1, 0, 0}},
        {61, 97, {-1, 0, 0, 1, 61, 0}}, {83, 47, {0.7f, 0, 0, 0.7f, 0.3f, 0.6f}},
        {64, 90, {0, 1, -1, 0, 64, 0}}};
    const View* view = views;
    TestCanvas canvas(view->Width, view->Height);
    const Colour background{0.2f, 0.3f, 0.4f, 1};
    const auto makePage = [] { return std::make_shared<Texture>(TextureFormat::Colours, 4, 4); };
    std::vector pages{makePage(), makePage()};
    const auto makeThing = [&]
    {
        const auto number = [&](float most) { return random.Share() * most; };
        const bool isUpright = random.Range(0, 2), isOpaque = random.Range(0, 2);
        const auto& sheet = sheets[random.Index(std::size(sheets))];
        if (random.Range(0, 4) == 0) // each of its pixels is one of the screen's, in some views
            return Thing{{1, 0, 0, 1, float(random.Range(-60, 60)), float(random.Range(-60, 60))},
                {0, 0, sheet->Size().X, sheet->Size().Y}, {}, 0, sheet};
        const auto page = random.Range(0, 3) ? pages[random.Index(pages.size())] : sheet;
        return Thing{Matrix::Place({number(60), number(60)}, isUpright ? 0 : number(90),
                         {random.Range(0, 2) ? 1.f : -1.f, 1}),
            {0, 0, number(100), number(100)},
            Colour32(Colour(number(1), number(1), number(1), isOpaque ? 1 : number(1))),
            random.Range(0, 2) ? number(9) : 0, random.Range(0, 2) ? page : nullptr, random.Range(0, 5) == 0};
    };
    std::vector<Thing> things{{{}, {-20, -20, 200, 200}, {200, 150, 100}}};
    Rect masked{10, 10, 40, 30};
    const auto list = [&](std::span<const Thing> listed)
    {
        canvas.List.Clear();
        const MaskId mask = canvas.List.AddMask({{}, masked, 5});
        for (const Thing& thing : listed)
        {
            Quads quads;
            if (thing.Page)
                AddPicture(quads, thing.ToWorld, thing.Box, Sprite(thing.Page), thing.Tint);
            else
                AddBox(quads, thing.ToWorld, thing.Box, thing.Tint, thing.Radius);
            if (thing.IsGradient) quads[1].Tint = quads[2].Tint = {};
            canvas.List.AddQuads(
                quads, {.Page = thing.Page.get(), .Mask = thing.IsMasked ? mask : MaskId(0)});
        }
    };
    const auto draw = [&]
    {
        list(things);
        canvas.Device.DrawAnew(canvas.List, view->ToPixels, background);
    };
    for (int step = 0; step < 400; ++step)
    {
        CAPTURE(step);
        if (random.Range(0, 20) == 0) view = &views[random.Index(std::size(views))];
        canvas.Device.SetSize({float(view->Width), float(view->Height)});
        if (random.Range(0, 50) == 0) canvas.LoseContext();
        const std::size_t page = random.Index(pages.size());
        const std::size_t place = random.Index(things.size() + 1);
        const int what = random.Range(0, 6);
        if (what == 5)
        {
            masked.X = float(random.Range(0, 20));
            if (!things.empty()) things[0].IsGradient ^= true;
        }
        else if (what == 0 || place == things.size())
            things.insert(things.begin() + std::ptrdiff_t(place), makeThing());
        else if (what == 1)
            things.erase(things.begin() + std::ptrdiff_t(place));
        else if (what == 2)
            things[place] = makeThing();
        else if (what == 3)
            pages[page]->Update({random.Range(0, 4), 1, 1, 1},
                std::array<std::uint8_t, 4>{0, std::uint8_t(random.Range(0, 256)), 0, 255});
        else
        {
            // Another one, which may get the place of the last one in memory.
            const auto old = std::exchange(pages[page], nullptr);
            pages[page] = makePage();
            for (Thing& thing : things)
                if (thing.Page == old) thing.Page = pages[page];
        }
        draw();
        const auto whole = Texture::MakeTarget(view->Width, view->Height);
        canvas.Device.Clear(*whole, background);
        for (const Thing& thing : things) // each by itself, so that nothing is left out below another
        {
            list({&thing, 1});
            canvas.Device.Draw(canvas.List, view->ToPixels, *whole);
        }
        REQUIRE(canvas.Device.Read().Pixels == canvas.Device.Read(*whole).Pixels);
    }
    const int before = canvas.Device.DrawCalls();
    draw();
    CHECK(canvas.Device.DrawCalls() == before);
}

TEST_CASE(
    "Renderer: when the device has lost all that it held, the picture is drawn whole, from the same textures")
{
    constexpr int Side = 4;
    const std::vector<std::uint8_t> white(Side * Side * 4, 255);
    const run::TemporaryFolder folder;
    Picture picture(Side, Side);
    picture.Pixels = white;
    std::filesystem::create_directories(folder.Path());
    SavePng(picture, folder.Path() / "white.png");
    std::ifstream file(folder.Path() / "white.png", std::ios::binary);
    const auto bytes = std::make_shared<std::vector<std::uint8_t>>(
        std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());

    const auto changing = std::make_shared<Texture>(TextureFormat::Colours, Side, Side);
    changing->Update({0, 0, Side, Side}, white);
    const std::shared_ptr<Texture> textures[] = {changing, Texture::FromFile(bytes),
        std::make_shared<Texture>(Side, Side, [&] { return PixelLevels(Side, Side, 4, white); })};
    TestCanvas canvas(Side * int(std::size(textures)), Side);
    float x = 0;
    for (const auto& texture : textures)
    {
        Quads quads;
        AddPicture(quads, {}, {std::exchange(x, x + Side), 0, Side, Side}, Sprite(texture), {});
        canvas.List.AddQuads(quads, {.Page = texture.get()});
    }
    for (const bool isLost : {false, true})
    {
        CAPTURE(isLost);
        if (isLost) canvas.LoseContext();
        canvas.Device.DrawAnew(canvas.List, {}, {0, 0, 0, 1});
        for (int i = 0; i < int(std::size(textures)); ++i)
            CHECK(canvas.Device.Read().At(i * Side + 1, 1)[0] == 255);
    }
}

} // namespace engine
