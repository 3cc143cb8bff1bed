#pragma once

#include <string_view>

namespace services
{

/// What a request meets in place of a good answer.
struct Fault
{
    enum class Kind
    {
        None,
        Status,  ///< this one, without content
        Delay,   ///< by so many seconds
        Cut,     ///< the connection ends in the middle of the content
        NoHosts, ///< of a list of hosts nothing is left
        Byte,    ///< one of the content is wrong; addresses are never touched
    };

    Kind What = Kind::None;
    double Amount = 0;

    /// By the name in small letters: "status". Throws when there is no such fault.
    static Fault From(std::string_view name, double amount);
};

} // namespace services
