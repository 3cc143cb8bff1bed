#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace modules::awards
{

/// What the awards tell of themselves.
struct AwardsAnalytics
{
    static constexpr const char* ModuleVersion = "2.4.0";

    // Sent by their names.
    enum class AwardsActions
    {
        back,
        dc_calendar,
        retry,
    };
    enum class ToastType
    {
        offline,
        error,
    };
    enum class AwardsLoadFailReason
    {
        server,
        disk_space,
        config_error,
        content,
    };
    enum class GameHandledException
    {
        no_data,
        invalid_value,
        parse_error,
        serialize_error,
        no_file,
        read_exception,
        write_exception,
        download_error,
    };

    /// The screen.
    static void Open();
    static void Action(AwardsActions action);
    static void ToastShow(ToastType type);

    // For who fetches what belongs to an event's awards, with the seconds that it took.
    static void DownloadSuccess(std::uint32_t eventUid, int time1S, std::int64_t freeBytes);
    static void DownloadError(
        std::uint32_t eventUid, AwardsLoadFailReason reason, std::string_view message, int time1S);

    static void SendGameHandledException(std::string_view source, GameHandledException reason,
        const std::optional<std::string>& object = {}, const std::optional<std::string>& message = {});
};

} // namespace modules::awards
