#pragma once

#include "engine/Log.h"
#include "net/qpx/HashValue.h"
#include "net/qpx/QPXFile.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

namespace net
{

/// Entries in the order of the file, looked through from the first.
template <class Entry>
class QpxList
{
public:
    void Add(const Entry& entry) { m_entries.push_back(entry); }
    const Entry* Find(std::uint32_t hash) const
    {
        const auto found =
            std::ranges::find_if(m_entries, [&](const Entry& entry) { return entry.hash_name == hash; });
        return found == m_entries.end() ? nullptr : &*found;
    }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
};

/// Quick to ask; of several with the same hash the first counts, too.
template <class Entry>
class QpxHashSet
{
public:
    void Add(const Entry& entry) { m_entries.emplace(std::uint32_t(entry.hash_name), entry); }
    const Entry* Find(std::uint32_t hash) const
    {
        const auto found = m_entries.find(hash);
        return found == m_entries.end() ? nullptr : &found->second;
    }

private:
    std::unordered_map<std::uint32_t, Entry> m_entries;
};

/// For those who never ask for them.
template <class Entry>
struct QpxNothing
{
};

/// Reads a package's tables once and keeps it open for any number of look-ups. One caller at a time.
template <template <class> class Resources, template <class> class Categories = QpxNothing>
class QpxPackageParserBase
{
    static constexpr bool HasCategories =
        !std::is_same_v<Categories<QPXCategoryHeader>, QpxNothing<QPXCategoryHeader>>;

public:
    virtual ~QpxPackageParserBase() = default;

    /// False for what is no whole package.
    bool Initialize(const std::filesystem::path& path)
    {
        std::shared_ptr<const platform::IOpenedFile> file = platform::CurrentFiles()->Open(path);
        if (file) return Initialize(std::move(file));
        engine::LogError(fmt::format("The package {} can't be opened", path.string()));
        return false;
    }
    bool Initialize(platform::Bytes bytes)
    {
        return Initialize(std::make_shared<platform::BytesAsFile>(std::move(bytes)));
    }
    void Dispose()
    {
        m_file.reset();
        m_resources = {};
        m_categories = {};
    }

    /// None when there is no such resource, or when it is damaged.
    std::optional<platform::Bytes> ResourceBytes(std::uint32_t hash) const
    {
        const QPXResourceHeader* resource = m_resources.Find(hash);
        if (!resource) return {};
        platform::Bytes bytes = m_file->Extract(*resource);
        return bytes.size() == resource->length ? std::optional(std::move(bytes)) : std::nullopt;
    }
    std::optional<platform::Bytes> ResourceBytes(std::string_view name) const
    {
        return ResourceBytes(HashValue::Hash(name));
    }
    std::optional<std::string> ResourceString(std::uint32_t hash) const
    {
        const auto bytes = ResourceBytes(hash);
        return bytes ? std::optional(std::string(bytes->begin(), bytes->end())) : std::nullopt;
    }
    std::optional<std::string> ResourceString(std::string_view name) const
    {
        return ResourceString(HashValue::Hash(name));
    }

    bool ContainsHash(std::uint32_t hash) const { return m_resources.Find(hash) != nullptr; }
    /// How many files the category has; -1 when there is none of this name.
    int CategoryCount(std::uint32_t hash) const
        requires HasCategories
    {
        const QPXCategoryHeader* category = m_categories.Find(hash);
        return category ? category->count : -1;
    }

protected:
    /// Whether the tables lie within the file, with content behind them.
    virtual bool HasRoom(const QPXFile& file) const
    {
        return file.Header().resources_count > 0 && file.DataRegion() < file.Size();
    }

    const Resources<QPXResourceHeader>& AllResources() const { return m_resources; }

private:
    bool Initialize(std::shared_ptr<const platform::IOpenedFile> content)
    {
        Dispose();
        m_file.emplace(std::move(content));
        const bool isRead = m_file->ReadHeader() && HasRoom(*m_file) && ReadTables();
        if (!isRead) Dispose();
        return isRead;
    }
    bool ReadTables()
    {
        const auto addTo = [](auto& table)
        {
            return [&](const auto& entry)
            {
                table.Add(entry);
                return false;
            };
        };
        if constexpr (HasCategories)
            if (!m_file->ForEachCategory(addTo(m_categories))) return false;
        return m_file->ForEachResource(addTo(m_resources));
    }

    std::optional<QPXFile> m_file;
    Resources<QPXResourceHeader> m_resources;
    Categories<QPXCategoryHeader> m_categories;
};

using SimpleQpxPackageParser = QpxPackageParserBase<QpxList>;
using QuickQpxPackageParser = QpxPackageParserBase<QpxHashSet>;
using CategorizedSimpleQpxPackageParser = QpxPackageParserBase<QpxList, QpxList>;
using CategorizedQuickQpxPackageParser = QpxPackageParserBase<QpxHashSet, QpxHashSet>;

} // namespace net
