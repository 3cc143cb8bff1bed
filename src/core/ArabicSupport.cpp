/*
 * Prepares Arabic text for a display that draws letters just as they come. Fix splits the text
 * into letters and their tags, and turns each line into pieces that are shaped, have their marks
 * combined and are put into visual order before they are written back with their tags. FixLines
 * handles text that is already shaped: it asks the caller how a line breaks into rows and writes
 * those rows in reverse. Both leave the tag sets as they were read, so the tag numbers of the
 * letters stay valid.
 */
#include "core/ArabicSupport.h"

#include "core/ArabicLetters.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf8.h"

#include <unicode/ubidi.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>

namespace core
{

using engine::RichText;

namespace
{

bool IsTashkeel(char32_t letter)
{
    return (letter >= 0x64B && letter <= 0x652) || letter == 0x670;
}

bool IsRightToLeft(char32_t letter)
{
    const UCharDirection direction = u_charDirection(UChar32(letter));
    return direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC;
}

bool IsFixed(char32_t letter)
{
    return engine::IsAlreadyShaped({&letter, 1});
}

/// The one sign for a doubled letter with this vowel, or 0.
char32_t DoubledWith(char32_t vowel)
{
    // The signs follow the order of the vowels: 0x64E is two after the first, which gives 0xFC60.
    constexpr char32_t FirstVowel = 0x64C, LastVowel = 0x650, FirstSign = 0xFC5E;
    return vowel >= FirstVowel && vowel <= LastVowel ? FirstSign + (vowel - FirstVowel) : 0;
}

/// A line on its way into the order in which it is seen.
class ArabicLine
{
public:
    ArabicLine(const RichText& text, std::size_t first, std::size_t end, const ArabicStyle& style)
        : m_text(text)
    {
        const auto letters = std::u32string_view(text.Letters).substr(first, end - first);
        // A line with shaped letters and no plain Arabic ones has been fixed before. Turning it
        // again would undo its order.
        if (std::ranges::any_of(letters, IsFixed) && std::ranges::none_of(letters, HasArabicForms))
        {
            // The return matters as well: this piece has the letter 0, and Join would remove it.
            m_pieces.push_back({0, first, end});
            return;
        }
        // Digits after Latin letters stay as they are; a right-to-left letter ends that.
        bool isAfterLatin = false;
        for (std::size_t i = first; i < end;)
        {
            char32_t letter = text.Letters[i];
            const std::size_t whole = EndOfWhole(i, end);
            if (whole)
                letter = IsFixed(letter) ? Hamza : isAfterLatin ? U'0' : HinduZero;
            else if (u_charDirection(UChar32(letter)) == U_LEFT_TO_RIGHT)
                isAfterLatin = true;
            else if (letter >= '0' && letter <= '9' && !isAfterLatin && style.UseHinduNumbers)
                letter += HinduZero - '0';
            if (IsRightToLeft(letter)) isAfterLatin = false;

            if (style.ShowTashkeel || !IsTashkeel(letter)) m_pieces.push_back({letter, i, whole});
            i = whole ? whole : i + 1;
        }
        // Joining needs the letters in reading order, so it has to come before Reorder.
        Join();
        if (style.CombineTashkeel) CombineTashkeel();
        // A line without right-to-left letters keeps its order, even when style.Rtl is set.
        if (style.IsVisual && std::ranges::any_of(m_pieces, IsRightToLeft, &Piece::Letter))
            Reorder(style.Rtl);
    }

    void WriteTo(RichText& fixed) const
    {
        for (const Piece& piece : m_pieces)
            if (piece.EndOfWhole)
                for (std::size_t i = piece.Place; i < piece.EndOfWhole; ++i)
                    fixed.Add(m_text.Letters[i], m_text.TagsOf[i]);
            else
                fixed.Add(piece.Letter, m_text.TagsOf[piece.Place]);
    }

private:
    static constexpr char32_t Hamza = 0x621;
    static constexpr char32_t Shadda = 0x651;
    static constexpr char32_t HinduZero = 0x660;

    struct Piece
    {
        /// Stands in for what stays whole.
        char32_t Letter = 0;
        std::size_t Place = 0;
        std::size_t EndOfWhole = 0;
    };

    /// Where something ends that is not to be changed: a place to fill in, or words that were fixed before. 0
    /// for a simple letter.
    std::size_t EndOfWhole(std::size_t place, std::size_t end) const
    {
        const std::u32string& letters = m_text.Letters;
        if (letters[place] == '{')
        {
            const std::size_t close = letters.find('}', place);
            // "{0}" at place 5 closes at 7 and gives 8. "{}", or a brace that isn't closed within
            // the line, counts as a simple letter.
            return close < end && close > place + 1 ? close + 1 : 0;
        }
        // Runs on over spaces and other neutral letters until a plain Arabic one, but ends behind
        // the last shaped letter. With shaped letters at 0 to 2 and 4, a space at 3 and 5 and a
        // plain letter at 6, the result is 5.
        std::size_t whole = 0;
        for (std::size_t i = place; IsFixed(letters[place]) && i < end && !HasArabicForms(letters[i]); ++i)
            if (IsFixed(letters[i])) whole = i + 1;
        return whole;
    }

