/*
 * Packs rectangles onto one page by trying page widths and keeping the cheapest result. For each
 * width a new Skyline takes the rectangles from the tallest to the lowest and writes their X and
 * Y, while sizes and order stay those of the input. PackPage throws when no width up to the
 * largest side will do.
 */
#include "PagePacker.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace art
{

namespace
{

constexpr int LargestSide = 4096;

// To the next multiple of PageGap: 10 becomes 12, and 12 stays.
int RoundUp(int pixels)
{
    return (pixels + PageGap - 1) / PageGap * PageGap;
}

/// How far down a page is full, in steps from left to right.
class Skyline
{
public:
    explicit Skyline(int width) : m_steps{{0, 0, width}} {}

    /// Puts a rectangle where its lower edge lies highest; false when it is wider than the page.
    bool Place(engine::PixelRect& place)
    {
        // The gap is added on the right and below, even at the page's edge: a width of 10 takes up
        // 16, and on a page of 256 nothing wider than 252 fits.
        const int width = RoundUp(place.Width) + PageGap;
        std::size_t best = m_steps.size();
        for (std::size_t i = 0; i < m_steps.size(); ++i)
        {
            // place.Y holds the best row so far and is compared only once best is set. With equal
            // rows the leftmost step wins.
            const int y = FreeFrom(i, width);
            if (y >= 0 && (best == m_steps.size() || y < place.Y)) best = i, place.Y = y;
        }
        if (best == m_steps.size()) return false;

        place.X = m_steps[best].X;
        Raise(best, {place.X, place.Y + RoundUp(place.Height) + PageGap, width});
        return true;
    }

    int Height() const { return std::ranges::max_element(m_steps, {}, &Step::Y)->Y; }

private:
    struct Step
    {
        int X;
        int Y;
        int Width;
    };

    /// The first free row for something so wide that begins with this step; -1 when it would jut out.
    int FreeFrom(std::size_t step, int width) const
    {
        // The rectangle lies on the deepest of all the steps it spans, so space above shallower
        // ones is lost.
        int y = 0;
        for (; width > 0; ++step)
        {
            if (step == m_steps.size()) return -1;
            y = std::max(y, m_steps[step].Y);
            width -= m_steps[step].Width;
        }
        return y;
    }

    // Steps must stay in order from left to right, without holes or overlaps. Those wholly under
    // the new one go, and one partly covered keeps its right part: {0, 0, 256} raised by {0, 16,
    // 20} becomes {0, 16, 20} and {20, 0, 236}.
    void Raise(std::size_t index, const Step& raised)
    {
        const int right = raised.X + raised.Width;
        std::size_t covered = index;
        while (covered < m_steps.size() && m_steps[covered].X + m_steps[covered].Width <= right)
            ++covered;
        if (covered < m_steps.size())
        {
            Step& rest = m_steps[covered];
            rest = {right, rest.Y, rest.X + rest.Width - right};
        }
        m_steps.erase(m_steps.begin() + std::ptrdiff_t(index), m_steps.begin() + std::ptrdiff_t(covered));
        m_steps.insert(m_steps.begin() + std::ptrdiff_t(index), raised);
    }

    std::vector<Step> m_steps;
};

} // namespace

PackedPage PackPage(const std::vector<engine::PixelRect>& sizes)
{
    std::vector<std::size_t> largestFirst(sizes.size());
    std::iota(largestFirst.begin(), largestFirst.end(), 0);
    // Stable, so rectangles of equal size keep their order and the same input gives the same page.
    std::ranges::stable_sort(largestFirst, std::greater(),
        [&](std::size_t i) { return std::pair(sizes[i].Height, sizes[i].Width); });

    PackedPage best;
    for (int width = 256; width <= LargestSide; width += 128)
    {
        Skyline skyline(width);
        PackedPage page{width, 0, sizes};
        bool fits = true;
        for (const std::size_t i : largestFirst)
            fits = fits && skyline.Place(page.Places[i]);
        page.Height = skyline.Height();
        if (!fits || page.Height > LargestSide) continue;

        // Some devices have no larger ones than this.
        const auto cost = [](const PackedPage& page) {
            // Up to 2048 a side all pages are equal in the first value, and the area decides. With
            // equal cost the narrower page stays, as it was tried first.
            return std::pair(std::max({page.Width, page.Height, 2048}), page.Width * page.Height);
        };
        if (best.Width == 0 || cost(page) < cost(best)) best = std::move(page);
    }
    // Width is still 0 only if no page was accepted; an empty input gets a page of 256 by 0.
    if (best.Width == 0) throw std::runtime_error("the pictures need more than one page");
    return best;
}

} // namespace art
