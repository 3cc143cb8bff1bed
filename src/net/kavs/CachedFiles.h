#pragma once

#include "net/kavs/KAVSAnalytics.h"
#include "net/kavs/KAVSRecords.h"
#include "platform/files/IFiles.h"

namespace net
{

/// The folder of cached resources. Beside each lies its meta record, with ".rsm" at the end of its name. One
/// job at a time works here; what it has to report is told on the main thread afterwards.
class CachedFiles
{
public:
    static constexpr std::string_view MetaEnding = ".rsm";
    static constexpr std::string_view CoordFile = "coord";

    struct Report
    {
        KAVSExceptionReason Reason;
        std::string Object;
        std::string Message;
    };
    struct StateChange
    {
        std::string ResourceId;
        ResourceState State;
    };
    struct Notes
    {
        std::vector<Report> Reports;
        std::vector<StateChange> StateChanges;
    };

    CachedFiles(std::shared_ptr<platform::IFiles> files, std::filesystem::path folder)
        : m_files(std::move(files)), m_folder(std::move(folder))
    {
    }

    /// Of the folder itself without a name.
    std::filesystem::path PathOf(std::string_view name = {}) const
    {
        return name.empty() ? m_folder : m_folder / name;
    }
    Notes TakeNotes() { return std::exchange(m_notes, {}); }

    /// Turns what older versions have stored into today's form, once.
    void Migrate();
    /// Of all resources, also in folders below. What was never written to its end goes.
    std::vector<std::string> ListResources();

    /// None when there is no readable one. A meta record without its resource goes.
    std::optional<CachedResourceMetaV2> ReadMeta(const std::string& resourceId);
    void UpdateExpirationSeconds(const std::string& resourceId, int seconds);

    /// What can't be written leaves the older copy as it was.
    bool WriteResource(
        const std::string& resourceId, platform::BytesView content, const CachedResourceMetaV2& meta);
    /// None when it isn't there or is damaged; it is gone then.
    std::optional<platform::Bytes> ReadResource(const std::string& resourceId, engine::DateTime utcNow);
    void ClearResource(const std::string& resourceId);
    /// Of those that lie directly in the folder. Answers which.
    std::vector<std::string> DeleteExpired(engine::DateTime utcNow);

    /// Empty when there is no usable one.
    CoordContentResponseModelV2 ReadCoord();
    void WriteCoord(const CoordContentResponseModelV2& content);

private:
    void List(const std::string& folder, std::vector<std::string>& resources);
    void MigrateMeta(const std::string& folder);
    void MigrateCoord();
    template <class T>
    std::error_code WriteRecord(const std::string& name, const T& record);
    void Note(KAVSExceptionReason reason, const std::string& object, const std::string& message);
    /// Notes an error; true when there is none.
    bool Check(std::error_code error, KAVSExceptionReason reason, const std::string& object);
    bool Remove(const std::string& name, KAVSExceptionReason reason = KAVSExceptionReason::delete_exception);

    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_folder;
    Notes m_notes;
};

} // namespace net
