#include "profile/LevelSettings.h"

#include <fmt/format.h>

namespace profile
{

LevelSettings::LevelSettings(const ProfileStores& stores) : m_stores(stores)
{
    m_frameEnds = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Cleaning) Save();
        });
}

void LevelSettings::SetBoardData(const profile::BoardData& board)
{
    m_board.Change() = board;
    m_board.Write();
}

void LevelSettings::SetThrownDicesData(const profile::ThrownDicesData& thrown)
{
    m_throw.Change() = thrown;
    m_throw.Write();
}

void LevelSettings::Save()
{
    const bool isAnyChanged =
        m_isLevelChanged || m_isBoardChanged || m_isThrowChanged || m_isSmartDiceChanged;
    if (!isAnyChanged) return;
    if (*m_hasDiskRefused)
        m_isLevelChanged = m_isBoardChanged = m_isThrowChanged = m_isSmartDiceChanged = true;

    std::vector<persistence::StoredFile> files;
    if (std::exchange(m_isLevelChanged, false)) files.push_back(m_level.File().ToStore());
    if (std::exchange(m_isBoardChanged, false)) files.push_back(m_board.File().ToStore());
    if (std::exchange(m_isThrowChanged, false)) files.push_back(m_throw.File().ToStore());
    if (std::exchange(m_isSmartDiceChanged, false)) files.push_back(m_smartDice.File().ToStore());
    m_stores.Storage.IO.WriteTogether(
        std::move(files), [hasRefused = m_hasDiskRefused] { *hasRefused = true; });
}

bool LevelSettings::HasProgress()
{
    Save();
    return IsCubeValue(Cube) && m_board.Data().HasProgress() && m_throw.Data().HasProgress();
}

void LevelSettings::Reset()
{
    m_isLevelChanged = m_isBoardChanged = m_isThrowChanged = m_isSmartDiceChanged = false;
    m_board.File().Delete();
    m_level.File().Delete();
    m_throw.File().Delete();
    m_smartDice.File().Delete();
}

persistence::StoredFile LevelSettings::EmptyBoardToStore() const
{
    persistence::StoredFile file = m_board.File().ToStore();
    file.Data.clear();
    if (!persistence::SerializeContainer(profile::BoardData(), file.Data))
        throw std::logic_error("An empty board can't be written");
    return file;
}

void LevelSettings::ChangeSaveKey(const std::string& newKey, const std::string& oldKeyForMigration)
{
    if (m_level.IsOpen()) Save();

    const auto open = [&](auto& record, std::string_view name)
    { return record.Open(m_stores.Storage, fmt::format("{}_{}", name, newKey)); };
    const bool isNew = open(m_level, LevelData::FileName);
    open(m_board, profile::BoardData::FileName);
    open(m_throw, profile::ThrownDicesData::FileName);
    open(m_smartDice, SmartDiceData::FileName);
    if (!isNew)
    {
        m_isLevelChanged = *m_hasDiskRefused; // there may be room by now
        return;
    }

    const std::string olderName = oldKeyForMigration + "Vavivodiza.LevelSettings";
    if (!m_level.File().IsExistsOnDisk())
        TakeOver(olderName);
    else
    {
        m_stores.Binary.RemoveData(olderName);
        if (m_stores.Values.HasKey(olderName)) m_stores.Values.Delete(olderName);
    }
}

void LevelSettings::TakeOver(const std::string& olderName)
{
    const auto bytes = m_stores.Binary.GetData(olderName);
    if (!bytes && !m_stores.Values.HasKey(olderName)) return;

    LevelDataV1 older;
    if (!bytes)
        older = m_stores.Values.GetValue(olderName, LevelDataV1());
    else if (!persistence::DeserializeContainer(*bytes, older))
        return SendGameException({GameExceptionModuleType::user_profile, "LevelDataV1",
            GameExceptionReasonType::parse_error, olderName});

    if (older.HasProgress())
    {
        m_level.Change() = older.Counters();
        m_board.Change() = {older.BoardData->WhiteCheckers, older.BoardData->BlackCheckers};
        m_throw.Change() = *older.BoardData->ThrownDicesData;
        auto written = m_stores.Storage.IO.WriteTogether(
            {m_level.File().ToStore(), m_board.File().ToStore(), m_throw.File().ToStore()});
        if (!written.get().IsSuccess()) return;
    }
    if (bytes)
        m_stores.Binary.RemoveData(olderName);
    else
        m_stores.Values.Delete(olderName);
}

} // namespace profile
