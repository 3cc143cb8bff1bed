#pragma once

#include <stdexcept>

namespace persistence
{

/// Both write the same bytes. A record of the first says so: `static constexpr auto SerializedBy =
/// Edition::First;`. Its failures are reported to the analytics, and a record that is absent inside it is
/// written as a new one and may be undescribed where it is read; in the second both are failures.
enum class Edition
{
    First,
    Second,
};

template <class T>
inline constexpr Edition EditionOf = Edition::Second;
template <class T>
    requires requires { T::SerializedBy; }
inline constexpr Edition EditionOf<T> = T::SerializedBy;

/// Ends the writing or reading of a container. It never reaches those who asked for one.
class SerializationError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

} // namespace persistence
