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
constexpr float Nearness = 1.f / 1024;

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

DrawPlan::DrawPlan(const DrawList& list, const Matrix& toPixels, const PixelRect& picture,
    std::span<const PixelRect> parts, const Colour* background)
    : m_list(list), m_toPixels(toPixels), m_picture(picture)
{
    m_isUpright = toPixels.B == 0 && toPixels.C == 0;
    if (m_isUpright) FindCovers();
    for (const PixelRect& part : parts)
    {
        if (background) AddFilling(part, *background);
        AddPart(part);
    }
}

void DrawPlan::FindCovers()
{
    auto batch = m_list.m_batches.begin();
    for (const DrawList::LargeSurface& surface : m_list.m_large)
    {
        while (surface.FirstIndex >= batch->FirstIndex + batch->IndexCount)
            ++batch;
        const Rect opaque = OpaquePart(Corners(surface.FirstIndex), *batch);
        const PixelRect pixels = PixelsWithin(opaque, m_toPixels, m_picture.Height);
        if (!pixels.IsEmpty()) m_covers.push_back({surface.FirstIndex, pixels});
    }
}

Rect DrawPlan::OpaquePart(std::span<const Vertex> surface, const DrawList::Batch& batch)
{
    const auto isOpaque = [&](const Vertex& vertex)
    { return vertex.Tint.A == 255 && !vertex.IsAdditive && vertex.Kind == surface[0].Kind; };
    if (batch.Material || surface[0].Mask != 0 || !std::ranges::all_of(surface, isOpaque)) return {};

    const Vertex &low = surface[0], &left = surface[1], &high = surface[2], &right = surface[3];
    const bool isUpright = low.Position.X == left.Position.X && left.Position.Y == high.Position.Y &&
                           high.Position.X == right.Position.X && right.Position.Y == low.Position.Y;
    if (!isUpright) return {};

    const Vector2 middle = (low.Position + high.Position) / 2;
    if (low.Kind == Surface::Plain && low.HalfBox.X > 0 && low.Softness <= 0)
    {
        constexpr float InRoundCorner = 0.3f; // so far from both edges lies the middle of a corner's curve
        const Vector2 half = low.HalfBox - Vector2{1, 1} * (low.Radius * InRoundCorner);
        return {middle.X - half.X, middle.Y - half.Y, 2 * half.X, 2 * half.Y};
    }
    if (low.Kind != Surface::Picture || low.HalfBox.X > 0 || !batch.Page) return {};

    const Vector2 size = batch.Page->Size(), from = low.Uv * size, across = high.Uv * size - from;
    if (across.X == 0 || across.Y == 0) return {};

    Rect largest;
    for (const PixelRect& part : batch.Page->OpaqueParts())
    {
        // As shares of the surface, which may be mirrored and show only a piece of the part.
        const Vector2 a = (Vector2{float(part.X), float(part.Y)} - from) / across;
        const Vector2 b = (Vector2{float(part.X + part.Width), float(part.Y + part.Height)} - from) / across;
        const auto placed = [&](Vector2 share)
        {
            return Vector2{Lerp(low.Position.X, high.Position.X, std::clamp(share.X, 0.f, 1.f)),
                Lerp(low.Position.Y, high.Position.Y, std::clamp(share.Y, 0.f, 1.f))};
        };
        const Vector2 first = placed(a), second = placed(b);
        const Rect opaque = Rect::Between({std::min(first.X, second.X), std::min(first.Y, second.Y)},
            {std::max(first.X, second.X), std::max(first.Y, second.Y)});
        if (opaque.Width * opaque.Height > largest.Width * largest.Height) largest = opaque;
    }
    return largest;
}

void DrawPlan::AddFilling(const PixelRect& part, const Colour& background)
{
    const auto covers = [&](const Cover& cover) { return part.Within(cover.Part) == part; };
    if (part != m_picture)
    {
        if (std::ranges::none_of(m_covers, covers)) m_fillings.push_back({part, background});
        return;
    }
    // What is filled whole, a phone needn't fetch first.
    m_fillings.push_back({part, background});
    if (m_covers.empty() || m_covers[0].FirstIndex != 0 || !covers(m_covers[0])) return;

    const std::span corners = Corners(0);
    const Colour32 tint = corners[0].Tint;
    const auto isPlain = [&](const Vertex& corner)
    { return corner.Kind == Surface::Plain && corner.Tint == tint; };
    m_isFirstFilled = std::ranges::all_of(corners, isPlain);
    if (m_isFirstFilled)
        m_fillings.back().Colour = {float(tint.R) / 255, float(tint.G) / 255, float(tint.B) / 255, 1};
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
            else if (IsSeen(index, part))
                Add({&batch, part, SamplingFor(batch, Corners(index)), false, index, next}, false);
            index = next;
        }
    }
}

bool DrawPlan::IsSeen(std::uint32_t firstIndex, const PixelRect& part) const
{
    if (!m_isUpright) return true;

    const PixelRect seen =
        PixelsOf(DrawList::BoundsOf(Corners(firstIndex)), m_toPixels, m_picture.Height).Within(part);
    const auto hides = [&](const Cover& cover)
    { return cover.FirstIndex > firstIndex && seen.Within(cover.Part) == seen; };
    return !seen.IsEmpty() && std::ranges::none_of(m_covers, hides);
}

void DrawPlan::AddLarge(
    const DrawList::Batch& batch, const DrawList::LargeSurface& surface, const PixelRect& part)
{
    constexpr int LeastOpaque = 200 * 200; // pixels: drawing them by themselves takes time too

    const std::uint32_t first = surface.FirstIndex;
    if (first == 0 && m_isFirstFilled) return;

    Step step{&batch, part, SamplingFor(batch, Corners(first)), false, first, first + IndicesPerQuad};
    if (!m_isUpright) return Add(step, true);

    // Only for boxes: others would hardly gain by one more kind of their shader.
    const bool isBox = batch.Program == ShaderProgram::Kind::Boxes;
    const auto own = std::ranges::find(m_covers, first, &Cover::FirstIndex);
    const PixelRect opaque = isBox && own != m_covers.end() ? own->Part : PixelRect();
    const PixelRect bounds = PixelsOf(surface.Bounds, m_toPixels, m_picture.Height).Within(part);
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
    // The device makes each shader anew for each way of sampling, and only this one gains by it.
    if (batch.Program != ShaderProgram::Kind::Pictures || !batch.Page) return Sampling::Levels;

    const Vector2 size = batch.Page->Size();
    std::array<Vector2, 4> pixels, texels;
    for (std::size_t i = 0; i < 4; ++i)
    {
        const Vector2 place = m_toPixels * corners[i].Position;
        pixels[i] = {place.X, float(m_picture.Height) - place.Y};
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
