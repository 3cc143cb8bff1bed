#pragma once

#include "engine/Math.h"
#include "engine/draw/Vertex.h"

#include <array>
#include <optional>
#include <span>
#include <vector>

namespace engine
{

/// A rounded box outside of which nothing is seen.
struct Mask
{
    Matrix ToWorld;
    Rect Box;
    float Radius = 0;
};

/// Stands for a mask and all those around it, within one list. None is 0.
using MaskId = std::uint16_t;

/// The masks of a list, and for each surface those that really cut through it. Masks that leave it whole cost
/// nothing, so that most of a scrolled list is drawn without any.
class MaskTable
{
public:
    /// So many can cut through the same surface. Beyond that the outermost are left out.
    static constexpr int MasksPerSet = 3;

    void Clear();
    MaskId Add(const Mask& mask, MaskId outer);
    /// The set of masks that cut through a surface; nothing when they hide all of it.
    std::optional<std::uint16_t> SetFor(std::span<const Vertex> surface, MaskId innermost);

    // How shaders read the table, as a picture of four floats a pixel: each mask takes three pixels (turn;
    // move and half size; radius), each row holds so many sets.
    static constexpr int PixelsPerMask = 3;
    static constexpr int SetsPerRow = 64;
    static constexpr int PixelsPerRow = SetsPerRow * MasksPerSet * PixelsPerMask;
    /// Whole rows.
    std::vector<float> Pixels() const;

private:
    struct PlacedMask
    {
        Matrix FromWorld{0, 0, 0, 0, 0, 0};
        Vector2 HalfSize{1e9f, 1e9f};
        float Radius = 0;
        MaskId Outer = 0;

        float Outside(Vector2 place) const;
        bool Overlaps(std::span<const Vertex> surface) const;
    };
    using Set = std::array<MaskId, MasksPerSet>;

    std::vector<PlacedMask> m_masks{1};
    std::vector<Set> m_sets{1};
};

} // namespace engine
