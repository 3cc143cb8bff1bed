#pragma once

#include "core/pvr/PixelFormat.h"
#include "platform/Bytes.h"

#include <cstdint>

namespace core
{

enum class TextureFlags : std::uint32_t
{
    No_Flag = 0,
    Pre_Multiplied = 2,
};

enum class ChannelType : std::uint32_t
{
    UByte_Norm = 0,
    SByte_Norm = 1,
    UByte = 2,
    SByte = 3,
    UShort_Norm = 4,
    Short_Norm = 5,
    UShort = 6,
    Short = 7,
    UInt_Norm = 8,
    Int_Norm = 9,
    UInt = 10,
    Int = 11,
    Float = 12,
};

/// The beginning of a PVR file.
struct PVRHeader
{
    std::uint32_t Version = 0;
    TextureFlags Flags = TextureFlags::No_Flag;
    std::uint64_t PixelFormat = 0;
    std::uint32_t ColorSpace = 0;
    core::ChannelType ChannelType = core::ChannelType::UByte_Norm;
    std::uint32_t Height = 0;
    std::uint32_t Width = 0;
    std::uint32_t Depth = 0;
    std::uint32_t NumSurfaces = 0;
    std::uint32_t NumFaces = 0;
    std::uint32_t MipMapCount = 0;
    std::uint32_t MetaDataSize = 0;
};

/// A texture file in memory. Safe from any thread.
class PVRImage
{
public:
    PVRImage() = default;
    /// Throws when the file is shorter than its header. Everything else is taken as it stands there.
    explicit PVRImage(platform::Bytes allBytes);

    const PVRHeader& RawHeaderData() const { return m_header; }
    bool IsValid() const { return EndianMatch() || m_header.Version == BadEndianness; }
    /// Else the file was written in the other byte order, in which nobody reads it.
    bool EndianMatch() const { return m_header.Version == HeaderVersion; }
    /// What stands for letters of channels in files that aren't packed counts as a number without a name.
    core::PixelFormat PixelFormat() const { return core::PixelFormat(std::uint32_t(m_header.PixelFormat)); }
    bool IsLinear() const { return m_header.ColorSpace == 0; }

    // Both throw when the header promises more than there is.
    platform::BytesView GetMetaData() const;
    /// All sizes of the picture, the largest first.
    platform::BytesView GetTextureData() const;

private:
    static constexpr std::uint32_t HeaderVersion = 0x03525650;
    static constexpr std::uint32_t BadEndianness = 0x50565203;
    static constexpr std::size_t HeaderSize = 52;

    platform::Bytes m_rawData;
    PVRHeader m_header;
};

} // namespace core
