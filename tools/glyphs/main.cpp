#include "core/ArabicSupport.h"
#include "engine/Assets.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/PreparedLetters.h"
#include "engine/text/ShapedText.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>

#include <cstdio>

namespace
{

/// What texts that are no part of a language file are made of: names, numbers, times.
constexpr std::string_view CommonLetters =
    " !\"#$%&'()*+,-./"
    "0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[]^_`abcdefghijklmnopqrstuvwxyz{|}~–—…“”‘’×·";

void AddLetters(engine::PreparedLetters& letters, const std::string& text, const engine::FontList& fonts)
{
    const engine::ShapedText shaped = engine::ShapeText(engine::RichText(text), fonts);
    for (const engine::ShapedText::Glyph& glyph : shaped.Glyphs)
        letters.Add(*shaped.Fonts.Faces[glyph.Face], glyph.Index);
}

} // namespace

/// Draws all letters that the language files need. A file is named after its language.
int main(int count, char** arguments)
{
    if (count < 2)
    {
        fmt::print(stderr, "usage: glyphs OUT LANGUAGE.json...\n");
        return 2;
    }
    try
    {
        const engine::FontLibrary library;
        engine::PreparedLetters letters;
        for (const std::string& use : library.Uses())
            AddLetters(letters, std::string(CommonLetters), library.Find(use));
        for (int i = 2; i < count; ++i)
        {
            const std::filesystem::path path = arguments[i];
            const std::string text = engine::ReadFile(path) + std::string(CommonLetters);
            for (const std::string& use : library.Uses())
            {
                const engine::FontList fonts = library.Find(use, path.stem().string().substr(0, 2));
                AddLetters(letters, text, fonts);
                // Arabic is shown joined, with digits of its own.
                AddLetters(letters, core::ArabicSupport::Fix(text, {.ShowTashkeel = true}), fonts);
            }
        }
        tools::WriteFile(arguments[1], letters.File());
        fmt::print("{} letters\n", letters.Count());
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return 0;
}
