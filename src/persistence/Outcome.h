#pragma once

#include <optional>
#include <string>
#include <utility>

namespace persistence
{

/// Done, or why not.
class [[nodiscard]] Outcome
{
public:
    Outcome() = default;
    static Outcome Failed(std::string error)
    {
        Outcome outcome;
        outcome.m_error = std::move(error);
        return outcome;
    }

    explicit operator bool() const { return !m_error; }
    /// Empty when all went well.
    std::string Error() const { return m_error.value_or(std::string()); }

private:
    std::optional<std::string> m_error;
};

} // namespace persistence
