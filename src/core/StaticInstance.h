#pragma once

#include "engine/Host.h"

namespace core
{

/// For the one `T` of the game that everybody reaches through `T::Instance()`. Others of its kind may live
/// beside it.
template <class T>
class StaticInstance
{
public:
    StaticInstance(const StaticInstance&) = delete;
    StaticInstance& operator=(const StaticInstance&) = delete;

    /// Null as long as there is none.
    static T* Instance() { return Current().Value; }

protected:
    StaticInstance() = default;
    ~StaticInstance()
    {
        if (Current().Value == this) Current().Value = nullptr;
    }

    void BecomeInstance() { Current().Value = static_cast<T*>(this); }

private:
    struct Place
    {
        T* Value = nullptr;
    };
    static Place& Current() { return engine::Host::Current().State<Place>(); }
};

} // namespace core
