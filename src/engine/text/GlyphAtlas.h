#pragma once

#include "engine/Math.h"
#include "engine/text/FontFace.h"
#include "engine/text/PreparedLetters.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine
{

/// Where on one page the distance field of each letter stands.
class GlyphAtlas
{
public:
    explicit GlyphAtlas(int size = 2048) : m_size(size) {}
    explicit GlyphAtlas(PreparedLetters prepared, int size = 2048)
        : m_size(size), m_prepared(std::move(prepared))
    {
    }

    int Size() const { return m_size; }
    /// The page may be halved so many times before neighbours run into each other.
    static constexpr int Halvings = 2;

    struct Letter
    {
        /// On the page, from 0 to 1, Y downwards.
        Rect Source;
        /// In shares of the letter's size, seen from the pen.
        Rect Box;
    };
    /// New pixels for a part of the page, whose rows are counted from the top.
    struct Change
    {
        int X = 0;
        int Y = 0;
        int Width = 0;
        int Height = 0;
        std::vector<std::uint8_t> Pixels;
    };

    /// Null for a glyph without ink. Holds until the next letter is looked for.
    const Letter* Find(const FontFace& face, std::uint32_t glyph);

    /// Changes when the page was full, so that all letters were forgotten: what was listed in this frame must
    /// be listed once more.
    int Generation() const { return m_generation; }

    /// What has changed since the last call; the page begins as zeros.
    std::vector<Change> TakeChanges() { return std::exchange(m_changes, {}); }

private:
    struct Shelf
    {
        int Y = 0;
        int Height = 0;
        int Used = 0;
    };

    /// Letters stand this far apart and on its multiples, so they look the same wherever they stand, also on
    /// the halved pages.
    static constexpr int Step = 1 << Halvings;
    static int RoundUp(int pixels);

    Letter Place(GlyphPicture field);
    Shelf* FindRoom(int width, int height);
    void ForgetAll();

    int m_size;
    PreparedLetters m_prepared;
    std::unordered_map<std::uint64_t, Letter> m_letters;
    std::vector<Shelf> m_shelves;
    std::vector<Change> m_changes;
    int m_generation = 0;
};

} // namespace engine
