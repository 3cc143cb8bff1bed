#pragma once

#include "core/di/TypeId.h"

#include <stdexcept>

namespace core
{

/// A second object for a type.
struct VMultipleInstanceException : std::logic_error
{
    explicit VMultipleInstanceException(TypeId type) : logic_error(type.FullName()) {}
};

/// A container registered twice.
struct VMultipleContextException : std::logic_error
{
    explicit VMultipleContextException(TypeId type) : logic_error(type.Name()) {}
};

/// A service started or finished twice.
struct VMultipleInitializationException : std::logic_error
{
    explicit VMultipleInitializationException(TypeId type) : logic_error(type.FullName()) {}
    VMultipleInitializationException(TypeId type, const std::string& text)
        : logic_error(type.FullName() + " " + text)
    {
    }
};

/// A service used before it was ready.
struct VNotInitializedException : std::logic_error
{
    explicit VNotInitializedException(TypeId type) : logic_error(type.Name()) {}
};

} // namespace core
