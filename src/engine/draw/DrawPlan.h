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
        /// Of `Indices()`.
        std::uint32_t FirstIndex;
        std::uint32_t EndIndex;
    };

    /// A part that gets one colour before anything is drawn.
    struct Filling
    {
        PixelRect Part;
        engine::Colour Colour;
    };

    /// The parts don't overlap. `toPixels` is the renderer's. Without a background, what the picture shows
    /// already stays below.
    DrawPlan(const DrawList& list, const Matrix& toPixels, const PixelRect& picture,
        std::span<const PixelRect> parts, const Colour* background);
    /// All pixels that lie in this part of the world or touch it, counted from the picture's first row, which
    /// is the upper one.
    static PixelRect PixelsOf(const Rect& part, const Matrix& toPixels, int pictureHeight);

    const std::vector<Filling>& Fillings() const { return m_fillings; }
    const std::vector<Step>& Steps() const { return m_steps; }
    const std::vector<std::uint32_t>& Indices() const { return m_indices; }

private:
    /// Where nothing below this surface is seen.
    struct Cover
    {
        std::uint32_t FirstIndex;
        PixelRect Part;
    };

    void FindCovers();
    /// Where nothing is seen through a large surface; empty where that isn't known.
    static Rect OpaquePart(std::span<const Vertex> surface, const DrawList::Batch& batch);
    void AddFilling(const PixelRect& part, const Colour& background);
    void AddPart(const PixelRect& part);
    bool IsSeen(std::uint32_t firstIndex, const PixelRect& part) const;
    void AddLarge(const DrawList::Batch& batch, const DrawList::LargeSurface& surface, const PixelRect& part);
    /// What of a surface isn't covered by others above it.
    std::vector<PixelRect> SeenPieces(std::uint32_t firstIndex, const PixelRect& bounds) const;
    /// This step still counts the list's own indices. Neighbours that are drawn in the same way become one.
    void Add(const Step& step, bool isLarge);
    std::span<const Vertex> Corners(std::uint32_t firstIndex) const;
    Sampling SamplingFor(const DrawList::Batch& batch, std::span<const Vertex> corners) const;

    const DrawList& m_list;
    Matrix m_toPixels;
    PixelRect m_picture;
    bool m_isUpright;
    /// The first surface has become a filling.
    bool m_isFirstFilled = false;
    std::vector<Cover> m_covers;
    std::vector<Filling> m_fillings;
    std::vector<Step> m_steps;
    std::vector<std::uint32_t> m_indices;
    /// Whether the last step has a large surface, which keeps its own sampling.
    bool m_isLastLarge = false;
};

} // namespace engine