    // One letter for each piece, so an index into the result is also one into m_pieces.
    std::u32string Letters() const
    {
        std::u32string letters;
        for (const Piece& piece : m_pieces)
            letters.push_back(piece.Letter);
        return letters;
    }

    void Join()
    {
        std::u32string letters = Letters();
        JoinArabicLetters(letters);
        for (std::size_t i = 0; i < letters.size(); ++i)
            m_pieces[i].Letter = letters[i];
        std::erase_if(m_pieces, [](const Piece& piece) { return piece.Letter == 0; });
    }

    void CombineTashkeel()
    {
        // Shadda and vowel may come in either order. The sign takes the place of the second and
        // the first is erased. The loop then steps past the pair of the sign and its follower,
        // which could not combine anyway.
        for (std::size_t i = 1; i < m_pieces.size(); ++i)
        {
            const char32_t before = m_pieces[i - 1].Letter, letter = m_pieces[i].Letter;
            const char32_t sign = before == Shadda   ? DoubledWith(letter)
                                  : letter == Shadda ? DoubledWith(before)
                                                     : 0;
            if (!sign) continue;
            m_pieces[i].Letter = sign;
            m_pieces.erase(m_pieces.begin() + std::ptrdiff_t(i) - 1);
        }
    }

    void Reorder(bool rtl)
    {
        // The map from ICU counts UTF-16 units; with one unit for each letter its entries are
        // indexes into m_pieces.
        const std::u16string units = engine::OneUnitEach(Letters());
        const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), ubidi_close);
        std::vector<int> order(units.size());
        UErrorCode error = U_ZERO_ERROR;
        ubidi_setPara(bidi.get(), units.data(), int(units.size()), UBiDiLevel(rtl), nullptr, &error);
        ubidi_getVisualMap(bidi.get(), order.data(), &error);
        // On an error the pieces stay in reading order.
        if (U_FAILURE(error)) return;

        std::vector<Piece> seen;
        // A turned letter comes behind its marks, which still belong on it.
        std::vector<Piece> marks;
        for (const int place : order)
        {
            Piece piece = m_pieces[std::size_t(place)];
            const bool isTurned = ubidi_getLevelAt(bidi.get(), place) % 2;
            if (isTurned && u_charType(UChar32(piece.Letter)) == U_NON_SPACING_MARK)
            {
                // Beh, shadda, fatha arrive as fatha, shadda, beh. The marks wait for their letter
                // and then follow it backwards, which restores beh, shadda, fatha.
                marks.push_back(piece);
                continue;
            }
            // An opening bracket read from right to left has to look like a closing one.
            if (isTurned) piece.Letter = char32_t(u_charMirror(UChar32(piece.Letter)));
            seen.push_back(piece);
            seen.insert(seen.end(), marks.rbegin(), marks.rend());
            marks.clear();
        }
        // Marks that open a right-to-left line come last here, with no letter after them, and
        // would otherwise be lost.
        seen.insert(seen.end(), marks.rbegin(), marks.rend());
        m_pieces = std::move(seen);
    }

    const RichText& m_text;
    std::vector<Piece> m_pieces;
};

} // namespace

std::string ArabicSupport::Fix(std::string_view text, const ArabicStyle& style)
{
    const RichText read(text);
    RichText fixed;
    fixed.TagSets = read.TagSets;
    for (const RichText::Line& line : read.Lines())
    {
        // The line break isn't part of either line, so it is copied here with its own tags.
        if (line.First > 0) fixed.Add(U'\n', read.TagsOf[line.First - 1]);
        ArabicLine(read, line.First, line.End, style).WriteTo(fixed);
    }
    return fixed.Whole();
}

std::optional<std::string> ArabicSupport::FixLines(std::string_view text, const FindRows& rowsOf)
{
    const RichText read(text);
    RichText fixed;
    fixed.TagSets = read.TagSets;
    const auto add = [&](std::size_t first, std::size_t count)
    {
        for (std::size_t i = first; i < first + count; ++i)
            fixed.Add(read.Letters[i], read.TagsOf[i]);
    };
    bool isChanged = false;
    for (const RichText::Line& line : read.Lines())
    {
        if (line.First > 0) add(line.First - 1, 1);
        const std::size_t count = line.End - line.First;
        const bool isFixed =
            engine::IsAlreadyShaped(std::u32string_view(read.Letters).substr(line.First, count));
        std::vector<engine::TextRow> rows;
        if (isFixed) rows = rowsOf(read.Part(line.First, count));
        // Lines that aren't shaped, for which rowsOf isn't asked, also end up here with no rows.
        if (rows.size() < 2)
        {
            add(line.First, count);
            continue;
        }
        isChanged = true;
        // In visual order a right-to-left line begins with its last words, so breaking it from the
        // left would put the end on top. Rows of letters 0 to 9 and 10 to 14 are written as 10 to
        // 14, a line break, then 0 to 9.
        for (auto row = rows.rbegin(); row != rows.rend(); ++row)
        {
            if (row != rows.rbegin()) fixed.Add(U'\n', 0);
            add(line.First + std::size_t(row->First), std::size_t(row->Count));
        }
    }
    // An empty result tells the caller that the text can stay as it is.
    if (!isChanged) return {};
    return fixed.Whole();
}

} // namespace core
