#pragma once

namespace core
{

/// Pending work that can be cancelled for good. Harmless when it is over.
class IStoppable
{
public:
    virtual ~IStoppable() = default;

    virtual void Stop() = 0;
    virtual bool IsPending() const = 0;
};

} // namespace core
