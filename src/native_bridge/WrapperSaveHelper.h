#pragma once

#include "engine/DateTime.h"
#include "platform/Bytes.h"

#include <filesystem>
#include <optional>
#include <string>

namespace native_bridge
{

/// Small values of the services around the native modules. Each has a folder of its own with its newest copy
/// and some older ones, "0.bytes" and so on. Failures are reported, never thrown.
class WrapperSaveHelper
{
public:
    /// How many older copies are kept.
    explicit WrapperSaveHelper(int backupCount) : m_backupCount(backupCount) {}

    /// Nothing deletes the value.
    void Save(const std::string& key, platform::BytesView bytes) const;
    void Save(const std::string& key, engine::DateTime date) const;

    /// The newest copy that holds anything.
    std::optional<platform::Bytes> ReadBytes(const std::string& key) const;
    /// None, too, when that copy holds something else: older ones aren't tried then.
    std::optional<engine::DateTime> ReadDateTime(const std::string& key) const;

    void Delete(const std::string& key) const;

    static std::filesystem::path GetDirectory(const std::string& key);

private:
    int m_backupCount;
};

} // namespace native_bridge
