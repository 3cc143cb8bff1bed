#include "engine/draw/Renderer.h"
#include "engine/Assets.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/SpriteLibrary.h"
#include "engine/text/FontLibrary.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace engine
{

namespace
{

/// The game's screen on a phone, from the designer's layout.
class BenchTable
{
public:
    /// From the upper left corner, y downwards.
    using Place = std::array<float, 4>;

    BenchTable() : m_letterPage(TextureFormat::Grey, m_atlas.Size(), m_atlas.Size()) { Build(); }

    void ListIn(DrawList& list)
    {
        for (const GlyphAtlas::Change& change : m_atlas.TakeChanges())
            m_letterPage.Update({change.X, change.Y, change.Width, change.Height}, change.Pixels);
        Texture& page = m_sprites.Find("phone", "board_phone").Page();
        list.AddQuads(m_quads, {.Page = &page, .Letters = &m_letterPage});
    }

private:
    static constexpr Vector2 Canvas{375, 667};
    static constexpr std::uint32_t Ink = 0x3A2620, SoftInk = 0x6E5446, OffInk = 0x9E8873,
                                   LowSurface = 0xEEE1CE;

    Rect In(const Place& place) const
    {
        const auto [x, y, width, height] = place;
        return {x - Canvas.X / 2, Canvas.Y / 2 - y - height, width, height};
    }
    static Place Grown(const Place& place, float by)
    {
        const auto [x, y, width, height] = place;
        return {x - by, y - by, width + 2 * by, height + 2 * by};
    }

    static Place Moved(const Place& place, float down)
    {
        return {place[0], place[1] + down, place[2], place[3]};
    }

    void Add(std::string_view name, const Place& place, std::uint32_t tint = 0xFFFFFF)
    {
        AddPicture(m_quads, {}, In(place), m_sprites.Find("phone", name), Colour::FromHex(tint));
    }
    void AddSliced(std::string_view name, const Place& place, std::uint32_t tint = 0xFFFFFF, float scale = 1)
    {
        AddNineSlice(m_quads, {}, In(place), m_sprites.Find("phone", name), Colour::FromHex(tint), scale);
    }
    void AddIcon(std::string_view name, const Place& place, float size, std::uint32_t tint)
    {
        Add(name, Grown(place, (size - place[2]) / 2), tint);
    }
    void AddText(std::string_view text, const Place& place, float size, std::string_view font,
        std::uint32_t tint, HorizontalAlignment alignment = HorizontalAlignment::Centre)
    {
        TextStyle style{.Size = size, .Horizontal = alignment, .Vertical = VerticalAlignment::Capline};
        const ShapedText shaped = ShapeText(RichText(text), m_fonts.Find(font));
        const TextLayout layout = TextLayout::Place(shaped, style, In(place));
        AddLetters(m_quads, {}, ListLetters(shaped, layout, {.Tint = Colour::FromHex(tint)}, m_atlas));
    }

    void Build()
    {
        const auto layout = nlohmann::json::parse(ReadAsset("layout/game_phone.json"));
        AddBox(m_quads, {}, In({0, 0, 375, 667}), Colour::FromHex(0xF8F0E4));
        m_quads[0].Tint = m_quads[3].Tint = Colour::FromHex(0xE7D7C1);

        const auto& header = layout["header"];
        AddIcon("icon_back", header["back"], 24, Ink);
        AddIcon("icon_settings", header["settings"], 24, Ink);
        Add("header", header["picture"]);
        AddText("First to 5 points", header["points_to_win"], 13, "Bold", SoftInk);
        AddPlayer(layout["opponent"], "avatar_owl", "checker_black_icon");
        AddPlayer(layout["user"], "avatar_fox", "checker_white_icon");
        AddBoard(layout["board"]);
        for (const auto& [name, icon] :
            {std::pair("undo", "icon_undo"), {"end_turn", "icon_end_turn"}, {"autocomplete", "icon_play"}})
        {
            const Place place = layout["buttons"][name];
            AddSliced("button", place, LowSurface);
            AddIcon(icon, place, place[2] / 2, OffInk);
        }
    }

    void AddPlayer(const nlohmann::json& player, std::string_view avatar, std::string_view checker)
    {
        Add(avatar, Grown(player["avatar"], -1.5f));
        Add("avatar_frame", player["avatar"]);
        Add(checker, player["checker_icon"]);
        AddText("167", player["pips_count"], 22, "Black", Ink, HorizontalAlignment::Left);
        AddText("pips", player["pips_title"], 13, "Bold", SoftInk, HorizontalAlignment::Left);
        AddSliced("box_small", player["points"], LowSurface);
        AddText("0", player["points"], 26, "Black", Ink);
    }

    void AddBoard(const nlohmann::json& board)
    {
        AddSliced("box_shadow", Grown({1, 118, 373, 390}, 28 * 0.6f), 0xFFFFFF, 0.6f);
        Add("board_phone", board["deck"]);
        for (const char* side : {"user", "opponent"})
        {
            const auto& home = board["homes"][side];
            AddSliced("home", home["tray"]);
            AddSliced("home_lock_panel", home["lock_panel"]);
            Add("padlock_shackle", home["padlock"]);
            Add("padlock_body", home["padlock"]);
            AddText("5/15", home["lock_text"], 10.5f, "Heavy", 0xFBEBD6);
        }
        const std::tuple<int, int, const char*> points[] = {{5, 5, "white"}, {7, 3, "white"},
            {12, 5, "white"}, {23, 1, "white"}, {18, 5, "black"}, {16, 3, "black"}, {11, 5, "black"},
            {0, 2, "black"}};
        for (const auto& [point, count, colour] : points)
            for (int i = 0; i < count; ++i)
                Add(fmt::format("checker_{}{}", colour, count > 4 ? "_stacked" : ""),
                    Checker(board, point, i, count));
        Add("checker_white_selected", Moved(Grown(Checker(board, 23, 1, 2), 8 + 44 * 0.06f), 5));
        for (int i = 0; i < 2; ++i)
        {
            const Place place = board["dice"]["user"]["places"][i];
            Add("die_shadow", Grown(place, place[2] / 8));
            Add(i == 0 ? "die_white_5" : "die_white_3", place);
        }
        Add("target_possible", Checker(board, 20, 0, 1));
        Add("target_impossible", Moved(Checker(board, 18, 4, 5), 25));
        Add("target_possible", Checker(board, 15, 0, 1));
    }

    static Place Checker(const nlohmann::json& board, int point, int number, int count)
    {
        const Place column = board["points"][point];
        const float step = count < 4 ? 25 : 18.75f;
        const float depth = 13 + float(number) * step;
        const float y = point < 12 ? column[1] + column[3] - depth : column[1] + depth;
        return {column[0] + column[2] / 2 - 14, y - 14, 28, 28};
    }

    SpriteLibrary m_sprites;
    FontLibrary m_fonts;
    GlyphAtlas m_atlas;
    Texture m_letterPage;
    Quads m_quads;
};

void DrawGameTable(benchmark::State& state)
{
    const float zoom = float(state.range());
    Window window("Benchmark", {8, 8}, Window::Visibility::Never);
    Renderer renderer(window, Vector2{375, 667} * zoom);
    BenchTable table;
    DrawList list;
    const auto draw = [&]
    {
        list.Clear();
        table.ListIn(list);
        renderer.Clear(Colour());
        renderer.Draw(list, {zoom, 0, 0, zoom, renderer.Size().X / 2, renderer.Size().Y / 2});
        state.counters["draw calls"] = renderer.DrawCalls();
        renderer.Show();
    };
    draw(); // the shader is compiled at its first use
    for (auto _ : state)
        draw();
}
BENCHMARK(DrawGameTable)
    ->ArgName("pixels a unit")
    ->Arg(2)
    ->Arg(3)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

/// What stands before the first picture, and before the game table.
void LoadArt(benchmark::State& state)
{
    const char* name = state.range() == 0 ? "logo" : "board_phone";
    Window window("Benchmark", {8, 8}, Window::Visibility::Never);
    Renderer renderer(window, {8, 8});
    DrawList list;
    for (auto _ : state)
    {
        SpriteLibrary library;
        const Sprite sprite = library.Find("phone", name);
        Quads quads;
        AddPicture(quads, {}, {0, 0, 8, 8}, sprite, {});
        list.Clear();
        list.AddQuads(quads, {.Page = &sprite.Page()});
        renderer.Draw(list, {});
        benchmark::DoNotOptimize(renderer.Read());
    }
}
BENCHMARK(LoadArt)->ArgName("page")->Arg(0)->Arg(2)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

} // namespace engine
