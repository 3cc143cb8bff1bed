#pragma once

#include "native_bridge/IConfigController.h"

#include <string>

namespace net
{

// Sent by their names.

enum class KAVSExceptionReason
{
    no_data = 0,
    invalid_value = 1,
    parse_error = 2,
    serialize_error = 3,
    no_file = 4,
    read_exception = 5,
    write_exception = 6,
    download_error = 7,
    delete_exception = 8,
    migration_exeption = 9,
};

enum class ResourceState
{
    downloaded = 0,
    updated = 1,
    invalidated = 2,
    deleted_expired = 3,
    deleted_cache_failed = 4,
};

/// Reports what went wrong with remote resources and, when the configuration asks for it, what became of
/// each. Main thread only.
class KAVSAnalytics
{
public:
    static void Init(native_bridge::IConfigController& configController);

    static void SendGameHandledException(KAVSExceptionReason reason, const std::string& object,
        const std::optional<std::string>& message = {});
    static void SendResourceStateChanged(const std::string& resourceId, ResourceState state);
};

} // namespace net
