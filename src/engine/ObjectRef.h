#pragma once

#include "engine/TypeName.h"

#include <concepts>
#include <memory>

namespace engine
{

namespace detail
{
[[noreturn]] void ThrowEmptyRef(std::string_view type);
}

/// What an ObjectRef can point to.
class Living
{
public:
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;

    /// False from the moment of destruction, while the memory stays a little longer.
    bool IsAlive() const { return !m_isOver; }

protected:
    Living() = default;
    virtual ~Living() = default;

    void EndLife()
    {
        m_isOver = true;
        m_life.reset();
    }

private:
    template <class T>
    friend class ObjectRef;

    std::weak_ptr<const void> Life() const
    {
        if (!m_life && !m_isOver) m_life = std::make_shared<char>();
        return m_life;
    }

    mutable std::shared_ptr<const void> m_life;
    bool m_isOver = false;
};

/// A reference to something that may vanish: it reads as empty from the moment of destruction. `T` may also
/// be an interface that a living thing offers. To use an empty one is an error that names the type.
template <class T>
class ObjectRef
{
public:
    ObjectRef() = default;
    ObjectRef(std::nullptr_t) {}
    ObjectRef(T& target) : ObjectRef(&target) {}
    ObjectRef(T* target) : m_target(target)
    {
        if (target) m_life = AsLiving(*target).Life();
    }
    template <std::derived_from<T> Other>
    ObjectRef(const ObjectRef<Other>& other) : ObjectRef(other.Get())
    {
    }

    T* Get() const { return m_life.expired() ? nullptr : m_target; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (T* target = Get()) return *target;
        detail::ThrowEmptyRef(ShortTypeName<T>());
    }
    explicit operator bool() const { return Get(); }

    bool operator==(const ObjectRef& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    static const Living& AsLiving(const T& target)
    {
        if constexpr (std::derived_from<T, Living>)
            return target;
        else
            return dynamic_cast<const Living&>(target);
    }

    T* m_target = nullptr;
    std::weak_ptr<const void> m_life;
};

} // namespace engine
