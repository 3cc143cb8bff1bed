#include "engine/draw/Picture.h"

#include "engine/Assets.h"
#include "engine/draw/PictureHeader.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <cstring>
#include <memory>
#include <stdexcept>

namespace engine
{

namespace
{

struct SurfaceDeleter
{
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

/// More than any device could show, and yet no danger to its memory.
constexpr int LargestSide = 4096;

/// The decoder would unpack and keep all that is written in a PNG: a small file can hold gigabytes of it. It
/// would also read on for ever in a file that is cut short.
std::vector<std::uint8_t> WithoutTexts(std::span<const std::uint8_t> png)
{
    constexpr std::size_t Signature = 8, AroundContent = 12; // its length, its kind and a checksum
    std::vector<std::uint8_t> rest(png.begin(), png.begin() + Signature);
    png = png.subspan(Signature);
    for (std::string_view kind; kind != "IEND";)
    {
        std::size_t size = AroundContent;
        if (png.size() >= size) size += std::size_t(png[0]) << 24 | png[1] << 16 | png[2] << 8 | png[3];
        if (png.size() < size) throw std::runtime_error("A damaged picture: it ends too early");

        const auto part = png.first(size);
        kind = {reinterpret_cast<const char*>(&part[4]), 4};
        if (!kind.ends_with("Xt")) rest.insert(rest.end(), part.begin(), part.end());
        png = png.subspan(size);
    }
    return rest;
}

/// A picture that gets clearer in steps has about ten of them. Each takes the decoder over the whole picture,
/// and a few bytes in the file.
bool HasEndlessSteps(std::span<const std::uint8_t> jpeg)
{
    constexpr int MostSteps = 100;
    constexpr std::string_view Beginning = "\xFF\xDA";
    const std::string_view text(reinterpret_cast<const char*>(jpeg.data()), jpeg.size());
    int steps = 0;
    for (std::size_t i = text.find(Beginning); i != text.npos && steps <= MostSteps; ++steps)
        i = text.find(Beginning, i + Beginning.size());
    return steps > MostSteps;
}

} // namespace

void MultiplyByAlpha(std::span<std::uint8_t> pixels)
{
    for (std::size_t i = 0; i + 4 <= pixels.size(); i += 4)
    {
        const int alpha = pixels[i + 3];
        for (std::size_t channel = i; channel < i + 3; ++channel)
            pixels[channel] = std::uint8_t((pixels[channel] * alpha + 127) / 255);
    }
}

Picture LoadPicture(std::span<const std::uint8_t> bytes)
{
    const auto header = PictureHeader::Read(bytes);
    if (!header) throw std::runtime_error("Neither PNG nor JPEG nor WebP");
    if (std::max(header->Width, header->Height) > LargestSide)
        throw std::runtime_error(
            fmt::format("A picture of {} x {} pixels is too large", header->Width, header->Height));

    if (std::string_view(header->Type) == "JPG" && HasEndlessSteps(bytes))
        throw std::runtime_error("A damaged picture: it would take minutes");

    std::vector<std::uint8_t> withoutTexts;
    if (std::string_view(header->Type) == "PNG") bytes = withoutTexts = WithoutTexts(bytes);
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    const SurfacePtr read(IMG_LoadTyped_RW(stream, 1, header->Type));
    const SurfacePtr colours(
        read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!colours) throw std::runtime_error(fmt::format("A damaged picture: {}", SDL_GetError()));

    Picture picture(colours->w, colours->h);
    const std::size_t rowSize = std::size_t(picture.Width) * 4;
    for (int y = 0; y < picture.Height; ++y)
        std::memcpy(
            picture.At(0, y), static_cast<std::uint8_t*>(colours->pixels) + y * colours->pitch, rowSize);
    MultiplyByAlpha(picture.Pixels);
    return picture;
}

Picture LoadPicture(const std::filesystem::path& file)
{
    const std::string bytes = ReadFile(file);
    return LoadPicture({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
}

void SavePng(const Picture& picture, const std::filesystem::path& file)
{
    Picture straight = picture;
    for (std::size_t i = 0; i < straight.Pixels.size(); i += 4)
        if (const int alpha = straight.Pixels[i + 3]; alpha != 0)
            for (std::size_t channel = i; channel < i + 3; ++channel)
                straight.Pixels[channel] =
                    std::uint8_t(std::min(255, (straight.Pixels[channel] * 255 + alpha / 2) / alpha));

    const SurfacePtr surface(SDL_CreateRGBSurfaceWithFormatFrom(straight.Pixels.data(), picture.Width,
        picture.Height, 32, picture.Width * 4, SDL_PIXELFORMAT_RGBA32));
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw std::runtime_error(fmt::format("{} can't be written: {}", file.string(), SDL_GetError()));
}

} // namespace engine
