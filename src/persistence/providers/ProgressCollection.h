#pragma once

#include "persistence/providers/IDataProvider.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>
#include <vector>

namespace persistence
{

/// What a live module keeps for each of its events: texts, and records with a name of their own:
/// `static constexpr std::string_view ProgressName = "MapProgress";`. It stands in the key, before the
/// event's id, so that the same id serves for each kind of record. Main thread only.
class ProgressCollection
{
public:
    /// The prefix begins all keys: "live_ops_progress_".
    ProgressCollection(IDataProvider& values, std::string prefix)
        : m_values(values), m_prefix(std::move(prefix)),
          m_savedKeys(values.GetValue(SavedKeysKey(), std::vector<std::string>()))
    {
    }

    /// None where nothing was set, or where it is damaged.
    template <class T, class Id>
    std::optional<T> GetProgress(const Id& id) const
    {
        return Read<T>(KeyOf<T>(id));
    }

    template <class T, class Id>
    void SetProgress(const Id& id, const T& value)
    {
        const std::string key = KeyOf<T>(id);
        m_values.SetValue(key, value);
        if (std::ranges::find(m_savedKeys, key) != m_savedKeys.end()) return;

        m_savedKeys.push_back(key);
        SaveKeys();
    }

    /// Whether something was set here.
    template <class T, class Id>
    bool DeleteProgress(const Id& id)
    {
        const std::string key = KeyOf<T>(id);
        if (std::erase(m_savedKeys, key) == 0) return false;

        m_values.Delete(key);
        SaveKeys();
        return true;
    }

    /// For all that was set, whatever its type, in the order in which it was set first.
    template <class T>
    std::vector<std::optional<T>> GetAll() const
    {
        std::vector<std::optional<T>> all;
        for (const std::string& key : m_savedKeys)
            all.push_back(Read<T>(key));
        return all;
    }

    /// Whether there was anything.
    bool DeleteAll()
    {
        if (m_savedKeys.empty()) return false;

        for (const std::string& key : m_savedKeys)
            m_values.Delete(key);
        m_savedKeys.clear();
        SaveKeys();
        return true;
    }

    /// What an earlier version has stored with another prefix, once. What is here already is newer.
    void TakeOver(const std::string& oldPrefix)
    {
        const std::string oldList = oldPrefix + "ids";
        const auto oldKeys = m_values.GetValue(oldList, std::vector<std::string>());
        if (oldKeys.empty()) return;

        for (const std::string& oldKey : oldKeys)
        {
            if (!oldKey.starts_with(oldPrefix)) continue;
            const std::string key = m_prefix + oldKey.substr(oldPrefix.size());
            if (std::ranges::find(m_savedKeys, key) == m_savedKeys.end())
            {
                m_values.SetValue(key, m_values.GetValue(oldKey, std::string()));
                m_savedKeys.push_back(key);
            }
            m_values.Delete(oldKey);
        }
        m_values.Delete(oldList);
        SaveKeys();
    }

private:
    template <class T, class Id>
    std::string KeyOf(const Id& id) const
    {
        if constexpr (std::is_same_v<T, std::string>)
            return fmt::format("{}String{}", m_prefix, id);
        else
            return fmt::format("{}{}{}", m_prefix, T::ProgressName, id);
    }

    template <class T>
    std::optional<T> Read(const std::string& key) const
    {
        const auto text = m_values.GetValue(key, std::string());
        return text.empty() ? std::nullopt : FromValueText<T>(text);
    }

    std::string SavedKeysKey() const { return m_prefix + "ids"; }
    void SaveKeys() { m_values.SetValue(SavedKeysKey(), m_savedKeys); }

    IDataProvider& m_values;
    std::string m_prefix;
    std::vector<std::string> m_savedKeys;
};

} // namespace persistence
