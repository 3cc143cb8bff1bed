#include "engine/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace engine
{

namespace
{

/// Where a letter's edge crosses a pixel, and the direction into the letter.
struct EdgePoint
{
    Vector2 Place;
    Vector2 Inwards;
};

/// How far the edge lies before the middle of a pixel that is covered to this share.
float EdgeBefore(Vector2 inwards, float covered)
{
    const float larger = std::max(std::abs(inwards.X), std::abs(inwards.Y));
    const float smaller = std::min(std::abs(inwards.X), std::abs(inwards.Y));
    const float corner = smaller / larger / 2;
    if (covered < corner) return std::sqrt(2 * larger * smaller * covered) - (larger + smaller) / 2;
    if (covered > 1 - corner) return (larger + smaller) / 2 - std::sqrt(2 * larger * smaller * (1 - covered));
    return (covered - 0.5f) * larger;
}

/// Reads coverage as if it went on empty beyond its borders; y counts downwards.
class Coverage
{
public:
    explicit Coverage(const GlyphPicture& picture) : m_width(picture.Width + 4), m_height(picture.Height + 4)
    {
        m_pixels.resize(std::size_t(m_width) * m_height);
        for (int y = 0; y < picture.Height; ++y)
            for (int x = 0; x < picture.Width; ++x)
                m_pixels[(y + 2) * m_width + x + 2] = float(picture.Pixels[y * picture.Width + x]) / 255;
    }

    float At(int x, int y) const
    {
        const bool isKnown = x >= -2 && y >= -2 && x < m_width - 2 && y < m_height - 2;
        return isKnown ? m_pixels[(y + 2) * m_width + x + 2] : 0;
    }

    std::vector<EdgePoint> FindEdge() const
    {
        std::vector<EdgePoint> edge;
        for (int y = 1; y < m_height - 1; ++y)
            for (int x = 1; x < m_width - 1; ++x)
            {
                const float* p = &m_pixels[y * m_width + x];
                const int w = m_width;
                if (*p == 0 || (*p == 1 && p[-1] > 0 && p[1] > 0 && p[-w] > 0 && p[w] > 0)) continue;

                constexpr float Straight = 1.41421356f;
                const Vector2 rise{p[1 - w] + p[1 + w] - p[-1 - w] - p[-1 + w] + Straight * (p[1] - p[-1]),
                    p[w - 1] + p[w + 1] - p[-w - 1] - p[-w + 1] + Straight * (p[w] - p[-w])};
                const float length = rise.Length();
                const Vector2 inwards = length > 1e-3f ? rise / length : Vector2{1, 0};
                const Vector2 middle{float(x) - 1.5f, float(y) - 1.5f};
                edge.push_back({middle - inwards * EdgeBefore(inwards, *p), inwards});
            }
        return edge;
    }

private:
    int m_width;
    int m_height;
    std::vector<float> m_pixels;
};

/// For each place of a grid the nearest of some points, found by handing them on from neighbour to neighbour.
class NearestEdge
{
public:
    NearestEdge(const std::vector<EdgePoint>& edge, int width, int height, Vector2 origin)
        : m_edge(edge), m_width(width), m_height(height), m_origin(origin)
    {
        m_found.resize(std::size_t(width) * height);
        for (int i = 0; i < int(edge.size()); ++i)
        {
            const Vector2 cell = (edge[i].Place - origin) / 2;
            for (int y = int(cell.Y); y <= int(cell.Y) + 1; ++y)
                for (int x = int(cell.X); x <= int(cell.X) + 1; ++x)
                    Offer(x, y, i);
        }
        for (int y = 1; y < height; ++y)
            SweepRow(y, -1);
        for (int y = height - 2; y >= 0; --y)
            SweepRow(y, 1);
    }

    /// Positive inside the letter.
    float Distance(int x, int y, bool isInside) const
    {
        const Found& found = m_found[y * m_width + x];
        const EdgePoint& point = m_edge[found.Point];
        // Close by, the edge between two points counts, further off the points are near enough.
        if (found.Squared < 2) return Dot(PlaceOf(x, y) - point.Place, point.Inwards);
        return isInside ? std::sqrt(found.Squared) : -std::sqrt(found.Squared);
    }

private:
    struct Found
    {
        int Point = -1;
        float Squared = 1e9f;
    };

    Vector2 PlaceOf(int x, int y) const { return m_origin + Vector2{float(x), float(y)} * 2; }

    void Offer(int x, int y, int point)
    {
        if (point < 0 || x < 0 || y < 0 || x >= m_width || y >= m_height) return;
        const Vector2 way = PlaceOf(x, y) - m_edge[point].Place;
        Found& found = m_found[y * m_width + x];
        const float squared = Dot(way, way);
        if (squared < found.Squared) found = {point, squared};
    }

    int PointAt(int x, int y) const { return x < 0 || x >= m_width ? -1 : m_found[y * m_width + x].Point; }

    void SweepRow(int y, int from)
    {
        for (int x = 0; x < m_width; ++x)
            for (int side = -1; side <= 1; ++side)
                Offer(x, y, PointAt(x + side, y + from));
        for (int x = 1; x < m_width; ++x)
            Offer(x, y, PointAt(x - 1, y));
        for (int x = m_width - 2; x >= 0; --x)
            Offer(x, y, PointAt(x + 1, y));
    }

    const std::vector<EdgePoint>& m_edge;
    int m_width;
    int m_height;
    Vector2 m_origin;
    std::vector<Found> m_found;
};

} // namespace

GlyphPicture DistanceField::From(const GlyphPicture& coverage)
{
    const Coverage covered(coverage);
    const std::vector<EdgePoint> edge = covered.FindEdge();
    if (edge.empty()) return {};

    // Pixels of the field are two by two pixels of the coverage; both are counted from the pen.
    const int left = (coverage.Left >> 1) - Range;
    const int top = -(-coverage.Top >> 1) + Range;
    const int right = -(-(coverage.Left + coverage.Width) >> 1) + Range;
    const int bottom = ((coverage.Top - coverage.Height) >> 1) - Range;
    GlyphPicture field{right - left, top - bottom, left, top, {}};
    field.Pixels.resize(std::size_t(field.Width) * field.Height);

    const int firstX = 2 * left - coverage.Left + 1;
    const int firstY = coverage.Top - 2 * top + 1;
    const NearestEdge nearest(edge, field.Width, field.Height, {float(firstX), float(firstY)});
    for (int y = 0; y < field.Height; ++y)
        for (int x = 0; x < field.Width; ++x)
        {
            const int cx = firstX + 2 * x, cy = firstY + 2 * y;
            const bool isInside = covered.At(cx - 1, cy - 1) + covered.At(cx, cy - 1) +
                                      covered.At(cx - 1, cy) + covered.At(cx, cy) >
                                  2;
            const float distance = nearest.Distance(x, y, isInside) / 2;
            const float value = 128 + distance * 255 / (2 * Range);
            field.Pixels[y * field.Width + x] = std::uint8_t(std::clamp(std::lround(value), 0l, 255l));
        }
    return field;
}

} // namespace engine
