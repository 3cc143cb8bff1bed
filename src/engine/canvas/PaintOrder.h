#pragma once

#include "engine/Math.h"

#include <vector>

namespace engine
{

class ClipArea;
class Graphic;
class Object;
class PaintWalk;

/// All that is seen, from the farthest to the nearest: by order number, then by depth, then by place in the
/// tree. Touches walk the same list backwards, so what is seen on top is hit.
class PaintOrder
{
public:
    struct Clip
    {
        const ClipArea* What;
        /// The one around it, or -1.
        int Outer;
    };
    struct Item
    {
        Graphic* What;
        int Order;
        float Depth;
        float Opacity = 1;
        /// Into Clips, or -1.
        int ClipIndex;
        bool TakesTouches = false;
    };

    /// What lies below these roots now.
    void Collect(const std::vector<Object*>& roots);

    const std::vector<Item>& Items() const { return m_items; }
    const std::vector<Clip>& Clips() const { return m_clips; }

    /// What takes a touch there, nearest first.
    std::vector<Graphic*> HitsAt(Vector2 world) const;

private:
    friend class PaintWalk;

    void Walk(const Object& object, PaintWalk walk);
    bool IsInsideClip(int index, Vector2 world) const;

    std::vector<Item> m_items;
    std::vector<Clip> m_clips;
};

/// What holds for one object and all below it, while the list is made. Components change it: opacity and
/// touches for the whole object, all else for what comes after them. See `Component::JoinPainting`.
class PaintWalk
{
public:
    explicit PaintWalk(PaintOrder& order) : m_order(order) {}

    int Order = 0;
    /// Added to every order below.
    int Lift = 0;
    float Opacity = 1;
    bool IsOnCanvas = false;
    bool BlocksTouches = true;

    void Add(Graphic& graphic);
    void Clip(const ClipArea& area);
    /// Nothing of it is seen here.
    void HideAll() { m_isHidden = true; }

private:
    PaintOrder& m_order;
    bool m_isHidden = false;
    int m_clipIndex = -1;
};

} // namespace engine
