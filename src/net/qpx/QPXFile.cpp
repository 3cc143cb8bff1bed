/*
 * Reads a package piece by piece from an opened file. ReadHeader must succeed first, because the
 * places of the tables and of the data come from the header's counts. FindResource then looks
 * through the resource table, and Extract fetches the content, through Inflate if it is
 * compressed. Callers compare the length of what they get with the entry's length to notice
 * damage.
 */
#include "net/qpx/QPXFile.h"

#include "core/GZipUtils.h"

#include <fmt/format.h>
#include <zlib.h>

namespace net
{

persistence::Outcome QPXFile::ReadHeader()
{
    using persistence::Outcome;
    const std::span bytes(reinterpret_cast<std::uint8_t*>(&m_header), sizeof(m_header));
    if (Size() < bytes.size())
        return Outcome::Failed("provided stream is too small to contain a valid header");
    if (!m_content->ReadAt(0, bytes))
        return Outcome::Failed(fmt::format(
            "read bytes count not equals to required for header. read: {}, req: {}", 0, bytes.size()));

    // Copies, since fmt::format can't take references to fields of a packed struct.
    const std::uint16_t definition = m_header.resource_definition, version = m_header.format_version;
    if (definition != QpxResourceDefinition)
        return Outcome::Failed(fmt::format(
            "provided stream is not a valid QPX file. header.resource_definition. has: {}, valid: {}",
            definition, QpxResourceDefinition));
    if (version != QpxFormatVersion)
        return Outcome::Failed(
            fmt::format("provided stream is not a valid QPX file. header.format_version. has: {}, valid: {}",
                version, QpxFormatVersion));
    return {};
}

// Goes through the table from its start and stops at the first match. A table that can't be read
// gives nothing, just like an unknown hash.
std::optional<QPXResourceHeader> QPXFile::FindResource(std::uint32_t hash) const
{
    std::optional<QPXResourceHeader> found;
    ForEachResource(
        [&](const QPXResourceHeader& resource)
        {
            if (resource.hash_name == hash) found = resource;
            return found.has_value();
        });
    return found;
}

platform::Bytes QPXFile::Extract(const QPXResourceHeader& resource) const
{
    const std::uint64_t place = DataRegion() + resource.offset;
    if (place >= Size()) return {};
    // Any other type of data is read as uncompressed.
    if (m_header.data_type == std::uint8_t(QPXDataType::TYPE_COMPRESSED))
        return Inflate(place, resource.length);

    // Limited by what the file still holds, so a huge stated length can't claim more memory than
    // that.
    platform::Bytes bytes(std::min<std::uint64_t>(resource.length, Size() - place));
    return m_content->ReadAt(place, bytes) ? bytes : platform::Bytes();
}

platform::Bytes QPXFile::Inflate(std::uint64_t place, std::size_t length) const
{
    if (length > core::GZipUtils::MaxUnpackedSize) return {};

    // For zlib, 15 is the largest window, and adding 16 makes it expect a gzip header and trailer.
    constexpr int GZipWindow = 15 + 16;
    z_stream stream{};
    inflateInit2(&stream, GZipWindow);

    // The length may be a lie: room is only made for what comes.
    platform::Bytes result;
    std::array<std::uint8_t, 4096> packed;
    std::array<std::uint8_t, 16384> unpacked;
    // Ends with the gzip stream, at an error or once the stated length is reached. What was
    // unpacked until then is kept, so damaged content comes back short.
    for (int state = Z_OK; state == Z_OK && result.size() < length;)
    {
        if (stream.avail_in == 0)
        {
            // Extract made sure that the place is inside the file, and no block goes beyond its
            // end, so the subtraction can't wrap. A block may reach into the next resource;
            // inflate stops at the end of its own stream.
            const std::span<std::uint8_t> block(packed.data(), std::min(packed.size(), Size() - place));
            if (block.empty() || !m_content->ReadAt(place, block)) break;
            place += block.size();
            stream.next_in = block.data();
            stream.avail_in = uInt(block.size());
        }
        stream.next_out = unpacked.data();
        // Never asks for more than is missing: for 50,000 bytes, three full buffers of 16,384
        // leave 848 for the last.
        stream.avail_out = uInt(std::min(unpacked.size(), length - result.size()));
        state = inflate(&stream, Z_NO_FLUSH);
        result.insert(result.end(), unpacked.data(), stream.next_out);
    }
    inflateEnd(&stream);
    return result;
}

} // namespace net
