#pragma once

namespace table
{

/// What on the board answers to a tap: it has a `TouchBox` beside it.
class IClickable
{
public:
    virtual ~IClickable() = default;
    virtual void Click() = 0;
};

} // namespace table
