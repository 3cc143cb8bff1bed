#pragma once

#include "persistence/records/Json.h"

namespace core
{

/// Turns records into JSON text and back, as their fields say.
class IJsonProvider
{
public:
    virtual ~IJsonProvider() = default;

    template <class T>
    std::string ToJson(const T& value) const
    {
        return persistence::ToJson(value);
    }
    template <class T>
    persistence::Outcome FromJson(std::string_view text, T& value) const
    {
        return persistence::FromJson(text, value);
    }
};

class FullJsonProvider final : public IJsonProvider
{
};

} // namespace core
