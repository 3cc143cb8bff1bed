#include "engine/text/DistanceField.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/PreparedLetters.h"
#include "engine/text/TextLayout.h"

#include <benchmark/benchmark.h>

namespace engine
{

namespace
{

struct BenchText
{
    std::string_view Text;
    std::string_view Language;
    ReadingDirection Direction = ReadingDirection::LeftToRight;
};
const BenchText BenchTexts[] = {
    {"Move all of your checkers into your home board, then bear them off before your opponent does.", ""},
    {"ทอยลูกเต๋าแล้วเดินหมากทั้งหมดเข้าบ้านของคุณ จากนั้นจึงนำหมากออกก่อนคู่แข่ง", "th"},
    {"掷骰子，将所有棋子移入己方内盘，然后赶在对手之前把它们全部移出棋盘。", "zh"},
    {"ارمِ النرد وانقل جميع أحجارك إلى منزلك، ثم أخرجها من اللوحة قبل خصمك.", "ar",
        ReadingDirection::RightToLeft},
};

void ShapeSentence(benchmark::State& state)
{
    const BenchText& text = BenchTexts[state.range()];
    const FontList fonts = FontLibrary().Find("Bold", text.Language);
    for (auto _ : state)
        benchmark::DoNotOptimize(ShapeText(RichText(text.Text), fonts, text.Direction));
}
BENCHMARK(ShapeSentence)->DenseRange(0, 3);

void PlaceSentence(benchmark::State& state)
{
    const BenchText& text = BenchTexts[0];
    const ShapedText shaped = ShapeText(RichText(text.Text), FontLibrary().Find("Bold"), text.Direction);
    TextStyle style;
    style.IsSizeAutomatic = state.range() == 1;
    for (auto _ : state)
        benchmark::DoNotOptimize(TextLayout::Place(shaped, style, {0, 0, 300, 40}));
}
BENCHMARK(PlaceSentence)->ArgName("automatic size")->Arg(0)->Arg(1);

void DrawNewLetter(benchmark::State& state)
{
    const bool isChinese = state.range() == 1;
    const FontList fonts = FontLibrary().Find("Bold", isChinese ? "zh" : "");
    const FontFace& face = *fonts.Faces.front();
    char32_t letter = 0;
    for (auto _ : state)
    {
        const char32_t next = isChinese ? 0x4E00 + letter++ % 4000 : 'A' + letter++ % 58;
        benchmark::DoNotOptimize(DistanceField::Of(face, face.GlyphOf(next)));
    }
}
BENCHMARK(DrawNewLetter)->ArgName("Chinese")->Arg(0)->Arg(1);

void UnpackNewLetter(benchmark::State& state)
{
    const FontList fonts = FontLibrary().Find("Bold", "zh");
    const FontFace& face = *fonts.Faces.front();
    PreparedLetters letters;
    for (char32_t letter = 0; letter < 100; ++letter)
        letters.Add(face, face.GlyphOf(0x4E00 + letter));
    char32_t letter = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(letters.Find(face, face.GlyphOf(0x4E00 + letter++ % 100)));
}
BENCHMARK(UnpackNewLetter);

} // namespace

} // namespace engine
