#pragma once

#include "engine/Component.h"
#include "engine/Object.h"

namespace engine
{

/// An object or one of its components, which may be gone already; or, unlike that, none at all.
class TweenTarget
{
public:
    TweenTarget() = default;
    TweenTarget(Object& object) : m_life(object), m_object(&object), m_isGiven(true) {}
    TweenTarget(Component& component) : m_life(component), m_object(&component.Owner()), m_isGiven(true) {}
    template <class T>
    TweenTarget(T* target) : m_isGiven(true)
    {
        if (!target) return;
        if constexpr (std::derived_from<T, Object>)
            *this = TweenTarget(static_cast<Object&>(*target));
        else
            *this = TweenTarget(dynamic_cast<Component&>(*target));
    }
    template <class T>
    TweenTarget(const ObjectRef<T>& target) : TweenTarget(target.Get())
    {
    }

    bool IsGone() const { return m_isGiven && !m_life; }
    /// Null when there is none, or it is gone.
    Object* GetObject() const { return m_life ? m_object : nullptr; }

private:
    ObjectRef<Living> m_life;
    Object* m_object = nullptr;
    bool m_isGiven = false;
};

} // namespace engine
