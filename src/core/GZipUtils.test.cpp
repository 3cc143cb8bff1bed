#include "core/GZipUtils.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("GZipUtils: what comes back, and what can't")
{
    using platform::Bytes;
    Bytes data(10'000);
    for (std::size_t i = 0; i < data.size(); ++i)
        data[i] = std::uint8_t(i * i / 7);
    Bytes result;
    for (const Bytes& original : {data, Bytes()})
    {
        CHECK(GZipUtils::DecompressFile(GZipUtils::Compress(original), result));
        CHECK(result == original);
    }
    CHECK(GZipUtils::DecompressWeb({}, result));
    CHECK(result.empty());

    Bytes packed = GZipUtils::Compress(data);
    Bytes two = packed;
    two.insert(two.end(), packed.begin(), packed.end());
    CHECK(GZipUtils::DecompressFile(two, result));
    CHECK(result.size() == 2 * data.size());

    CHECK(GZipUtils::DecompressFile(Bytes(packed.begin(), packed.end() - 9), result).Error() ==
          "gzip: the data end too early");
    CHECK(result.empty());
    const Bytes zeros = GZipUtils::Compress(Bytes(1 << 20));
    Bytes bomb;
    for (std::size_t size = 0; size <= GZipUtils::MaxUnpackedSize; size += 1 << 20)
        bomb.insert(bomb.end(), zeros.begin(), zeros.end());
    CHECK(GZipUtils::DecompressFile(bomb, result).Error() == "gzip: too large");
    CHECK(result.empty());

    packed[packed.size() / 2] ^= 0xFF;
    CHECK_FALSE(GZipUtils::DecompressFile(packed, result));
    CHECK_FALSE(GZipUtils::DecompressFile(data, result));
}

} // namespace core
