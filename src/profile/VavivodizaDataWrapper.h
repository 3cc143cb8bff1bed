#pragma once

#include "core/ApplicationUtils.h"
#include "persistence/records/Container.h"
#include "persistence/storage/LocalStorage.h"
#include "profile/GameException.h"
#include "profile/GameRecords.h"
#include "profile/MatchRecords.h"

#include <functional>

namespace profile
{

/// Names the folder of the records.
inline constexpr std::string_view ProductName = "Vavivodiza";

/// The form in which an older version stored a record, when it had other ids.
template <class T>
struct OlderForm
{
    using Type = void;
};
template <>
struct OlderForm<ControlledRandomData>
{
    using Type = ControlledRandomDataForMigration;
};
template <>
struct OlderForm<RollButtonData>
{
    using Type = RollButtonDataForMigration;
};

void ReportRecord(std::string_view recordType, const std::string& source, const std::string& message);

/// A record of the profile in its file. What can't be read or written is reported.
template <class T>
class VavivodizaDataWrapper final : public persistence::LazyDataWrapper<T>
{
public:
    explicit VavivodizaDataWrapper(std::function<T()> create = [] { return T(); })
        : m_create(std::move(create))
    {
    }

    static std::string Directory()
    {
        return (core::ApplicationUtils::SaveDirectory() / ProductName).string();
    }

protected:
    T Create() override { return m_create(); }
    void ValidateDataAfterRead(T&) override {}

    std::optional<T> TryDeserialize(platform::BytesView bytes) override
    {
        T record = m_create();
        persistence::Outcome outcome = persistence::DeserializeContainer(bytes, record);
        if constexpr (!std::is_void_v<typename OlderForm<T>::Type>)
            if (!outcome)
            {
                typename OlderForm<T>::Type older;
                outcome = persistence::DeserializeContainer(bytes, older);
                record = older;
            }
        if (outcome) return record;

        ReportRecord(engine::ShortTypeName<T>(), {}, outcome.Error());
        return {};
    }

    platform::Bytes Serialize(const T& data) override
    {
        platform::Bytes bytes;
        const persistence::Outcome outcome = persistence::SerializeContainer(data, bytes);
        if (!outcome) ReportRecord(engine::ShortTypeName<T>(), {}, outcome.Error());
        return bytes;
    }

private:
    std::function<T()> m_create;
};

} // namespace profile
