#include "engine/text/FontFace.h"

#include <hb.h>

#include <ft2build.h>
#include FT_FREETYPE_H

#include <cstring>

namespace engine
{

namespace
{

/// Of its size. Some words are a single letter; what is larger still would only fill the memory.
constexpr int LargestLetter = 32;

/// A letter may be made of others, and these again: in a font that lies a few bytes stand for billions.
bool HasMorePieces(FT_Face face, FT_UInt glyph, int& most)
{
    if (--most < 0) return true;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_RECURSE)) return false;

    std::vector<FT_UInt> pieces;
    for (FT_UInt i = 0; i < face->glyph->num_subglyphs; ++i)
    {
        FT_Int piece, first, second;
        FT_UInt flags;
        FT_Matrix matrix;
        if (!FT_Get_SubGlyph_Info(face->glyph, i, &piece, &flags, &first, &second, &matrix))
            pieces.push_back(FT_UInt(piece));
    }
    return std::ranges::any_of(pieces, [&](FT_UInt piece) { return HasMorePieces(face, piece, most); });
}

} // namespace

std::shared_ptr<const FontFace> FontFace::Open(const std::filesystem::path& file, int index)
{
    return Open({hb_blob_create_from_file_or_fail(file.c_str()), hb_blob_destroy}, index);
}

std::shared_ptr<const FontFace> FontFace::OpenBytes(std::string bytes, int index)
{
    auto* kept = new std::string(std::move(bytes));
    hb_blob_t* blob = hb_blob_create_or_fail(kept->data(), unsigned(kept->size()), HB_MEMORY_MODE_READONLY,
        kept, [](void* data) { delete static_cast<std::string*>(data); });
    return Open({blob, hb_blob_destroy}, index);
}

std::shared_ptr<const FontFace> FontFace::Open(std::shared_ptr<hb_blob_t> file, int index)
{
    if (!file || unsigned(index) >= hb_face_count(file.get())) return nullptr;

    const std::shared_ptr<hb_face_t> parsed(hb_face_create(file.get(), unsigned(index)), hb_face_destroy);
    const std::shared_ptr<hb_blob_t> head(
        hb_face_reference_table(parsed.get(), HB_TAG('h', 'e', 'a', 'd')), hb_blob_destroy);
    unsigned length = 0;
    const char* table = hb_blob_get_data(head.get(), &length);
    constexpr unsigned ChecksumPlace = 8;
    if (length < ChecksumPlace + 4 || hb_face_get_glyph_count(parsed.get()) == 0) return nullptr;

    static std::atomic<std::uint32_t> opened = 0;
    std::shared_ptr<FontFace> face(new FontFace);
    face->m_id = ++opened;
    std::memcpy(&face->m_checksum, table + ChecksumPlace, sizeof(face->m_checksum));
    face->m_index = index;
    face->m_file = std::move(file);
    face->m_shaping.reset(hb_font_create(parsed.get()), hb_font_destroy);
    hb_font_set_scale(face->m_shaping.get(), ShapingUnits, ShapingUnits);
    return face;
}

std::uint32_t FontFace::GlyphOf(char32_t letter) const
{
    hb_codepoint_t glyph = 0;
    hb_font_get_nominal_glyph(m_shaping.get(), letter, &glyph);
    return glyph;
}

Rect FontFace::InkOf(std::uint32_t glyph) const
{
    hb_glyph_extents_t ink{};
    hb_font_get_glyph_extents(m_shaping.get(), glyph, &ink);
    const float unit = 1.0f / ShapingUnits;
    return {float(ink.x_bearing) * unit, float(ink.y_bearing + ink.height) * unit, float(ink.width) * unit,
        float(-ink.height) * unit};
}

FT_FaceRec_* FontFace::Drawing() const
{
    static const std::shared_ptr<FT_LibraryRec_> library = []
    {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return std::shared_ptr<FT_LibraryRec_>(made, FT_Done_FreeType);
    }();
    if (!m_drawing)
    {
        unsigned length = 0;
        const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(m_file.get(), &length));
        FT_Face made = nullptr;
        FT_New_Memory_Face(library.get(), bytes, FT_Long(length), m_index, &made);
        const auto free = [library = library](FT_Face face) { FT_Done_Face(face); };
        if (made) m_drawing.reset(made, free);
    }
    return m_drawing.get();
}

GlyphPicture FontFace::Draw(std::uint32_t glyph, int pixelsPerSize) const
{
    const FT_Face face = Drawing();
    if (!face || FT_Set_Pixel_Sizes(face, 0, FT_UInt(pixelsPerSize))) return {};
    int mostPieces = 100;
    if (HasMorePieces(face, glyph, mostPieces)) return {};
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    const FT_GlyphSlot slot = face->glyph;
    const FT_Pos largest = FT_Pos(pixelsPerSize) * LargestLetter * 64;
    if (slot->metrics.width > largest || slot->metrics.height > largest) return {};
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return {};

    const FT_Bitmap& bitmap = slot->bitmap;
    GlyphPicture picture{int(bitmap.width), int(bitmap.rows), slot->bitmap_left, slot->bitmap_top, {}};
    picture.Pixels.reserve(std::size_t(bitmap.width) * bitmap.rows);
    for (unsigned y = 0; y < bitmap.rows; ++y)
    {
        const unsigned char* row = bitmap.buffer + std::ptrdiff_t(y) * bitmap.pitch;
        picture.Pixels.insert(picture.Pixels.end(), row, row + bitmap.width);
    }
    return picture;
}

} // namespace engine
