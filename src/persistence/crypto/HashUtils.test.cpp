/*
 * Checks text hashes against known digests, and file hashes and checksums on files in memory. The
 * file cases separate three things that are easily mixed up: equal content, an empty file and a
 * file that isn't there.
 */
#include "persistence/crypto/HashUtils.h"

#include "engine/TestHost.h"
#include "persistence/crypto/CrcCalculator.h"
#include "platform/files/MemoryFiles.h"

namespace persistence
{

TEST_CASE("HashUtils: known fingerprints of texts")
{
    CHECK(HashUtils::GetHashDefaultEncoding("abc", HashAlgorithmType::MD5) ==
          "900150983cd24fb0d6963f7d28e17f72");
    CHECK(HashUtils::GetHashUtf8Encoding("abc", HashAlgorithmType::SHA1) ==
          "a9993e364706816aba3e25717850c26c9cd0d89d");
    CHECK(HashUtils::GetHashUtf8Encoding("abc", HashAlgorithmType::SHA256) ==
          "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    // Two digits for each byte: 384 bits are 48 bytes and 96 digits, 512 bits are 64 bytes and 128
    // digits.
    CHECK(HashUtils::GetHashUtf8Encoding("", HashAlgorithmType::SHA384).size() == 96);
    CHECK(HashUtils::GetHashUtf8Encoding("", HashAlgorithmType::SHA512).size() == 128);
    // The bytes 61 00 FC 00
    CHECK(HashUtils::GetHashUnicodeEncoding("a\u00FC", HashAlgorithmType::MD5) ==
          HashUtils::GetHashUtf8Encoding(std::string_view("a\0\xFC\0", 4), HashAlgorithmType::MD5));
    CHECK(HashUtils::HashToString(platform::Bytes{0, 1, 2, 3, 4, 5, 6, 255}, HexGroups::OfFourBytes) ==
          "00010203 040506ff ");
}

TEST_CASE("HashUtils: files by their content")
{
    engine::TestHost host;
    const auto files = std::make_shared<platform::MemoryFiles>();
    // The functions under test ask for the current files at each call, so these must be in place
    // first.
    platform::SetFiles(files);
    const platform::Bytes digits = {'1', '2', '3', '4', '5', '6', '7', '8', '9'};
    for (const char* path : {"/a", "/b"})
        REQUIRE_FALSE(files->Write(path, digits));
    REQUIRE_FALSE(files->Write("/c", {}));

    CHECK(HashUtils::CompareFilesByHash("/a", "/b", HashAlgorithmType::SHA1));
    // An empty file can be read and has a hash of its own, unlike a missing one.
    CHECK_FALSE(HashUtils::CompareFilesByHash("/a", "/c", HashAlgorithmType::SHA1));
    // The same path twice, yet not equal: what can't be read matches nothing.
    CHECK_FALSE(HashUtils::CompareFilesByHash("/none", "/none", HashAlgorithmType::SHA1));
    CHECK(HashUtils::GetHashAllFilesInDirectory("/", HashAlgorithmType::MD5)->size() == 3);
    CHECK_FALSE(HashUtils::GetHashAllFilesInDirectory("/none", HashAlgorithmType::MD5));

    // The usual check value of CRC-32 for the digits 1 to 9. Memory, file and queued task must
    // agree on it.
    CHECK(CrcCalculator::GetCrc(digits) == 0xCBF43926);
    CHECK(CrcCalculator::GetCrc("/a") == 0xCBF43926);
    CHECK(CrcCalculator::GetCrcAsync("/a").get() == 0xCBF43926);
    // Zero is a real result here, so callers must tell it from none.
    CHECK(CrcCalculator::GetCrc("/c") == 0);
    CHECK_FALSE(CrcCalculator::GetCrc("/none"));
    // Zero is the expected sum on purpose: none must not pass for it.
    CHECK_FALSE(CrcValidator::IsFileValid("/none", 0));
}

} // namespace persistence
