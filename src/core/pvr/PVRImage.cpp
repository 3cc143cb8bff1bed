/*
 * Splits a PVR file into header, metadata and texture data; the getters return views into the
 * image's own bytes, which must not outlive it.
 */
#include "core/pvr/PVRImage.h"

#include <cstddef>
#include <cstring>
#include <stdexcept>

namespace core
{

PVRImage::PVRImage(platform::Bytes allBytes) : m_rawData(std::move(allBytes))
{
    // The fields take 52 bytes, but alignment to 8 pads the struct to 56, so sizeof(PVRHeader)
    // would read too far.
    static_assert(offsetof(PVRHeader, MetaDataSize) + sizeof(m_header.MetaDataSize) == HeaderSize);
    if (m_rawData.size() < HeaderSize) throw std::runtime_error("A PVR file ends within its header");
    std::memcpy(&m_header, m_rawData.data(), HeaderSize);
}

platform::BytesView PVRImage::GetMetaData() const
{
    // GetTextureData throws if the metadata passes the end, so this subtraction can't wrap.
    const std::size_t size = m_rawData.size() - GetTextureData().size() - HeaderSize;
    return platform::BytesView(m_rawData).subspan(HeaderSize, size);
}

platform::BytesView PVRImage::GetTextureData() const
{
    // In 32 bits, 52 + 0xFFFFFFFF would wrap to 51 and pass the check.
    const std::uint64_t offset = HeaderSize + std::uint64_t(m_header.MetaDataSize);
    if (offset > m_rawData.size()) throw std::out_of_range("A PVR file ends within its metadata");
    return platform::BytesView(m_rawData).subspan(offset);
}

} // namespace core
