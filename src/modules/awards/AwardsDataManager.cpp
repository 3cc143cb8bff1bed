#include "modules/awards/AwardsDataManager.h"

#include "modules/awards/AwardsAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::awards
{

namespace
{

using Reason = AwardsAnalytics::GameHandledException;

constexpr const char* PackageId = "com.vellmont.awards";
constexpr const char* ModuleSaveFileName = "ModuleData";
constexpr const char* SavedCatalogFileName = "Catalog";
constexpr const char* SavedCatalogEtagKey = "Awards.CatalogEtag";
constexpr const char* SavedUserAwardsTimestampKey = "Awards.UserAwardsTimestamp";

} // namespace

AwardsDataManager::AwardsDataManager(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_files(persistence::FileDataType::OpsContent, PackageId)
{
    if (auto stored = Read<AwardsDataModel>(ModuleSaveFileName, SavedUserAwardsTimestampKey))
        Data = std::move(*stored);
    else
        Save();
}

template <class Model>
std::optional<Model> AwardsDataManager::Read(const std::string& name, const std::string& keyOfItsMark)
{
    const auto bytes = m_files.GetData(name);
    std::optional<Model> model(std::in_place);
    if (bytes && !bytes->empty() && persistence::DeserializeContainer(*bytes, *model)) return model;

    // Or the server would tell only of what has changed since.
    m_dataProvider.Delete(keyOfItsMark);
    const bool isThere = bytes || platform::CurrentFiles()->IsFile(m_files.GetSaveKey(name));
    if (isThere)
        AwardsAnalytics::SendGameHandledException(
            name, bytes && !bytes->empty() ? Reason::parse_error : Reason::read_exception);
    return {};
}

bool AwardsDataManager::Write(const std::string& name, platform::BytesView bytes)
{
    constexpr int Attempts = 2;
    for (int i = 0; i < Attempts; ++i)
    {
        if (m_files.SaveData(name, bytes)) return true;
        AwardsAnalytics::SendGameHandledException(name, Reason::write_exception);
    }
    return false;
}

bool AwardsDataManager::Save()
{
    platform::Bytes bytes;
    if (persistence::SerializeContainer(Data, bytes)) return Write(ModuleSaveFileName, bytes);

    AwardsAnalytics::SendGameHandledException(ModuleSaveFileName, Reason::serialize_error);
    return false;
}

std::optional<AwardsCatalogResponseModel> AwardsDataManager::GetSavedCatalogFile()
{
    return Read<AwardsCatalogResponseModel>(SavedCatalogFileName, SavedCatalogEtagKey);
}

void AwardsDataManager::SetSavedCatalogFile(platform::BytesView bytes, const std::string& etag)
{
    if (!Write(SavedCatalogFileName, bytes)) return; // the older ones still belong together
    if (etag.empty())
        m_dataProvider.Delete(SavedCatalogEtagKey);
    else
        m_dataProvider.SetValue(SavedCatalogEtagKey, etag);
}

std::string AwardsDataManager::GetSavedCatalogEtag() const
{
    return m_dataProvider.GetValue(SavedCatalogEtagKey, std::string());
}

std::int64_t AwardsDataManager::GetUserAwardsRequestTimestamp() const
{
    return m_dataProvider.GetValue(SavedUserAwardsTimestampKey, std::int64_t(0));
}

void AwardsDataManager::SetUserAwardsRequestTimestamp(std::int64_t timestamp)
{
    m_dataProvider.SetValue(SavedUserAwardsTimestampKey, timestamp);
}

} // namespace modules::awards
