#pragma once

#include "engine/Routine.h"
#include "persistence/records/Edition.h"
#include "persistence/records/Fields.h"
#include "platform/files/IFiles.h"

#include <set>

namespace net
{

/// The bundles that are on the disk.
struct TRVSCachedContentData
{
    persistence::Array<std::string> CachedData;

    static constexpr auto SerializedBy = persistence::Edition::First;
    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<persistence::Field<1, &TRVSCachedContentData::CachedData>>;
};

/// Knows which bundles lie in a folder. Its file work runs on one queue beside the main thread; a routine may
/// wait for it: `co_await work;`
class TRVSCacheController
{
public:
    struct Work
    {
        bool IsDone = false;
        bool HasFailed = false;
    };
    using WorkPtr = std::shared_ptr<const Work>;

    explicit TRVSCacheController(std::filesystem::path folder);

    bool ContentCached(const std::string& relativePath) const
    {
        return m_cachedContent.contains(relativePath);
    }
    std::filesystem::path GetContentAbsolutePath(const std::string& relativePath) const
    {
        return m_folder / relativePath;
    }

    void MarkContentCached(const std::string& relativePath);
    void RemoveCachedContentPath(const std::string& relativePath);
    /// Its file goes, with the folders that are empty then.
    WorkPtr InvalidateCachedFile(const std::string& relativePath);
    /// When it is done, all file work that was asked for before it is done, too.
    const WorkPtr& LastWork() const { return m_lastWork; }
    /// It has to be marked as cached when that is done.
    WorkPtr CacheContent(const std::string& relativePath, std::shared_ptr<const platform::Bytes> content);

private:
    using Job = std::function<std::error_code(platform::IFiles&)>;

    void Load();
    void Save();
    /// What is reported when it fails: the error's own text without a message.
    WorkPtr Run(Job job, const std::string& object, const std::string& message = {});

    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_folder;
    std::set<std::string> m_cachedContent;
    WorkPtr m_lastWork = std::make_shared<Work>(true);
};

engine::Wait WaitFor(const TRVSCacheController::WorkPtr& work);

} // namespace net
