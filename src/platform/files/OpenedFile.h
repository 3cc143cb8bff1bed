#pragma once

#include "platform/Bytes.h"

#include <cstring>

namespace platform
{

/// A file's content as it was when it was opened, whatever becomes of the file. On any thread.
class IOpenedFile
{
public:
    virtual ~IOpenedFile() = default;

    virtual std::uint64_t Size() const = 0;
    /// False unless all of it is there.
    virtual bool ReadAt(std::uint64_t place, std::span<std::uint8_t> into) const = 0;
};

/// Bytes in memory that are read like a file.
class BytesAsFile final : public IOpenedFile
{
public:
    explicit BytesAsFile(Bytes bytes) : m_owned(std::move(bytes)), m_bytes(m_owned) {}
    /// They outlive it.
    explicit BytesAsFile(BytesView borrowed) : m_bytes(borrowed) {}
    BytesAsFile(const BytesAsFile&) = delete;
    BytesAsFile& operator=(const BytesAsFile&) = delete;

    std::uint64_t Size() const override { return m_bytes.size(); }
    bool ReadAt(std::uint64_t place, std::span<std::uint8_t> into) const override
    {
        if (place > m_bytes.size() || into.size() > m_bytes.size() - place) return false;
        if (!into.empty()) std::memcpy(into.data(), &m_bytes[place], into.size());
        return true;
    }

private:
    Bytes m_owned;
    BytesView m_bytes;
};

} // namespace platform
