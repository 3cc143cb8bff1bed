/*
 * Reports failures of local storage to analytics. Each public method shapes its source and message
 * and passes them to Send, which builds the one kind of event they share. On the way, paths are
 * made relative to the persistent data path, and messages have that path replaced and are cut to a
 * limit unless the configuration lifts it. Cancelled reads and writes aren't reported, and some
 * repeating reports are held back by counters and flags kept in the object.
 */
#include "persistence/storage/AnalyticEvents.h"

#include "engine/EnumNames.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace persistence
{

namespace
{

constexpr std::size_t MessageLengthLimit = 128;
constexpr int NamingReportLimit = 20;

std::string ErrorText(const std::string& error)
{
    // Brings its own separator, so an empty error leaves nothing behind.
    return error.empty() ? std::string() : error + " | ";
}

std::string InKilobytes(std::int64_t bytes)
{
    // 1536 bytes become "1.50 KB".
    return fmt::format("{:.2f} KB", float(bytes) / 1024);
}

/// Never within a letter.
void CutText(std::string& text, std::size_t letterCount)
{
    // In UTF-8 the later bytes of a letter have 10 as their top bits; any other byte begins one.
    const auto startsLetter = [](char byte) { return (byte & 0xC0) != 0x80; };
    for (std::size_t i = 0; i < text.size(); ++i)
        if (startsLetter(text[i]) && letterCount-- == 0) return text.resize(i);
}

} // namespace

void AnalyticEvents::SendReadFailure(const ReadResult& result)
{
    if (result.FailureReason == ReadFailureReason::OperationCanceled) return;

    Send("read_failure", RelativePath(result.Backups.FullPath()),
        fmt::format("failure: {} | backups: {} | {}", engine::NameOf(result.FailureReason),
            result.Backups.Copies().size(), ErrorText(result.Error)));
}

void AnalyticEvents::SendBackupSuccessfullyRestored(const ReadResult& mainResult)
{
    Send("restore_backup_success", RelativePath(mainResult.Backups.FullPath()),
        fmt::format(
            "main failure: {}  | {}", engine::NameOf(mainResult.FailureReason), ErrorText(mainResult.Error)));
}

void AnalyticEvents::SendBackupRestoreFailure(const ReadResult& result)
{
    Send("restore_backup_failure", RelativePath(result.Backups.FullPath()),
        fmt::format("failure: {}  | {}", engine::NameOf(result.FailureReason), ErrorText(result.Error)));
}

void AnalyticEvents::SendAllBackupsRestoreFailure(const std::string& fullPath)
{
    // An empty optional, not an empty text: Send then adds no message at all.
    Send("all_backups_restore_failure", RelativePath(fullPath), {});
}

void AnalyticEvents::SendDeserializationFailure(const std::string& fullPath)
{
    Send("deserialization_failure", RelativePath(fullPath), {});
}

void AnalyticEvents::SendDeleteFailure(const std::string& error, const std::string& fullPath)
{
    Send("delete_failure", RelativePath(fullPath), error);
}

void AnalyticEvents::SendWriteFailure(const WriteResult& result, const std::string& fullPath)
{
    if (result.FailureReason == WriteFailureReason::OperationCanceled) return;
    // The flag is set only by a failure for lack of space, as the first condition shields it. The
    // first such failure is sent and later ones are dropped, while other reasons are still
    // reported.
    if (result.FailureReason == WriteFailureReason::OutOfDiskSpace &&
        std::exchange(m_wasOutOfSpaceSent, true))
        return;

    Send("write_failure", RelativePath(fullPath),
        fmt::format("failure: {} | available: {} | file size: {} | {}", engine::NameOf(result.FailureReason),
            InKilobytes(result.FreeBytes), InKilobytes(std::int64_t(result.Size)), ErrorText(result.Error)));
}

void AnalyticEvents::SendIncorrectBackupNamingError(const std::vector<std::string>& paths)
{
    // An empty list returns before the counter moves, so it uses up none of the limit.
    if (paths.empty() || m_namingReportCount++ >= NamingReportLimit) return;

    Send("incorrect_backup_naming_failure", RelativePaths(paths), {});
}

void AnalyticEvents::SendMigrationFailure(std::string_view reason, const std::vector<std::string>& paths,
    const std::string& fileName, const std::string& directory, const std::string& error)
{
    Send("migration_failure", RelativePaths(paths),
        fmt::format("failure: {} | target file name: {} | target directory: {} | {}", reason, fileName,
            RelativePath(directory), error));
}

void AnalyticEvents::SendIncorrectPathOnDataWrapperCreation(const std::string& directory,
    const std::string& fileName, std::string_view wrapper, const std::string& error)
{
    // There is no source here; the directory goes into the message as given, and ValidateMessage
    // replaces the persistent path in it.
    Send("incorrect_path_on_data_wrapper_creation", {},
        fmt::format(
            "directory: {} | file name: {} | wrapper name: {} | {}", directory, fileName, wrapper, error));
}

void AnalyticEvents::SendUnexpectedTaskException(const std::string& error)
{
    Send("unexpected_task_exception", {}, ErrorText(error));
}

void AnalyticEvents::Send(std::string_view reason, const std::optional<std::string>& source,
    const std::optional<std::string>& message)
{
    auto event = native_bridge::VellMontAnalytics::Create("game_handled_exception");
    event.AddParam("module", "local_data_storage").AddParam("version", "1.1.0");
    event.AddParamIfNotNull("source", source).AddParam("reason", reason);
    // Checked only when there is a message; an empty text still counts as one.
    if (message) event.AddParamWithValidation("message", ValidateMessage(*message));
    event.Send(false, "SendAsync");
}

std::string AnalyticEvents::RelativePath(const std::string& fullPath) const
{
    // Works on the path's text and doesn't touch the disk. Under /data/app, the file
    // /data/app/saves/a becomes saves/a. The result is empty when no relative path can be formed,
    // and then the full path is used.
    const auto relative = std::filesystem::path(fullPath).lexically_relative(m_persistentDataPath).string();
    return relative.empty() ? fullPath : relative;
}

std::string AnalyticEvents::RelativePaths(const std::vector<std::string>& paths) const
{
    std::vector<std::string> relative;
    for (const std::string& path : paths)
        relative.push_back(RelativePath(path));
    return fmt::format("{}", fmt::join(relative, " | "));
}

std::string AnalyticEvents::ValidateMessage(std::string message)
{
    constexpr std::string_view Replacement = "_persistentDataPath";
    // An empty path would be found at every position, and the loop would insert without end. The
    // search goes on behind each replacement, so inserted text isn't searched again.
    if (!m_persistentDataPath.empty())
        for (auto at = message.find(m_persistentDataPath); at != message.npos;
             at = message.find(m_persistentDataPath, at + Replacement.size()))
            message.replace(at, m_persistentDataPath.size(), Replacement);
    // Cut last, so that the limit applies to the text that is sent and no half path is left that
    // the search would miss.
    if (IsLengthLimitEnabled()) CutText(message, MessageLengthLimit);
    return message;
}

bool AnalyticEvents::IsLengthLimitEnabled()
{
    // The answer is kept only once the configuration has loaded. Until then each call asks again
    // and the limit holds; it also holds when the configuration has no such value, as the default
    // is 1.
    if (!m_isLengthLimited && m_config.IsConfigLoaded())
        m_isLengthLimited = m_config.GetConfigValue("lds_limit_logs", 1) == 1;
    return m_isLengthLimited.value_or(true);
}

} // namespace persistence
