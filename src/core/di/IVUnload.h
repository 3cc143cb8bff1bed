#pragma once

namespace core
{

/// Releases what it holds when its container unloads.
class IVUnload
{
public:
    virtual ~IVUnload() = default;

    virtual bool IsUnloaded() const = 0;
    virtual void Unload() = 0;
};

} // namespace core
