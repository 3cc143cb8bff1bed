/*
 * Lists a folder's files as JSON inside that folder, then runs the packing program on it. PackData
 * first has CreateQpxDataContentFileData write the list, since the program gets its path as an
 * argument. AddFolder fills the list by walking down the folders, with one category for each.
 */
#include "net/qpx/QPXDataPacker.h"

#include "platform/RunProgram.h"

#include <fstream>
#include <set>

namespace net
{

namespace
{

using persistence::Outcome;
namespace fs = std::filesystem;

constexpr std::string_view PackerFileName = "qpxpacker";

/// Sorted, so that every computer lists the same folder in the same way.
std::set<fs::path> ListForPacking(const fs::path& folder)
{
    // With an error code, a folder that can't be opened gives an empty set and doesn't throw.
    std::error_code error;
    const fs::directory_iterator entries(folder, error);
    return {begin(entries), end(entries)};
}

// Takes out the extension wherever it occurs, in folder names too: "a.txt/b.txt" becomes "a/b".
std::string WithoutExtension(std::string path, std::string_view extension)
{
    // An empty extension would be found at 0 forever, and the loop would not end.
    if (extension.empty()) return path;
    for (std::size_t at; (at = path.find(extension)) != path.npos;)
        path.erase(at, extension.size());
    return path;
}

} // namespace

Outcome QPXDataPacker::CreateQpxDataContentFileData(const fs::path& dataPath) const
{
    if (!fs::is_directory(dataPath)) return Outcome::Failed("Wrong QpxData Directory");

    QpxContentData content;
    // The canonical path has a real last name even when the folder is given as "." or with a slash
    // at its end.
    content.package_name = fs::canonical(dataPath).filename();
    if (m_contentFile == ContentFile::Packed)
        content.resources.push_back(
            {std::string(QpxContentData::ContentResource), fmt::format("/{}", QpxContentData::ContentFile)});
    AddFolder(dataPath, dataPath, content);

    const fs::path path = dataPath / QpxContentData::ContentFile;
    std::ofstream file(path, std::ios::binary);
    file << m_jsonProvider.ToJson(content);
    // Closing writes out what is still buffered, so the state tested below covers the whole file.
    file.close();
    return file ? Outcome() : Outcome::Failed(fmt::format("{} can't be written", path.string()));
}

// Adds the folder's category before those of the folders below it. Names and paths are relative to
// the root, whose own category is the empty name. The content file in the root is neither counted
// nor listed here, so a list from an earlier run doesn't change the result.
void QPXDataPacker::AddFolder(const fs::path& root, const fs::path& folder, QpxContentData& content) const
{
    const auto nameOf = [&](const fs::path& path) { return path.lexically_relative(root).generic_string(); };
    QpxContentCategory category{folder == root ? std::string() : nameOf(folder), 0};
    std::vector<fs::path> folders;
    for (const fs::path& entry : ListForPacking(folder))
    {
        const std::string file = entry.filename();
        const std::string path = nameOf(entry);
        if (fs::is_directory(entry))
            folders.push_back(entry);
        else if (path != QpxContentData::ContentFile)
        {
            ++category.count;
            // Without a dot this is the whole length, and the extension is empty. A name whose
            // only dot comes first, such as ".hidden", is counted in its category but gets no
            // resource.
            const std::size_t dot = std::min(file.rfind('.'), file.size());
            if (dot > 0) content.resources.push_back({WithoutExtension(path, file.substr(dot)), "/" + path});
        }
    }
    content.categories.push_back(std::move(category));
    for (const fs::path& below : folders)
        AddFolder(root, below, content);
}

Outcome QPXDataPacker::PackData(
    const fs::path& packerPath, const fs::path& dataPath, const fs::path& outputPath) const
{
    if (const Outcome content = CreateQpxDataContentFileData(dataPath); !content) return content;
    if (!fs::is_directory(packerPath)) return Outcome::Failed("Wrong QpxPacker Directory");

    const auto programs = ListForPacking(packerPath);
    // Compares without the extension, so "qpxpacker.exe" is found as well.
    const auto isPacker = [](const fs::path& path) { return path.stem() == PackerFileName; };
    const auto packer = std::ranges::find_if(programs, isPacker);
    if (packer == programs.end()) return Outcome::Failed("Can't Find QpxPacker");
    if (outputPath.empty()) return Outcome::Failed("Output directory was not selected");

    const auto result = platform::RunProgram(
        {*packer, "-i", dataPath, "-o", outputPath, "-c", dataPath / QpxContentData::ContentFile});
    return result.ExitCode == 0 ? Outcome() : Outcome::Failed(result.Output);
}

} // namespace net
