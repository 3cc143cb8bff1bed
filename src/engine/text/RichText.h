#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// A text apart from its tags: places in it count letters, which are code points.
///
/// `color`, `alpha` and `size` are tags, and every other name that is closed again: "5 < 7" and "<Bob>" are
/// just text.
struct RichText
{
    /// Without their brackets, the outermost first: "size=20", "color=#FF0000".
    using Tags = std::vector<std::string>;

    RichText() = default;
    explicit RichText(std::string_view text);
    /// Every letter as it stands: what players type has no tags.
    static RichText Plain(std::string_view text);

    std::u32string Letters;
    /// For each letter a place in `TagSets`, whose first is empty.
    std::vector<std::uint32_t> TagsOf;
    std::vector<Tags> TagSets{{}};

    void Add(char32_t letter, std::uint32_t tags)
    {
        Letters.push_back(letter);
        TagsOf.push_back(tags);
    }

    /// Letters between line feeds. There is always one.
    struct Line
    {
        std::size_t First = 0;
        std::size_t End = 0;
    };
    std::vector<Line> Lines() const;

    /// These letters as a text of their own, with the tags that hold there.
    std::string Part(std::size_t first, std::size_t count) const;
    std::string Whole() const { return Part(0, Letters.size()); }
};

} // namespace engine
