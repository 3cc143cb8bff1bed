#pragma once

#include "engine/Math.h"

namespace engine
{

/// What has a colour that can be faded: pictures and texts.
class ITinted
{
public:
    virtual ~ITinted() = default;
    virtual Colour GetColour() const = 0;
    virtual void SetColour(Colour colour) = 0;
};

/// What can be seen through: canvas groups.
class IOpacity
{
public:
    virtual ~IOpacity() = default;
    virtual float Opacity() const = 0;
    virtual void SetOpacity(float opacity) = 0;
};

/// Called when colours among its fields were replaced by others.
class IRecoloured
{
public:
    virtual ~IRecoloured() = default;
    virtual void OnRecoloured() = 0;
};

} // namespace engine
