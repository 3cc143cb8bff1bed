#pragma once

#include "engine/text/TextRows.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace core
{

/// How Arabic text is made ready for display.
struct ArabicStyle
{
    /// Keep the marks for short vowels and doubled letters.
    bool ShowTashkeel = false;
    /// A doubled letter's mark and its vowel become one sign.
    bool CombineTashkeel = false;
    /// Write digits as Arabic ones, but for those that belong to a Latin word.
    bool UseHinduNumbers = true;
    /// The order in which letters are seen from left to right; else they stay in the order of reading.
    bool IsVisual = true;
    /// Whether the line as a whole reads from the right; else Latin words stay where they are, and only the
    /// Arabic between them is turned.
    bool Rtl = true;
};

/// Joins Arabic letters and brings each line into the order in which it is seen. Tags go along with the
/// letters that they hold for, places to fill in such as "{0}" stay whole, and what was made ready before
/// stays as it is.
struct ArabicSupport
{
    static std::string Fix(std::string_view text, const ArabicStyle& style = {});

    using FindRows = std::function<std::vector<engine::TextRow>(const std::string& text)>;
    /// Ends the rows of fixed text with line feeds, the first of the sentence first. Nothing when all lines
    /// fit.
    static std::optional<std::string> FixLines(std::string_view text, const FindRows& rowsOf);
};

} // namespace core
