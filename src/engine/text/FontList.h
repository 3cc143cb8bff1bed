#pragma once

#include "engine/text/FontFace.h"

#include <memory>
#include <vector>

namespace engine
{

/// Faces that stand in for one another: each run of letters takes the first that has them.
struct FontList
{
    std::vector<std::shared_ptr<const FontFace>> Faces;
    /// From row to row.
    float Pitch = 1.35f;
    /// From the baseline up to the middle of the capitals, which is the middle of a row.
    float Middle = 0.36f;

    bool operator==(const FontList&) const = default;
};

} // namespace engine
