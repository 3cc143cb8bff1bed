#pragma once

#include "engine/draw/Picture.h"

#include <cstdint>
#include <filesystem>

namespace packages
{

/// Draws small pictures of boards, as a level begins on them.
class BoardPictures
{
public:
    /// In pixels. The cache keeps what they are drawn from.
    BoardPictures(int width, const std::filesystem::path& cache);

    engine::Picture Draw(std::int32_t level) const;

private:
    float m_scale; ///< pixels a unit of the game's own board
    engine::Picture m_board;
    engine::Picture m_white;
    engine::Picture m_black;
};

} // namespace packages
