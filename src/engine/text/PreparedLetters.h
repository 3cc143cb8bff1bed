#pragma once

#include "engine/text/FontFace.h"

#include <compare>
#include <cstdint>
#include <map>
#include <string>

namespace engine
{

/// Distance fields that were drawn when the program was built: to unpack one takes a tenth of the time.
class PreparedLetters
{
public:
    /// What the build made, if it did.
    static PreparedLetters FromAssets();
    PreparedLetters() = default;
    /// What `File` gave. Empty when it is damaged.
    explicit PreparedLetters(std::string file);

    void Add(const FontFace& face, std::uint32_t glyph);
    std::string File() const;
    std::size_t Count() const { return m_letters.size(); }

    /// Without pixels when the letter was not prepared, or for another version of the font.
    GlyphPicture Find(const FontFace& face, std::uint32_t glyph) const;

private:
    struct Key
    {
        std::uint32_t Face = 0;
        std::uint32_t Glyph = 0;

        auto operator<=>(const Key&) const = default;
    };
    struct Packed
    {
        std::int16_t Left = 0;
        std::int16_t Top = 0;
        std::uint16_t Width = 0;
        std::uint16_t Height = 0;
        std::uint32_t First = 0;
        std::uint32_t Count = 0;
    };
    struct Entry
    {
        Key Letter;
        Packed Field;
    };

    std::map<Key, Packed> m_letters;
    std::string m_pixels;
};

} // namespace engine
