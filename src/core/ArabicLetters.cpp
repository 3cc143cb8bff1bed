/*
 * Replaces Arabic letters by the presentation forms that show how they join their neighbours. A
 * table built once from ICU's Unicode data leads from a plain letter and its joins to the form.
 * JoinArabicLetters walks through a line in reading order, carries along whether the last letter
 * joined, and looks up each form there. The line keeps its length, which lets callers match
 * letters by index.
 */
#include "core/ArabicLetters.h"

#include <unicode/uchar.h>
#include <unicode/unorm2.h>

#include <array>
#include <cstddef>
#include <unordered_map>

namespace core
{

namespace
{

/// By what a letter joins: nothing, the one before, the one behind, both.
using Forms = std::array<char32_t, 4>;
constexpr std::size_t JoinsBefore = 1;
constexpr std::size_t JoinsBehind = 2;

constexpr char32_t Lam = 0x644;

class FormTable
{
public:
    FormTable()
    {
        UErrorCode error = U_ZERO_ERROR;
        const UNormalizer2* normalizer = unorm2_getNFKCInstance(&error);
        // The ligatures between these two ranges stay out. Some of them, such as lam with jeem,
        // also begin with lam and would end up in m_lamWith as if they held an alef.
        for (const auto& [first, last] : {std::pair(0xFB50, 0xFBFF), std::pair(0xFE70, 0xFEFC)})
            for (UChar32 form = first; form <= last; ++form)
            {
                const auto joins = JoinsOf(form);
                char16_t letters[8];
                // The raw decomposition goes one step only. A full one would also split an alef
                // with madda into two letters, and its forms would no longer be found under that
                // letter.
                const int count =
                    unorm2_getRawDecomposition(normalizer, form, letters, std::size(letters), &error);
                // joins is tested first, since letters is not filled for a code without a
                // decomposition. Those that begin with a space are marks standing alone, not forms
                // of a letter.
                if (joins < 0 || letters[0] == ' ') continue;
                // U+FE91, the initial form of U+0628, is stored under U+0628 at index 2. Forms
                // that don't exist stay 0, which Find relies on.
                if (count == 1) m_letters[letters[0]][std::size_t(joins)] = char32_t(form);
                if (count == 2 && letters[0] == Lam)
                    m_lamWith[letters[1]][std::size_t(joins)] = char32_t(form);
            }
    }

    bool Has(char32_t letter) const { return m_letters.contains(letter); }
    /// The letter itself when it has no such form.
    char32_t Letter(char32_t letter, std::size_t joins) const
    {
        return Find(m_letters, letter, joins, letter);
    }
    /// 0 when the letter behind the lam is no alef.
    char32_t LamWith(char32_t alef, std::size_t joins) const { return Find(m_lamWith, alef, joins, 0); }

private:
    using Table = std::unordered_map<char32_t, Forms>;

    static int JoinsOf(UChar32 form)
    {
        switch (u_getIntPropertyValue(form, UCHAR_DECOMPOSITION_TYPE))
        {
        case U_DT_ISOLATED:
            return 0;
        case U_DT_FINAL:
            return JoinsBefore;
        case U_DT_INITIAL:
            return JoinsBehind;
        case U_DT_MEDIAL:
            return JoinsBefore | JoinsBehind;
        default:
            return -1;
        }
    }

    static char32_t Find(const Table& table, char32_t letter, std::size_t joins, char32_t otherwise)
    {
        const auto found = table.find(letter);
        const char32_t form = found == table.end() ? 0 : found->second[joins];
        return form ? form : otherwise;
    }

    Table m_letters;
    Table m_lamWith;
};

const FormTable& KnownForms()
{
    // Built at the first call and shared by all later ones.
    static const FormTable forms;
    return forms;
}

bool JoinsNext(char32_t letter)
{
    const int type = u_getIntPropertyValue(UChar32(letter), UCHAR_JOINING_TYPE);
    return type == U_JT_DUAL_JOINING || type == U_JT_JOIN_CAUSING;
}

// Letters such as alef join the one before but not the one behind, so they count here and not in
// JoinsNext.
bool JoinsPrevious(char32_t letter)
{
    return JoinsNext(letter) ||
           u_getIntPropertyValue(UChar32(letter), UCHAR_JOINING_TYPE) == U_JT_RIGHT_JOINING;
}

bool IsTransparent(char32_t letter)
{
    return u_getIntPropertyValue(UChar32(letter), UCHAR_JOINING_TYPE) == U_JT_TRANSPARENT;
}

} // namespace

// False for the presentation forms themselves, as the table is keyed by plain letters.
bool HasArabicForms(char32_t letter)
{
    return KnownForms().Has(letter);
}

void JoinArabicLetters(std::u32string& line)
{
    const FormTable& forms = KnownForms();
    const std::u32string read = line;
    // Finds the next letter that matters for joining; vowel marks in between are passed over and
    // stay as they are.
    const auto nextOf = [&](std::size_t place)
    {
        do
            ++place;
        while (place < read.size() && IsTransparent(read[place]));
        return place;
    };
    bool isJoined = false; // by the letter before
    for (std::size_t i = 0; i < read.size();)
    {
        const std::size_t next = nextOf(i);
        const std::size_t joinsBefore = isJoined ? JoinsBefore : 0;
        const bool joinsNext = next < read.size() && JoinsNext(read[i]) && JoinsPrevious(read[next]);
        const char32_t both = read[i] == Lam && joinsNext ? forms.LamWith(read[next], joinsBefore) : 0;
        if (both)
        {
            // Beh, lam, alef (628, 644, 627) become FE91, FEFC, 0: beh joins behind, and lam,
            // joined by it, takes the final form of the pair.
            line[i] = both;
            line[next] = 0;
            isJoined = false; // an alef never joins what follows
            i = nextOf(next);
            continue;
        }
        line[i] = forms.Letter(read[i], joinsBefore | (joinsNext ? JoinsBehind : 0));
        isJoined = joinsNext;
        i = next;
    }
}

} // namespace core
