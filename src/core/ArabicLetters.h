#pragma once

#include <string>

namespace core
{

/// Whether a letter looks different beside others.
bool HasArabicForms(char32_t letter);

/// Gives the Arabic letters of a line, in the order of reading, the forms in which they join their
/// neighbours. Lam and alef become one letter: the alef's place then holds a 0.
void JoinArabicLetters(std::u32string& line);

} // namespace core
