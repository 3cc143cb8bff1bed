#pragma once

#include "core/ApplicationUtils.h"
#include "persistence/records/Container.h"
#include "persistence/storage/LocalStorage.h"
#include "profile/GameException.h"

#include <functional>

namespace profile
{

/// Names the folder of the records.
inline constexpr std::string_view ProductName = "Vavivodiza";

void ReportRecord(std::string_view recordType, const std::string& source, const std::string& message);

/// A record of the profile in its file. What can't be read or written is reported. Where an older version
/// stored it with other ids, a function `OlderFormOf` beside the record names that form.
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
        if constexpr (requires { OlderFormOf(record); })
            if (!outcome)
            {
                decltype(OlderFormOf(record)) older;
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
