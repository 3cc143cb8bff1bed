#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine
{

/// The language that all texts are in, unless they name another.
class TextLanguage
{
public:
    /// From the order of reading to what is shown, with the language's own digits unless the text has others.
    using Preparation = std::function<std::string(std::string_view, bool useHinduIfPossible)>;

    /// Texts that are there already follow at once.
    void Set(std::string code, Preparation preparation = {});

    /// The faces made for it come first.
    const std::string& Code() const { return m_code; }
    std::string Prepare(std::string_view text, bool useHinduIfPossible) const
    {
        return m_preparation ? m_preparation(text, useHinduIfPossible) : std::string(text);
    }

private:
    std::string m_code;
    Preparation m_preparation;
};

} // namespace engine
