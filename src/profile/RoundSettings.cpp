#include "profile/RoundSettings.h"

#include "profile/ExtendedParams.h"

#include <fmt/format.h>

namespace profile
{

void RoundSettings::SetDefaultPoints()
{
    m_record.Change().WhitePoints = 0;
    m_record.Change().BlackPoints = 0;
    m_record.Write();
}

void RoundSettings::Reset()
{
    m_record.File().Delete();
    TargetPoints = 1;
}

void RoundSettings::ChangeSaveKey(const std::string& newKey, const std::string& oldKeyForMigration)
{
    const bool isNew = m_record.Open(m_stores.Storage, fmt::format("{}_{}", RoundData::FileName, newKey),
        [this]
        {
            RoundData data;
            data.TargetPoints = m_params.OfferedPoints(data.TargetPoints);
            return data;
        });
    if (!isNew)
    {
        if (HasProgress()) m_record.Write(); // a full disk may have room by now
        return;
    }

    const std::string olderName = oldKeyForMigration + "Vavivodiza.RoundSettings";
    if (!m_record.File().IsExistsOnDisk()) return TakeOver(olderName);

    // The new record counts; an older one would come back after its end.
    m_stores.Binary.RemoveData(olderName);
    if (m_stores.Values.HasKey(olderName)) m_stores.Values.Delete(olderName);
}

void RoundSettings::TakeOver(const std::string& olderName)
{
    if (const auto bytes = m_stores.Binary.GetData(olderName))
    {
        RoundData older;
        if (!persistence::DeserializeContainer(*bytes, older))
            return SendGameException({GameExceptionModuleType::user_profile, std::string(RoundData::FileName),
                GameExceptionReasonType::parse_error, olderName});

        m_record.Change() = older;
        if (m_record.File().Write().IsSuccess()) m_stores.Binary.RemoveData(olderName);
    }
    else if (m_stores.Values.HasKey(olderName))
    {
        m_record.Change() = m_stores.Values.GetValue(olderName, RoundData());
        if (m_record.File().Write().IsSuccess()) m_stores.Values.Delete(olderName);
    }
}

} // namespace profile
