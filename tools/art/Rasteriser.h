#pragma once

#include "ArtPlan.h"

#include "engine/draw/Picture.h"

namespace art
{

/// Draws SVG files with `rsvg-convert` and keeps the pictures, so that only changed ones are drawn again.
class Rasteriser
{
public:
    explicit Rasteriser(std::filesystem::path cache);

    // In the same order. They throw with file and line.

    /// WebP files in the cache: a third smaller than PNGs, and unpacked in two thirds of the time.
    std::vector<std::filesystem::path> DrawFiles(const std::vector<Drawing>& drawings) const;
    std::vector<engine::Picture> Draw(const std::vector<Drawing>& drawings) const;

private:
    std::filesystem::path DrawPng(const Drawing& drawing) const;
    std::filesystem::path DrawWebp(const Drawing& drawing) const;

    std::filesystem::path m_cache;
};

} // namespace art
