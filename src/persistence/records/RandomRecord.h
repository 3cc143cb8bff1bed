/*
 * Fills a value of a storable type with random content, choosing by kind at compile time and
 * calling itself for the parts, from a record's fields down to texts and numbers. The results are
 * shaped to survive a round trip: what Writer would store and Reader would give back as something
 * else is avoided here.
 */
#pragma once

#include "engine/Random.h"
#include "persistence/records/Fields.h"

namespace persistence
{

/// For tests: any values that can be stored and told apart afterwards. So a record is never absent, and an
/// optional text or collection never empty.
template <class T>
void FillAtRandom(T& value, engine::Random& random)
{
    if constexpr (Record<T>)
        ForEachStoredField<T>([&](auto field) { FillAtRandom(field.Of(value), random); });
    else if constexpr (IsOptional<T>)
    {
        // An absent number or text is stored like a default one and read back as absent. So a
        // filled value equal to its default becomes an absent one, or the comparison after reading
        // would fail.
        typename T::value_type filled{};
        FillAtRandom(filled, random);
        if (Record<typename T::value_type> || filled != typename T::value_type())
            value = std::move(filled);
        else
            value.reset();
    }
    else if constexpr (IsSequence<T>)
        for (std::size_t left = random.Index(5); left > 0; --left)
        {
            typename T::value_type element{};
            FillAtRandom(element, random);
            value.push_back(std::move(element));
        }
    else if constexpr (IsDictionary<T>)
        for (std::size_t left = random.Index(5); left > 0; --left)
        {
            typename T::Entry entry{};
            FillAtRandom(entry.first, random);
            FillAtRandom(entry.second, random);
            // Reader refuses an empty text as a key, so default keys are left out. A repeated key
            // isn't checked either, so fewer entries may result than were drawn.
            if (entry.first != typename T::Entry::first_type()) value.Add(entry.first, entry.second);
        }
    else if constexpr (std::is_same_v<T, std::string>)
        for (std::size_t left = random.Index(6); left > 0; --left)
        {
            static constexpr std::string_view Parts[] = {
                "a", "Zug", "\u00FC", "\u68CB", " ", "\n", "\"", "{0}"};
            value += Parts[random.Index(std::size(Parts))];
        }
    else if constexpr (std::is_same_v<T, bool>)
        value = random.Index(2) == 1;
    else if constexpr (std::is_floating_point_v<T>)
        value = T(random.Range(-1e6f, 1e6f));
    else
        value = T(random.Next() >> random.Index(64));
}

} // namespace persistence
