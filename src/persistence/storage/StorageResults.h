#pragma once

#include "persistence/storage/Backups.h"

namespace persistence
{

/// Reported by their names.
enum class ReadFailureReason
{
    None,
    Undefined,
    FileNotFound,
    FileIsEmpty,
    OperationCanceled,
    IncorrectPath,
};

enum class WriteFailureReason
{
    None,
    Undefined,
    OutOfDiskSpace,
    DataIsEmpty,
    OperationCanceled,
    IncorrectPath,
};

struct ReadResult
{
    ReadFailureReason FailureReason = ReadFailureReason::None;
    /// Never empty after a success.
    platform::Bytes Content;
    /// What the disk said.
    std::string Error;
    persistence::Backups Backups;
    /// How many copies, the oldest ones, may still be tried.
    std::size_t UntriedCount = 0;

    bool IsSuccess() const { return FailureReason == ReadFailureReason::None; }
};

struct WriteResult
{
    WriteFailureReason FailureReason = WriteFailureReason::None;
    std::string Error;
    /// Of the data, and of the disk after a failure.
    std::size_t Size = 0;
    std::int64_t FreeBytes = 0;

    bool IsSuccess() const { return FailureReason == WriteFailureReason::None; }
};

} // namespace persistence
