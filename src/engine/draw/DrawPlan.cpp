#include "engine/draw/DrawPlan.h"

#include <algorithm>
#include <cmath>

namespace engine
{

namespace
{

constexpr std::uint32_t IndicesPerQuad = 6;

/// The pixels in this part of the world, after each edge was moved inwards so far and rounded outwards. The
/// picture's first row is the upper one.
PixelRect RoundedPixels(const Rect& part, const Matrix& toPixels, int pictureHeight, float inwards)
{
    constexpr float Far = 1 << 20;
    const Vector2 a = toPixels * part.Min(), b = toPixels * part.Max();
    const auto low = [&](float one, float other)
    { return int(std::floor(std::clamp(std::min(one, other) + inwards, -Far, Far))); };
    const auto high = [&](float one, float other)
    { return int(std::ceil(std::clamp(std::max(one, other) - inwards, -Far, Far))); };
    const int left = low(a.X, b.X), bottom = low(a.Y, b.Y);
    const int right = high(a.X, b.X), top = high(a.Y, b.Y);
    return {left, pictureHeight - top, right - left, top - bottom};
}

/// What lies so near to a pixel's edge is meant to lie on it.
constexpr float Nearness = 1.f / 128;

/// The pixels that lie wholly inside.
PixelRect PixelsWithin(const Rect& part, const Matrix& toPixels, int pictureHeight)
{
    return RoundedPixels(part, toPixels, pictureHeight, 1 - Nearness);
}

} // namespace

PixelRect DrawPlan::PixelsOf(const Rect& part, const Matrix& toPixels, int pictureHeight)
{
    return RoundedPixels(part, toPixels, pictureHeight, Nearness);
}

DrawPlan::DrawPlan(
    const DrawList& list, const Matrix& toPixels, int pictureHeight, std::span<const PixelRect> parts)
    : m_list(list), m_toPixels(toPixels), m_height(pictureHeight)
{
    m_isUpright = toPixels.B == 0 && toPixels.C == 0;
    for (const DrawList::LargeSurface& surface : list.m_large)
    {
        const PixelRect opaque = m_isUpright ? PixelsWithin(surface.Opaque, toPixels, m_height) : PixelRect();
        if (!opaque.IsEmpty()) m_covers.push_back({surface.FirstIndex, opaque});
    }
    for (const PixelRect& part : parts)
        AddPart(part);
}

void DrawPlan::AddPart(const PixelRect& part)
{
    auto large = m_list.m_large.begin();
    for (const DrawList::Batch& batch : m_list.m_batches)
    {
        const std::uint32_t end = batch.FirstIndex + batch.IndexCount;
        for (std::uint32_t index = batch.FirstIndex; index < end;)
        {
            const bool isLarge = large != m_list.m_large.end() && large->FirstIndex == index;
            const bool isMesh = m_list.m_hasMeshes && !isLarge;
            // Among meshes nobody knows where the next surface begins, but a large one.
            const std::uint32_t next =
                isMesh ? std::min(end, large == m_list.m_large.end() ? end : large->FirstIndex)
                       : index + IndicesPerQuad;
            if (isLarge)
                AddLarge(batch, *large++, part);
            else if (isMesh)
                Add({&batch, part, Sampling::Levels, false, index, next}, false);
            else
                AddSmall(batch, index, part);
            index = next;
        }
    }
}

void DrawPlan::AddSmall(const DrawList::Batch& batch, std::uint32_t firstIndex, const PixelRect& part)
{
    const std::span corners = Corners(firstIndex);
    if (m_isUpright)
    {
        const PixelRect seen = PixelsOf(DrawList::BoundsOf(corners), m_toPixels, m_height).Within(part);
        const auto hides = [&](const Cover& cover)
        { return cover.FirstIndex > firstIndex && seen.Within(cover.Part) == seen; };
        if (seen.IsEmpty() || std::ranges::any_of(m_covers, hides)) return;
    }
    Add({&batch, part, SamplingFor(batch, corners), false, firstIndex, firstIndex + IndicesPerQuad}, false);
}

void DrawPlan::AddLarge(
    const DrawList::Batch& batch, const DrawList::LargeSurface& surface, const PixelRect& part)
{
    constexpr int LeastOpaque = 200 * 200; // pixels: drawing them by themselves takes time too

    const std::uint32_t first = surface.FirstIndex;
    Step step{&batch, part, SamplingFor(batch, Corners(first)), false, first, first + IndicesPerQuad};
    if (!m_isUpright) return Add(step, true);

    const auto own = std::ranges::find(m_covers, first, &Cover::FirstIndex);
    const PixelRect opaque = own == m_covers.end() ? PixelRect() : own->Part;
    const PixelRect bounds = PixelsOf(surface.Bounds, m_toPixels, m_height).Within(part);
    for (const PixelRect& piece : SeenPieces(first, bounds))
    {
        std::vector<PixelRect> others{piece};
        const PixelRect inner = piece.Within(opaque);
        if (!inner.IsEmpty() && inner.Width * inner.Height >= LeastOpaque)
        {
            step.Cut = inner;
            step.IsOpaque = true;
            Add(step, true);
            step.IsOpaque = false;
            others = piece.Without(inner);
        }
        for (const PixelRect& other : others)
        {
            step.Cut = other == bounds ? part : other; // with its neighbours where it is seen whole
            Add(step, true);
        }
    }
}

std::vector<PixelRect> DrawPlan::SeenPieces(std::uint32_t firstIndex, const PixelRect& bounds) const
{
    constexpr std::size_t MostPieces = 8;

    std::vector<PixelRect> seen;
    if (!bounds.IsEmpty()) seen.push_back(bounds);
    for (const Cover& cover : m_covers)
    {
        if (cover.FirstIndex <= firstIndex || seen.size() >= MostPieces) continue;
        std::vector<PixelRect> rest;
        for (const PixelRect& piece : seen)
            std::ranges::copy(piece.Without(cover.Part), std::back_inserter(rest));
        seen = std::move(rest);
    }
    return seen;
}

void DrawPlan::Add(const Step& step, bool isLarge)
{
    const auto first = std::uint32_t(m_indices.size());
    const auto source = m_list.m_indices.begin();
    m_indices.insert(m_indices.end(), source + step.FirstIndex, source + step.EndIndex);

    const auto joins = [&](const Step& last)
    {
        if (last.Batch != step.Batch || last.Cut != step.Cut || last.IsOpaque != step.IsOpaque) return false;
        return step.PageSampling == last.PageSampling ||
               (!isLarge && (!m_isLastLarge || step.PageSampling < last.PageSampling));
    };
    if (m_steps.empty() || !joins(m_steps.back()))
    {
        m_steps.push_back(step);
        m_steps.back().FirstIndex = first;
        m_isLastLarge = false;
    }
    m_isLastLarge |= isLarge;
    m_steps.back().PageSampling = std::max(m_steps.back().PageSampling, step.PageSampling);
    m_steps.back().EndIndex = std::uint32_t(m_indices.size());
}

std::span<const Vertex> DrawPlan::Corners(std::uint32_t firstIndex) const
{
    return std::span(m_list.m_vertices).subspan(m_list.m_indices[firstIndex], 4);
}

Sampling DrawPlan::SamplingFor(const DrawList::Batch& batch, std::span<const Vertex> corners) const
{
    if (batch.Material) return Sampling::Levels; // its shader may look anywhere
    if (corners[0].Kind != Surface::Picture || !batch.Page) return Sampling::Nearest;

    const Vector2 size = batch.Page->Size();
    std::array<Vector2, 4> pixels, texels;
    for (std::size_t i = 0; i < 4; ++i)
    {
        const Vector2 place = m_toPixels * corners[i].Position;
        pixels[i] = {place.X, float(m_height) - place.Y};
        texels[i] = corners[i].Uv * size;
    }
    const Vector2 shift = texels[0] - pixels[0], whole{std::round(shift.X), std::round(shift.Y)};
    const auto isInPlace = [&](std::size_t i)
    {
        constexpr float Most = 1.f / 256;
        const Vector2 off = texels[i] - pixels[i] - whole;
        return std::abs(off.X) < Most && std::abs(off.Y) < Most;
    };
    if (isInPlace(0) && isInPlace(1) && isInPlace(2) && isInPlace(3)) return Sampling::Nearest;

    // How many of the page's pixels lie beside each other in one of the picture's, as the device counts them.
    const Vector2 up = pixels[1] - pixels[0], right = pixels[3] - pixels[0];
    const Vector2 upOnPage = texels[1] - texels[0], rightOnPage = texels[3] - texels[0];
    const float area = right.X * up.Y - right.Y * up.X;
    const Vector2 acrossX = (rightOnPage * up.Y - upOnPage * right.Y) / area;
    const Vector2 acrossY = (upOnPage * right.X - rightOnPage * up.X) / area;
    constexpr float MostFromOneLevel = 1.4f; // since shaders ask for half a level less
    const bool isShrunk = !(std::max(acrossX.Length(), acrossY.Length()) < MostFromOneLevel);
    return isShrunk ? Sampling::Levels : Sampling::Smooth;
}

} // namespace engine
