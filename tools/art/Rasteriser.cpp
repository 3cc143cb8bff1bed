/*
 * Draws SVG files through the `rsvg-convert` command into a cache folder, as PNG and from that as
 * WebP. DrawFiles and Draw share the drawings out among threads by ForEach; each thread looks for
 * the drawing's key in the cache and does the work only when the file isn't there. A finished file
 * is never checked again, so the key has to change with whatever changes the picture.
 */
#include "Rasteriser.h"

#include "tools/WriteFile.h"

#include <SDL_image.h>
#include <fmt/format.h>
#include <webp/encode.h>

#include <array>
#include <atomic>
#include <cstdio>
#include <future>
#include <regex>
#include <stdexcept>
#include <thread>

namespace art
{

namespace
{

// For the shell. Within single quotes only the quote itself is special, so it is closed, escaped
// and opened again: it's becomes 'it'\''s'.
std::string Quoted(const std::filesystem::path& path)
{
    static const std::regex quote("'");
    return fmt::format("'{}'", std::regex_replace(path.string(), quote, "'\\''"));
}

/// What the command says, or nothing when it succeeds.
std::string RunForFault(const std::string& command)
{
    // popen hands over only the standard output, so the error output is led into it.
    FILE* output = popen((command + " 2>&1").c_str(), "r");
    if (!output) return "no process can be started";

    std::string said;
    std::array<char, 500> part;
    // Read to the end before pclose, or the command could be cut off while it writes. Lines longer
    // than the buffer arrive in pieces.
    while (std::fgets(part.data(), part.size(), output))
        said += part.data();
    if (pclose(output) == 0) return {};
    // An empty text would mean success to the caller, so a silent failure gets words of its own.
    return said.empty() ? "rsvg-convert failed" : said;
}

/// From "Error reading SVG FILE: ... on line 4 column 1 of data: TEXT".
std::string WithFileAndLine(const std::filesystem::path& file, const std::string& fault)
{
    std::smatch found;
    if (!std::regex_search(fault, found, std::regex("on line (\\d+) column \\d+ of data: (.*)")))
        return fmt::format("{}: {}", file.string(), fault);
    return fmt::format("{}:{}: {}", file.string(), found.str(1), found.str(2));
}

/// No pixel that is seen changes.
std::string PackAsWebp(const std::filesystem::path& png)
{
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    const Surface read(IMG_Load(png.c_str()), SDL_FreeSurface);
    // RGBA32 has its bytes in the order R, G, B, A on every processor, as the encoder expects
    // them. A picture that can't be loaded stays null, gives size 0 and ends in the throw below.
    const Surface picture(
        read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
    std::uint8_t* packed = nullptr;
    const std::size_t size = picture
                                 ? WebPEncodeLosslessRGBA(static_cast<const std::uint8_t*>(picture->pixels),
                                       picture->w, picture->h, picture->pitch, &packed)
                                 : 0;
    // The encoder allocates the bytes and WebPFree must release them; the returned string is a
    // copy made before that.
    const std::unique_ptr<std::uint8_t, decltype(&WebPFree)> owner(packed, WebPFree);
    if (size == 0) throw std::runtime_error(fmt::format("{} can't be packed", png.string()));
    return {packed, packed + size};
}

/// On all processors.
template <class Result, class Call>
std::vector<Result> ForEach(const std::vector<Drawing>& drawings, const Call& call)
{
    std::vector<Result> results(drawings.size());
    std::atomic<std::size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async,
            [&]
            {
                // The counter gives each index to one worker only, so results are written without
                // a lock and stay in the order of the drawings. The call itself runs on several
                // threads at once.
                for (std::size_t index = next++; index < drawings.size(); index = next++)
                    results[index] = call(drawings[index]);
            }));
    // get() throws again what a worker threw. The remaining futures then wait in their destructors
    // for their threads, and since workers is declared last, this happens before next and results
    // are gone.
    for (auto& worker : workers)
        worker.get();
    return results;
}

} // namespace

Rasteriser::Rasteriser(std::filesystem::path cache) : m_cache(std::move(cache))
{
    std::filesystem::create_directories(m_cache);
}

std::vector<std::filesystem::path> Rasteriser::DrawFiles(const std::vector<Drawing>& drawings) const
{
    return ForEach<std::filesystem::path>(
        drawings, [this](const Drawing& drawing) { return DrawWebp(drawing); });
}

std::vector<engine::Picture> Rasteriser::Draw(const std::vector<Drawing>& drawings) const
{
    return ForEach<engine::Picture>(
        drawings, [this](const Drawing& drawing) { return engine::LoadPicture(DrawPng(drawing)); });
}

std::filesystem::path Rasteriser::DrawPng(const Drawing& drawing) const
{
    std::filesystem::path file = m_cache / (drawing.Key + ".png");
    if (std::filesystem::exists(file)) return file;

    // A build that is interrupted must not leave half a picture.
    const std::filesystem::path unfinished = file.string() + ".part";
    const std::string fault =
        RunForFault(fmt::format("rsvg-convert --format png --width {} --height {} --output {} {}",
            drawing.Width, drawing.Height, Quoted(unfinished), Quoted(drawing.File)));
    // The rename is reached only after success; what a failed command left under the ".part" name
    // is never taken for a picture.
    if (!fault.empty()) throw std::runtime_error(WithFileAndLine(drawing.File, fault));
    std::filesystem::rename(unfinished, file);
    return file;
}

std::filesystem::path Rasteriser::DrawWebp(const Drawing& drawing) const
{
    const std::filesystem::path file = m_cache / (drawing.Key + ".webp");
    // The PNG is drawn, or taken from the cache, only when the WebP is missing.
    if (!std::filesystem::exists(file)) tools::WriteFile(file, PackAsWebp(DrawPng(drawing)));
    return file;
}

} // namespace art
