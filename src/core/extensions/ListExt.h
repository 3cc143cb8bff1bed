#pragma once

#include "engine/Random.h"

#include <algorithm>
#include <functional>
#include <set>
#include <stdexcept>
#include <vector>

namespace core
{

/// False when the list holds it already.
template <class T>
bool AddOnce(std::vector<T>& list, const std::type_identity_t<T>& item)
{
    if (std::ranges::find(list, item) != list.end()) return false;

    list.push_back(item);
    return true;
}

/// False when something in the list speaks against it.
template <class T, std::predicate<const T&> Predicate>
bool AddOnce(std::vector<T>& list, const std::type_identity_t<T>& item, Predicate mayStandBeside)
{
    if (!std::ranges::all_of(list, mayStandBeside)) return false;

    list.push_back(item);
    return true;
}

/// Takes it out; where there is none, the default comes back.
template <class T>
T GetValueAndRemove(std::vector<T>& list, int index, std::type_identity_t<T> defaultValue = {})
{
    if (index < 0 || std::size_t(index) >= list.size()) return defaultValue;

    T value = std::move(list[std::size_t(index)]);
    list.erase(list.begin() + index);
    return value;
}

template <class T>
T GetFirstAndRemove(std::vector<T>& list, std::type_identity_t<T> defaultValue = {})
{
    return GetValueAndRemove(list, 0, std::move(defaultValue));
}

template <class T>
T GetLastAndRemove(std::vector<T>& list, std::type_identity_t<T> defaultValue = {})
{
    return GetValueAndRemove(list, int(list.size()) - 1, std::move(defaultValue));
}

/// Any one of them, each as likely; the default when there is none.
template <class T>
T Random(const std::vector<T>& list, engine::Random& chance, std::type_identity_t<T> defaultValue = {})
{
    return list.empty() ? defaultValue : list[chance.Index(list.size())];
}

/// Any one of those that fit.
template <class T, std::predicate<const T&> Predicate>
T Random(const std::vector<T>& list, engine::Random& chance, Predicate fits,
    std::type_identity_t<T> defaultValue = {})
{
    std::vector<T> fitting;
    std::ranges::copy_if(list, std::back_inserter(fitting), fits);
    return Random(fitting, chance, std::move(defaultValue));
}

/// Takes the first such item out of the list under the key. False when there is none.
template <class Map>
bool RemoveSafelyFromList(
    Map& lists, const typename Map::key_type& key, const typename Map::mapped_type::value_type& item)
{
    const auto found = lists.find(key);
    if (found == lists.end()) return false;

    auto& list = found->second;
    const auto place = std::ranges::find(list, item);
    if (place == list.end()) return false;

    list.erase(place);
    return true;
}

/// Parts of the same size, the last one with what is left.
template <class T>
std::vector<std::vector<T>> SplitList(const std::vector<T>& list, std::size_t partSize)
{
    if (partSize == 0) throw std::invalid_argument("partSize");

    std::vector<std::vector<T>> parts;
    for (std::size_t i = 0; i < list.size(); i += partSize)
        parts.emplace_back(list.begin() + std::ptrdiff_t(i),
            list.begin() + std::ptrdiff_t(std::min(i + partSize, list.size())));
    return parts;
}

/// The first one for each key, in their order.
template <class T, class KeySelector>
std::vector<T> DistinctBy(const std::vector<T>& list, KeySelector keySelector)
{
    std::set<std::decay_t<std::invoke_result_t<KeySelector&, const T&>>> seen;
    std::vector<T> distinct;
    for (const T& item : list)
        if (seen.insert(std::invoke(keySelector, item)).second) distinct.push_back(item);
    return distinct;
}

/// The one that is left when each in turn may replace the one selected so far.
template <class T, std::predicate<const T&, const T&> Condition>
const T& SelectByCondition(const std::vector<T>& list, Condition isBetter)
{
    if (list.empty()) throw std::invalid_argument("no elements");

    const T* selected = &list.front();
    for (const T& item : list | std::views::drop(1))
        if (isBetter(*selected, item)) selected = &item;
    return *selected;
}

} // namespace core
