#pragma once

#include "engine/draw/PixelLevels.h"

#include <vector>

namespace art
{

struct PackedPage
{
    int Width = 0;
    int Height = 0;
    std::vector<engine::PixelRect> Places;
};

/// Between neighbours on a page. All begin on its multiples, and so stay apart on the smaller copies too.
constexpr int PageGap = 4;

/// Finds room for rectangles, of which only the sizes count, on a page as small as it can be.
PackedPage PackPage(const std::vector<engine::PixelRect>& sizes);

} // namespace art
