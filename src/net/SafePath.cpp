/*
 * Checks a relative path part by part at its slashes and refuses it at the first part that could
 * lead elsewhere.
 */
#include "net/SafePath.h"

#include <algorithm>

namespace net
{

bool IsSafePath(std::string_view path)
{
    // The length 2 is given so that the search set keeps its NUL character.
    if (path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;

    // Going on up to and including the size catches a slash at the end: "a/" has a last, empty
    // part beginning at 2.
    for (std::size_t begin = 0; begin <= path.size();)
    {
        const std::size_t end = std::min(path.find('/', begin), path.size());
        const std::string_view part = path.substr(begin, end - begin);
        if (part.empty() || part == "." || part == "..") return false;
        begin = end + 1;
    }
    return true;
}

} // namespace net
