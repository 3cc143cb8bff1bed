/*
 * Gives a sound's name as text, made at the first request and kept from then on.
 */
#include "sound/SoundType.h"

#include <unordered_map>

namespace sound
{

const std::string& ToStringWithoutMemoryAllocation(SoundType type)
{
    // Growing doesn't move the map's elements, so references returned earlier stay valid.
    static std::unordered_map<SoundType, std::string> names;
    const auto [name, isNew] = names.try_emplace(type);
    if (isNew) name->second = engine::NameOf(type);
    if (name->second.empty()) name->second = std::to_string(std::int32_t(type));
    return name->second;
}

} // namespace sound
