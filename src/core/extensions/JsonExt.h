#pragma once

#include "persistence/records/Json.h"

#include <stdexcept>

namespace core
{

template <class T>
std::string ToFullJson(const T& value)
{
    return persistence::ToJson(value);
}

/// An empty text stands for a new value; one that doesn't fit throws.
template <class T>
T ParseJsonFull(std::string_view text)
{
    T value{};
    if (text.empty()) return value;
    if (const auto outcome = persistence::FromJson(text, value); !outcome)
        throw std::invalid_argument(outcome.Error());
    return value;
}

/// Only what JSON knows of survives.
template <class T>
T CopyByFullJson(const T& value)
{
    return ParseJsonFull<T>(ToFullJson(value));
}

} // namespace core
