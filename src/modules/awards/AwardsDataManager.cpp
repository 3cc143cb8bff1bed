#include "modules/awards/AwardsDataManager.h"

#include "core/ApplicationUtils.h"
#include "core/RoutineRunner.h"
#include "modules/awards/AwardsAnalytics.h"
#include "modules/awards/LegacyAwards.h"
#include "persistence/crypto/CrcCalculator.h"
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
constexpr const char* SavedCatalogCrcKey = "Awards.CatalogCrc";
constexpr const char* SavedUserAwardsTimestampKey = "Awards.UserAwardsTimestamp";

} // namespace

AwardsDataManager::AwardsDataManager(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_folder(core::ApplicationUtils::OpsResources() / PackageId)
{
    if (auto stored = Read<AwardsDataModel>(ModuleSaveFileName, SavedUserAwardsTimestampKey))
        Data = std::move(*stored);
}

template <class Model>
std::optional<Model> AwardsDataManager::Read(const std::string& name, const std::string& keyOfItsMark)
{
    platform::Bytes bytes;
    const std::error_code error = m_files->Read(m_folder / name, bytes);
    std::optional<Model> model(std::in_place);
    if (!bytes.empty() && persistence::DeserializeContainer(bytes, *model)) return model;

    // Or the server would tell only of what has changed since.
    m_dataProvider.Delete(keyOfItsMark);
    if (error != std::errc::no_such_file_or_directory)
        AwardsAnalytics::SendGameHandledException(
            name, bytes.empty() ? Reason::read_exception : Reason::parse_error);
    return {};
}

bool AwardsDataManager::Write(const std::string& name, platform::BytesView bytes, Replace replace)
{
    constexpr int Attempts = 2;
    for (int i = 0; i < Attempts; ++i)
        if (!platform::MakeFolders(*m_files, m_folder) && !replace(*m_files, m_folder / name, bytes))
        {
            m_unwritten.erase(name);
            return true;
        }
    if (m_unwritten.insert(name).second)
        AwardsAnalytics::SendGameHandledException(name, Reason::write_exception);
    return false;
}

bool AwardsDataManager::Save()
{
    m_nextAttempt.Stop();
    platform::Bytes bytes;
    if (persistence::SerializeContainer(Data, bytes))
    {
        if (Write(ModuleSaveFileName, bytes, platform::ReplaceFile)) return true;
        m_nextAttempt = core::RoutineRunner::StartCor(SaveLater()); // the disk may have room by then
        return false;
    }

    AwardsAnalytics::SendGameHandledException(ModuleSaveFileName, Reason::serialize_error);
    return false;
}

engine::Routine AwardsDataManager::SaveLater()
{
    co_await engine::RealSeconds(60);
    Save();
}

void AwardsDataManager::Clear()
{
    for (const char* key : {AwardsManagerData::Key, SavedCatalogEtagKey, SavedUserAwardsTimestampKey})
        m_dataProvider.Delete(key);
    for (const char* name : {SavedCatalogFileName, ModuleSaveFileName})
        m_files->Remove(m_folder / name);
    Data = {.VersionStr = Data.VersionStr, .Options = Data.Options, .IsDataMigratedToAwardsApi = true};
}

std::optional<AwardsCatalogResponseModel> AwardsDataManager::GetSavedCatalogFile()
{
    return Read<AwardsCatalogResponseModel>(SavedCatalogFileName, SavedCatalogEtagKey);
}

void AwardsDataManager::SetSavedCatalogFile(platform::BytesView bytes, const std::string& etag)
{
    if (!Write(SavedCatalogFileName, bytes, platform::ReplaceFileQuickly)) return;
    m_dataProvider.SetValue(SavedCatalogEtagKey, etag);
    m_dataProvider.SetValue(SavedCatalogCrcKey, persistence::CrcCalculator::GetCrc(bytes));
}

/// File and values get onto the disk at different times. After an end in between, the server must not take
/// one catalogue for the other.
std::string AwardsDataManager::GetSavedCatalogEtag() const
{
    const auto crc = persistence::CrcCalculator::GetCrc(m_folder / SavedCatalogFileName);
    const bool isOfFile = crc && crc == m_dataProvider.GetValue(SavedCatalogCrcKey, std::uint32_t(0));
    return isOfFile ? m_dataProvider.GetValue(SavedCatalogEtagKey, std::string()) : std::string();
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
