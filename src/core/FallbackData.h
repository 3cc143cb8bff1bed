#pragma once

#include <cstdint>
#include <string>

namespace core
{

enum class FallbackReason
{
    None = 0,
    Storage = 10001,
    Network = 10002,
    Exception = 10003,
    Message = 10004,
    Server = 10005,
};

/// Why a feature fell back to its default.
class IFallbackData
{
public:
    virtual ~IFallbackData() = default;

    virtual int Code() const = 0;
    /// For logs. Texts are put in as they are.
    virtual std::string ToString() const = 0;
};

/// The base of those that have a reason of their own.
template <FallbackReason Reason>
struct FallbackDataOf : IFallbackData
{
    int Code() const final { return int(Reason); }
};

struct StorageFallbackData final : FallbackDataOf<FallbackReason::Storage>
{
    std::string ToString() const override;

    std::int64_t RequiredStorageSpace = 0;
    std::int64_t AvailableSpace = 0;
};

struct NetworkFallbackData final : FallbackDataOf<FallbackReason::Network>
{
    std::string ToString() const override;
};

struct ExceptionFallbackData final : FallbackDataOf<FallbackReason::Exception>
{
    explicit ExceptionFallbackData(std::string exception = {}) : Exception(std::move(exception)) {}
    std::string ToString() const override;

    std::string Exception; ///< what it said
};

struct MessageFallbackData final : FallbackDataOf<FallbackReason::Message>
{
    explicit MessageFallbackData(std::string message = {}) : Message(std::move(message)) {}
    std::string ToString() const override;

    std::string Message;
};

struct ServerFallbackData final : FallbackDataOf<FallbackReason::Server>
{
    std::string ToString() const override;

    std::string Url;
    std::int32_t ServerCode = 0; ///< the status of HTTP
    std::string Message;
    std::int32_t Time1s = 0;
};

} // namespace core
