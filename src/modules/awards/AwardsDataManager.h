#pragma once

#include "engine/Routine.h"
#include "modules/awards/AwardsCatalog.h"
#include "modules/awards/AwardsDataModel.h"
#include "persistence/providers/IDataProvider.h"
#include "platform/files/IFiles.h"

namespace modules::awards
{

/// The awards on the disk. A failure is reported, and what was there before stays.
class AwardsDataManager
{
public:
    /// Reads what is stored; it begins anew where nothing can be read.
    explicit AwardsDataManager(persistence::IDataProvider& dataProvider);
    ~AwardsDataManager() { m_nextAttempt.Stop(); }
    AwardsDataManager(const AwardsDataManager&) = delete;
    AwardsDataManager& operator=(const AwardsDataManager&) = delete;

    AwardsDataModel Data;

    /// When it answers true, all of it survives whatever happens next; else it tries again a minute later.
    bool Save();
    /// Once more at once, if there is anything that couldn't be written.
    void SaveUnsaved()
    {
        if (m_nextAttempt.IsRunning()) Save();
    }
    /// All of it goes, also from the disk; only the tabs stay.
    void Clear();

    std::optional<AwardsCatalogResponseModel> GetSavedCatalogFile();
    /// As it was sent; the tag stands for it the next time it is asked for.
    void SetSavedCatalogFile(platform::BytesView bytes, const std::string& etag);
    /// Of the catalogue that is stored, else empty.
    std::string GetSavedCatalogEtag() const;

    /// The mark of what the player's profile has told last; 0 for none.
    std::int64_t GetUserAwardsRequestTimestamp() const;
    void SetUserAwardsRequestTimestamp(std::int64_t timestamp);

private:
    using Replace = std::error_code (*)(
        platform::IFiles&, const platform::IFiles::Path&, platform::BytesView);

    template <class Model>
    std::optional<Model> Read(const std::string& name, const std::string& keyOfItsMark);
    engine::Routine SaveLater();
    bool Write(const std::string& name, platform::BytesView bytes, Replace replace);

    persistence::IDataProvider& m_dataProvider;
    std::shared_ptr<platform::IFiles> m_files = platform::CurrentFiles();
    std::filesystem::path m_folder;
    engine::RoutineHandle m_nextAttempt;
    std::set<std::string> m_unwritten; ///< files that were reported, until they can be written again
};

} // namespace modules::awards
