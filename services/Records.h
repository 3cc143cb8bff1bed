#pragma once

#include "persistence/records/Container.h"
#include "services/IService.h"

namespace services
{

inline platform::BytesView BytesOf(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

/// In its stored form, which most of the services speak.
template <class Record>
Reply RecordReply(const Record& record)
{
    platform::Bytes bytes;
    if (!persistence::SerializeContainer(record, bytes)) return {.Status = 500};
    return {.Body = {bytes.begin(), bytes.end()}};
}

} // namespace services
