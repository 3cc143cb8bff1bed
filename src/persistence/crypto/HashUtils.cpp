/*
 * Hashes texts and files with a chosen algorithm and writes hashes as hexadecimal digits. Texts go
 * in as one piece and files block by block, both through the same small wrapper around a digest
 * context. Inside, an empty hash means an unreadable file, and the comparison relies on that.
 */
#include "persistence/crypto/HashUtils.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <unicode/unistr.h>

namespace persistence
{

namespace
{

// One run makes one hash: the constructor starts it, Add may be called many times, and End closes
// it. After End the run takes no more data.
class HashRun
{
public:
    explicit HashRun(HashAlgorithmType type) { EVP_DigestInit_ex(m_context.get(), Algorithm(type), nullptr); }

    void Add(platform::BytesView data) { EVP_DigestUpdate(m_context.get(), data.data(), data.size()); }
    platform::Bytes End()
    {
        // The buffer has room for the longest digest and is then cut to the length the algorithm
        // reports, such as 16 bytes for MD5.
        platform::Bytes hash(EVP_MAX_MD_SIZE);
        unsigned size = 0;
        EVP_DigestFinal_ex(m_context.get(), hash.data(), &size);
        hash.resize(size);
        return hash;
    }

private:
    static const EVP_MD* Algorithm(HashAlgorithmType type)
    {
        switch (type)
        {
        case HashAlgorithmType::SHA1:
            return EVP_sha1();
        case HashAlgorithmType::SHA256:
            return EVP_sha256();
        case HashAlgorithmType::SHA384:
            return EVP_sha384();
        case HashAlgorithmType::SHA512:
            return EVP_sha512();
        // MD5 and any value outside the enumeration.
        default:
            return EVP_md5();
        }
    }

    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> m_context{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

std::string HashText(const void* data, std::size_t size, HashAlgorithmType type)
{
    HashRun run(type);
    run.Add({static_cast<const std::uint8_t*>(data), size});
    return HashUtils::HashToString(run.End());
}

/// Empty when it can't be read.
platform::Bytes HashFile(const HashUtils::Path& path, HashAlgorithmType type)
{
    HashRun run(type);
    const auto error =
        platform::CurrentFiles()->ReadBlocks(path, [&](platform::BytesView block) { run.Add(block); });
    // A file that fails midway gives no hash of its first part. Empty is a clear sign, because a
    // readable file without content still has a full digest.
    return error ? platform::Bytes() : run.End();
}

} // namespace

std::string HashUtils::GetHashUtf8Encoding(std::string_view source, HashAlgorithmType type)
{
    return HashText(source.data(), source.size(), type);
}

std::string HashUtils::GetHashUnicodeEncoding(std::string_view source, HashAlgorithmType type)
{
    // Hashes the UTF-16 units in the byte order of the machine, two bytes for each. A character
    // beyond U+FFFF counts as two units, so it adds four bytes.
    const auto text = icu::UnicodeString::fromUTF8({source.data(), std::int32_t(source.size())});
    return HashText(text.getBuffer(), std::size_t(text.length()) * sizeof(char16_t), type);
}

std::optional<std::vector<platform::Bytes>> HashUtils::GetHashAllFilesInDirectory(
    const Path& path, HashAlgorithmType type)
{
    const auto files = platform::CurrentFiles();
    if (!files->IsFolder(path)) return {};

    std::vector<platform::Bytes> hashes;
    // The hashes carry no names; their order is that of the listing.
    for (const std::string& name : files->List(path))
        hashes.push_back(HashFile(path / name, type));
    return hashes;
}

bool HashUtils::CompareFilesByHash(const Path& file0, const Path& file1, HashAlgorithmType type)
{
    const auto hash = HashFile(file0, type);
    // Without the check for empty, two unreadable files would count as equal. If only the second
    // is unreadable, its empty hash differs anyway.
    return !hash.empty() && hash == HashFile(file1, type);
}

std::string HashUtils::HashToString(platform::BytesView hash, HexGroups groups)
{
    std::string text;
    for (std::size_t i = 0; i < hash.size(); ++i)
    {
        fmt::format_to(std::back_inserter(text), "{:02x}", hash[i]);
        // The blank follows each full group, the last one too: 8 bytes end with a blank, 5 bytes
        // give "00010203 04".
        if (groups == HexGroups::OfFourBytes && i % 4 == 3) text += ' ';
    }
    return text;
}

} // namespace persistence
