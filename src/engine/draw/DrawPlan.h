#pragma once

#include "engine/draw/DeviceTexture.h"
#include "engine/draw/DrawList.h"

#include <span>
#include <vector>

namespace engine
{

/// How a list is drawn into parts of a picture: without what isn't seen there, and each large surface in the
/// cheapest way that gives the same pixels.
class DrawPlan
{
public:
    struct Step
    {
        const DrawList::Batch* Batch;
        /// Nothing outside of it is drawn.
        PixelRect Cut;
        Sampling PageSampling;
        /// Nothing below it is seen.
        bool IsOpaque;
        std::uint32_t FirstIndex;
        std::uint32_t EndIndex;
    };

    /// The parts don't overlap. `toPixels` is the renderer's.
    DrawPlan(
        const DrawList& list, const Matrix& toPixels, int pictureHeight, std::span<const PixelRect> parts);
    /// All pixels that lie in this part of the world or touch it, counted from the picture's first row, which
    /// is the upper one.
    static PixelRect PixelsOf(const Rect& part, const Matrix& toPixels, int pictureHeight);

    const std::vector<Step>& Steps() const { return m_steps; }
    const std::vector<std::uint32_t>& Indices() const { return m_indices; }

private:
    /// Where nothing below this surface is seen.
    struct Cover
    {
        std::uint32_t FirstIndex;
        PixelRect Part;
    };

    void AddPart(const PixelRect& part);
    void AddSmall(const DrawList::Batch& batch, std::uint32_t firstIndex, const PixelRect& part);
    void AddLarge(const DrawList::Batch& batch, const DrawList::LargeSurface& surface, const PixelRect& part);
    /// What of a surface isn't covered by others above it.
    std::vector<PixelRect> SeenPieces(std::uint32_t firstIndex, const PixelRect& bounds) const;
    /// Neighbours that are drawn in the same way become one step.
    void Add(const Step& step, bool isLarge);
    std::span<const Vertex> Corners(std::uint32_t firstIndex) const;
    Sampling SamplingFor(const DrawList::Batch& batch, std::span<const Vertex> corners) const;

    const DrawList& m_list;
    Matrix m_toPixels;
    int m_height;
    bool m_isUpright;
    std::vector<Cover> m_covers;
    std::vector<Step> m_steps;
    std::vector<std::uint32_t> m_indices;
    /// Whether the last step has a large surface, which keeps its own sampling.
    bool m_isLastLarge = false;
};

} // namespace engine
