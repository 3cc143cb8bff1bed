#pragma once

#include "engine/draw/Sprite.h"

#include <filesystem>
#include <string>
#include <vector>

namespace art
{

/// A picture as a device needs it.
struct Drawing
{
    std::filesystem::path File;
    /// Without `Part`.
    engine::Sprite::Description Picture;
    int Width = 0;
    int Height = 0;
    /// Changes with all that it is drawn from.
    std::string Key;
};

struct Svg
{
    std::filesystem::path File;
    std::string Name;
    float Width;
    float Height;
    std::size_t Checksum;
    engine::Border Border;

    /// Throws with file and line.
    static Svg Read(const std::filesystem::path& path);
    /// So many pixels a unit.
    Drawing AtScale(float scale) const;
};

struct PagePlan
{
    std::string Name;
    std::vector<Drawing> Drawings;
};

struct DevicePlan
{
    std::string Device;
    std::vector<PagePlan> Pages;
};

/// Which pictures of a folder go on which page, as its `pages.json` and `nine_slices.json` say. Of several
/// patterns that fit a name the longest counts. Throws with file and line.
std::vector<DevicePlan> ReadPlan(const std::filesystem::path& folder);

} // namespace art
