#pragma once

#include "engine/Math.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct hb_blob_t;
struct hb_font_t;

namespace engine
{

/// A letter's coverage, 0 to 255, rows from the top.
struct GlyphPicture
{
    int Width = 0;
    int Height = 0;
    /// Of the upper left corner, in pixels from the pen on the baseline, y upwards.
    int Left = 0;
    int Top = 0;
    std::vector<std::uint8_t> Pixels;
};

/// One typeface of a font file. Its letters are named by their glyph, the number that the file gives them.
/// Lengths are shares of the letters' size.
class FontFace
{
public:
    /// On any thread. Null when there is no such font.
    static std::shared_ptr<const FontFace> Open(const std::filesystem::path& file, int index = 0);
    static std::shared_ptr<const FontFace> OpenBytes(std::string bytes, int index = 0);
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    /// Another one for each face that is opened.
    std::uint32_t Id() const { return m_id; }
    /// The same whenever the same version of a font is opened.
    std::uint32_t Checksum() const { return m_checksum; }

    /// 0 when the face lacks the letter.
    std::uint32_t GlyphOf(char32_t letter) const;
    /// Where the glyph has ink, seen from the pen.
    Rect InkOf(std::uint32_t glyph) const;
    GlyphPicture Draw(std::uint32_t glyph, int pixelsPerSize) const;

    /// For HarfBuzz: its lengths are in 1 / `ShapingUnits` of the letters' size.
    hb_font_t* Shaping() const { return m_shaping.get(); }
    static constexpr int ShapingUnits = 1 << 16;

private:
    static std::shared_ptr<const FontFace> Open(std::shared_ptr<hb_blob_t> file, int index);
    FontFace() = default;
    FT_FaceRec_* Drawing() const;

    std::uint32_t m_id = 0;
    std::uint32_t m_checksum = 0;
    int m_index = 0;
    std::shared_ptr<hb_blob_t> m_file;
    std::shared_ptr<hb_font_t> m_shaping;
    /// Opened when first needed: large fonts take some milliseconds.
    mutable std::shared_ptr<FT_FaceRec_> m_drawing;
};

} // namespace engine
