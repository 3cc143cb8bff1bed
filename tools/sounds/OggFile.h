#pragma once

#include <filesystem>
#include <span>

namespace sounds
{

/// One channel, Ogg Vorbis. Throws when it can't be written.
void WriteOggFile(const std::filesystem::path& path, std::span<const float> samples);

} // namespace sounds
