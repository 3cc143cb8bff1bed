#include "core/GZipUtils.h"

#include <zlib.h>

#include <algorithm>

namespace core
{

namespace
{

constexpr int GZipWindow = 15 + 16; // the largest one, in gzip's frame
constexpr std::size_t FirstRoom = 4096;

} // namespace

platform::Bytes GZipUtils::Compress(platform::BytesView data)
{
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GZipWindow, 8, Z_DEFAULT_STRATEGY);
    platform::Bytes result(deflateBound(&stream, data.size()));
    stream.next_in = const_cast<Bytef*>(data.data());
    stream.avail_in = uInt(data.size());
    stream.next_out = result.data();
    stream.avail_out = uInt(result.size());
    deflate(&stream, Z_FINISH);
    result.resize(stream.total_out);
    deflateEnd(&stream);
    return result;
}

persistence::Outcome GZipUtils::DecompressFile(platform::BytesView data, platform::Bytes& result)
{
    result.clear();
    if (data.empty()) return {};

    z_stream stream{};
    inflateInit2(&stream, GZipWindow);
    stream.next_in = const_cast<Bytef*>(data.data());
    stream.avail_in = uInt(data.size());
    std::size_t size = 0;
    int state = Z_OK;
    while (state == Z_OK && size < MaxUnpackedSize)
    {
        if (size == result.size()) result.resize(std::max(FirstRoom, size * 2));
        stream.next_out = &result[size];
        stream.avail_out = uInt(result.size() - size);
        state = inflate(&stream, Z_NO_FLUSH);
        size = result.size() - stream.avail_out;
        const bool isAnotherNext = state == Z_STREAM_END && stream.avail_in > 0 && *stream.next_in == 0x1F;
        if (isAnotherNext) state = inflateReset(&stream);
    }
    const bool isTooLarge = state == Z_OK;
    const std::string error = isTooLarge ? "too large" : stream.msg ? stream.msg : "the data end too early";
    inflateEnd(&stream);
    result.resize(state == Z_STREAM_END ? size : 0);
    return state == Z_STREAM_END ? persistence::Outcome() : persistence::Outcome::Failed("gzip: " + error);
}

} // namespace core
