/*
 * Stores one text for each key in a file of its own. The base class finds the path, makes folders,
 * replaces files and reads them; the compressed and encrypted kinds change only how text becomes
 * bytes and back, or the file name. What can't be read or decoded comes back as none, and a failed
 * write is logged, not reported to the caller.
 */
#include "persistence/providers/FileDataProviders.h"

#include "core/GZipUtils.h"
#include "engine/Assets.h"
#include "engine/Log.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace persistence
{

BinaryFileDataProvider::BinaryFileDataProvider(std::string prepath)
    : m_files(platform::CurrentFiles()), m_prepath(std::move(prepath))
{
    if (m_prepath.empty()) throw std::invalid_argument("prepath");
}

void BinaryFileDataProvider::Delete(const std::string& key)
{
    m_files->Remove(PathOf(key));
}

void BinaryFileDataProvider::DeleteAll()
{
    // Goes by the folder and not by keys: files from elsewhere in it go too, while values stored
    // by full path outside it stay.
    for (const std::string& name : m_files->List(m_prepath))
        m_files->Remove(m_prepath / name);
}

bool BinaryFileDataProvider::HasKey(const std::string& key) const
{
    return m_files->IsFile(PathOf(key));
}

void BinaryFileDataProvider::SetText(const std::string& key, std::string text)
{
    const auto path = PathOf(key);
    auto error = platform::MakeFolders(*m_files, path.parent_path());
    if (!error) error = platform::ReplaceFile(*m_files, path, Encode(text));
    if (error) engine::LogWarning(fmt::format("{} could not be written: {}", path.string(), error.message()));
}

std::optional<std::string> BinaryFileDataProvider::GetText(const std::string& key) const
{
    platform::Bytes bytes;
    if (m_files->Read(PathOf(key), bytes)) return {};
    return Decode(bytes);
}

std::filesystem::path BinaryFileDataProvider::PathOf(const std::string& key) const
{
    // A leading slash marks a full path, which gets neither the folder nor an ending. With the
    // ending "dat", "text" becomes "text.dat" in the folder, but "/elsewhere/number" stays as it
    // is.
    return key.starts_with('/') ? std::filesystem::path(key) : m_prepath / FileName(key);
}

platform::Bytes CompressedBinaryFileDataProvider::Encode(const std::string& text) const
{
    return core::GZipUtils::Compress(BinaryFileDataProvider::Encode(text));
}

std::optional<std::string> CompressedBinaryFileDataProvider::Decode(platform::BytesView bytes) const
{
    platform::Bytes text;
    if (!core::GZipUtils::DecompressFile(bytes, text)) return {};
    return BinaryFileDataProvider::Decode(text);
}

// The crypto provider is kept by reference and must outlive this object. The path is copied to the
// base and not moved, because the test for asset folders still reads it afterwards.
EncryptedFileDataProvider::EncryptedFileDataProvider(
    const ICryptoProvider& crypto, std::string prepath, std::string extension)
    : BinaryFileDataProvider(prepath), m_crypto(crypto), m_ending(extension.empty() ? "" : "." + extension),
      m_isReadOnly(std::ranges::any_of(
          engine::AssetFolders(), [&](const auto& folder) { return prepath.starts_with(folder.string()); }))
{
}

void EncryptedFileDataProvider::SetText(const std::string& key, std::string text)
{
    // Writes are dropped without a message. The folder given at construction decides, so this
    // holds for full paths as well.
    if (!m_isReadOnly) BinaryFileDataProvider::SetText(key, std::move(text));
}

} // namespace persistence
