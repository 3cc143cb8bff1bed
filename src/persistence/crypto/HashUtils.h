#pragma once

#include "platform/files/IFiles.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace persistence
{

enum class HashAlgorithmType
{
    MD5,
    SHA1,
    SHA256,
    SHA384,
    SHA512,
};

enum class HexGroups
{
    None,
    OfFourBytes, ///< each with a blank behind it
};

/// Fingerprints of texts and files.
class HashUtils
{
public:
    using Path = platform::IFiles::Path;

    // As lower-case hexadecimal digits.
    static std::string GetHashDefaultEncoding(std::string_view source, HashAlgorithmType type)
    {
        return GetHashUtf8Encoding(source, type);
    }
    static std::string GetHashUtf8Encoding(std::string_view source, HashAlgorithmType type);
    static std::string GetHashUnicodeEncoding(std::string_view source, HashAlgorithmType type);

    /// One for each file, empty where it can't be read; none when there is no such folder.
    static std::optional<std::vector<platform::Bytes>> GetHashAllFilesInDirectory(
        const Path& path, HashAlgorithmType type);
    /// False also when one of them can't be read.
    static bool CompareFilesByHash(const Path& file0, const Path& file1, HashAlgorithmType type);

    static std::string HashToString(platform::BytesView hash, HexGroups groups = HexGroups::None);
};

} // namespace persistence
