#pragma once

#include <nlohmann/json.hpp>

#include <filesystem>
#include <string>
#include <string_view>

namespace art
{

/// A text that says where in it a fault is.
class SourceFile
{
public:
    explicit SourceFile(std::filesystem::path path);

    const std::string& Text() const { return m_text; }
    nlohmann::ordered_json ReadJson() const;

    /// Throws, with file and line.
    [[noreturn]] void Fail(std::size_t place, std::string_view fault) const;
    /// The fault is where the word first stands between quotation marks.
    [[noreturn]] void FailAt(std::string_view word, std::string_view fault) const;

private:
    std::filesystem::path m_path;
    std::string m_text;
};

} // namespace art
