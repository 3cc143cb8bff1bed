#include "engine/text/PreparedLetters.h"

#include "engine/Assets.h"
#include "engine/text/DistanceField.h"

#include <zlib.h>

#include <cstring>

namespace engine
{

namespace
{

struct LettersHeader
{
    char Mark[8] = {'l', 'e', 't', 't', 'e', 'r', 's', '1'};
    std::uint32_t Count = 0;
};

} // namespace

PreparedLetters PreparedLetters::FromAssets()
{
    return FindAsset("letters.bin").empty() ? PreparedLetters() : PreparedLetters(ReadAsset("letters.bin"));
}

PreparedLetters::PreparedLetters(std::string file)
{
    LettersHeader header;
    if (file.size() < sizeof(header) || std::memcmp(file.data(), header.Mark, sizeof(header.Mark)) != 0)
        return;
    std::memcpy(&header, file.data(), sizeof(header));
    const std::uint64_t entriesEnd = sizeof(header) + std::uint64_t(header.Count) * sizeof(Entry);
    if (entriesEnd > file.size()) return;

    const std::uint64_t pixels = file.size() - entriesEnd;
    for (std::uint32_t i = 0; i < header.Count; ++i)
    {
        Entry entry;
        std::memcpy(&entry, file.data() + sizeof(header) + i * sizeof(entry), sizeof(entry));
        if (std::uint64_t(entry.Field.First) + entry.Field.Count <= pixels)
            m_letters.emplace_hint(m_letters.end(), entry.Letter, entry.Field);
    }
    file.erase(0, entriesEnd);
    m_pixels = std::move(file);
}

void PreparedLetters::Add(const FontFace& face, std::uint32_t glyph)
{
    const auto [place, isNew] = m_letters.try_emplace({face.Checksum(), glyph});
    if (!isNew) return;

    GlyphPicture field = DistanceField::Of(face, glyph);
    // Differences from row to row pack better by a third.
    for (std::size_t i = field.Pixels.size(); i-- > std::size_t(field.Width);)
        field.Pixels[i] -= field.Pixels[i - std::size_t(field.Width)];
    uLongf size = compressBound(uLong(field.Pixels.size()));
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, field.Pixels.data(), uLong(field.Pixels.size()),
        Z_BEST_COMPRESSION);
    place->second = {std::int16_t(field.Left), std::int16_t(field.Top), std::uint16_t(field.Width),
        std::uint16_t(field.Height), std::uint32_t(m_pixels.size()), std::uint32_t(size)};
    m_pixels.append(packed, 0, size);
}

std::string PreparedLetters::File() const
{
    LettersHeader header;
    header.Count = std::uint32_t(m_letters.size());
    std::string file(reinterpret_cast<const char*>(&header), sizeof(header));
    for (const auto& [letter, field] : m_letters)
    {
        const Entry entry{letter, field};
        file.append(reinterpret_cast<const char*>(&entry), sizeof(entry));
    }
    return file + m_pixels;
}

GlyphPicture PreparedLetters::Find(const FontFace& face, std::uint32_t glyph) const
{
    const auto found = m_letters.find({face.Checksum(), glyph});
    if (found == m_letters.end()) return {};

    const Packed& packed = found->second;
    GlyphPicture field{packed.Width, packed.Height, packed.Left, packed.Top, {}};
    field.Pixels.resize(std::size_t(packed.Width) * packed.Height);
    uLongf size = uLongf(field.Pixels.size());
    const auto* bytes = reinterpret_cast<const Bytef*>(m_pixels.data() + packed.First);
    const bool isWhole =
        uncompress(field.Pixels.data(), &size, bytes, packed.Count) == Z_OK && size == field.Pixels.size();
    if (!isWhole) return {};
    for (std::size_t i = packed.Width; i < field.Pixels.size(); ++i)
        field.Pixels[i] += field.Pixels[i - packed.Width];
    return field;
}

} // namespace engine
