#pragma once

#include <string>

namespace profile
{

// Sent by their names.

enum class GameExceptionModuleType
{
    game,
    user_profile,
};

enum class GameExceptionReasonType
{
    no_data = 0,
    invalid_value = 1,
    parse_error = 2,
    no_file = 3,
    read_exception = 4,
    write_exception = 5,
    download_error = 6,
    invalid_usage = 9,
};

/// A failure that the game went on from. What is empty at its end isn't sent.
struct GameExceptionData
{
    GameExceptionModuleType Module = GameExceptionModuleType::game;
    std::string Source;
    GameExceptionReasonType Reason = GameExceptionReasonType::no_data;
    std::string ObjectName;
    std::string Message;
    std::string Version;
};

void SendGameException(const GameExceptionData& data);

} // namespace profile
