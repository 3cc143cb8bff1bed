#pragma once

#include <algorithm>
#include <cstddef>
#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace persistence
{

/// Like `std::vector`, but stored as an array: files tell arrays from lists.
template <class T>
struct Array : std::vector<T>
{
    using std::vector<T>::vector;
};

/// A list from outside, in JSON: an element that can't be read is left out, and the others count.
template <class T>
struct TolerantList : std::vector<T>
{
    struct Fault
    {
        T Element; ///< with all that could be read
        /// The first one that could not; empty when the element was no object.
        std::string Member;
    };

    using std::vector<T>::vector;

    std::vector<Fault> LeftOut;
};

/// Keeps its entries in the order in which their keys came in, also in files and texts.
template <class Key, class Value>
class Dictionary
{
public:
    using Entry = std::pair<Key, Value>;

    Dictionary() = default;
    Dictionary(std::initializer_list<Entry> entries)
    {
        for (const Entry& entry : entries)
            Add(entry.first, entry.second);
    }

    /// False when the key is there already; its value stays.
    bool Add(Key key, Value value)
    {
        if (!m_places.emplace(key, m_entries.size()).second) return false;
        m_entries.emplace_back(std::move(key), std::move(value));
        return true;
    }
    Value& operator[](const Key& key)
    {
        const auto [place, isNew] = m_places.emplace(key, m_entries.size());
        if (isNew) m_entries.emplace_back(key, Value());
        return m_entries[place->second].second;
    }
    bool Remove(const Key& key)
    {
        const auto place = m_places.find(key);
        if (place == m_places.end()) return false;

        const std::size_t removed = place->second;
        m_places.erase(place);
        m_entries.erase(m_entries.begin() + std::ptrdiff_t(removed));
        for (std::size_t i = removed; i < m_entries.size(); ++i)
            m_places[m_entries[i].first] = i;
        return true;
    }
    void Clear()
    {
        m_entries.clear();
        m_places.clear();
    }

    /// Null when there is none.
    const Value* Find(const Key& key) const
    {
        const auto place = m_places.find(key);
        return place == m_places.end() ? nullptr : &m_entries[place->second].second;
    }
    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    bool Contains(const Key& key) const { return m_places.contains(key); }

    std::size_t Count() const { return m_entries.size(); }
    bool IsEmpty() const { return m_entries.empty(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

    bool operator==(const Dictionary& other) const { return m_entries == other.m_entries; }

private:
    std::vector<Entry> m_entries;
    std::unordered_map<Key, std::size_t> m_places;
};

} // namespace persistence
