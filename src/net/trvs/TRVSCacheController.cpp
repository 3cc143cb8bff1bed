#include "net/trvs/TRVSCacheController.h"

#include "net/trvs/TRVSAnalytics.h"
#include "persistence/records/Container.h"
#include "platform/WorkQueues.h"

namespace net
{

namespace
{

using Reason = TRVSExceptionReason;

constexpr std::string_view IndexFile = "trvs_content.data";
constexpr const char* IndexName = "CachedContentProvider";

} // namespace

TRVSCacheController::TRVSCacheController(std::filesystem::path folder)
    : m_files(platform::CurrentFiles()), m_folder(std::move(folder))
{
    Load();
}

void TRVSCacheController::Load()
{
    platform::Bytes bytes;
    const auto path = m_folder / IndexFile;
    if (!m_files->IsFile(path)) return;
    if (m_files->Read(path, bytes))
        return TRVSAnalytics::SendGameHandledException(
            Reason::read_exception, IndexName, "Issue with retrieving file");
    if (bytes.empty())
        return TRVSAnalytics::SendGameHandledException(Reason::no_data, IndexName, "data is null or empty");

    TRVSCachedContentData data;
    if (persistence::DeserializeContainer(bytes, data))
        m_cachedContent.insert(data.CachedData.begin(), data.CachedData.end());
}

void TRVSCacheController::Save()
{
    platform::Bytes bytes;
    const TRVSCachedContentData data{{m_cachedContent.begin(), m_cachedContent.end()}};
    if (!persistence::SerializeContainer(data, bytes))
        return TRVSAnalytics::SendGameHandledException(
            Reason::write_exception, IndexName, "issue with updating file");
    Run(
        [folder = m_folder, bytes = std::move(bytes)](platform::IFiles& files)
        {
            const auto error = platform::MakeFolders(files, folder);
            return error ? error : platform::ReplaceFile(files, folder / IndexFile, bytes);
        },
        IndexName, "issue with updating file");
}

void TRVSCacheController::MarkContentCached(const std::string& relativePath)
{
    if (m_cachedContent.insert(relativePath).second) Save();
}

void TRVSCacheController::RemoveCachedContentPath(const std::string& relativePath)
{
    if (m_cachedContent.erase(relativePath) > 0) Save();
}

TRVSCacheController::WorkPtr TRVSCacheController::Run(
    Job job, const std::string& object, const std::string& message)
{
    const auto work = std::make_shared<Work>();
    platform::WorkQueues::Current().Run(m_folder,
        [job = std::move(job), object, message, work, files = m_files]() -> platform::WorkQueues::Result
        {
            return [error = job(*files), object, message, work]
            {
                *work = {true, bool(error)};
                if (error)
                    TRVSAnalytics::SendGameHandledException(
                        Reason::write_exception, object, message.empty() ? error.message() : message);
            };
        });
    m_lastWork = work;
    return work;
}

engine::Wait WaitFor(const TRVSCacheController::WorkPtr& work)
{
    return engine::Until([work] { return work->IsDone; });
}

TRVSCacheController::WorkPtr TRVSCacheController::InvalidateCachedFile(const std::string& relativePath)
{
    RemoveCachedContentPath(relativePath);
    return Run(
        [folder = m_folder, path = GetContentAbsolutePath(relativePath)](platform::IFiles& files)
        {
            const auto error = files.Remove(path);
            for (auto above = path.parent_path(); !error && above != folder; above = above.parent_path())
                if (files.RemoveFolder(above)) break; // others need it
            return error;
        },
        relativePath);
}

TRVSCacheController::WorkPtr TRVSCacheController::CacheContent(
    const std::string& relativePath, std::shared_ptr<const platform::Bytes> content)
{
    return Run(
        [path = GetContentAbsolutePath(relativePath), content](platform::IFiles& files)
        {
            const auto error = platform::MakeFolders(files, path.parent_path());
            return error ? error : platform::ReplaceFileQuickly(files, path, *content);
        },
        relativePath);
}

} // namespace net
