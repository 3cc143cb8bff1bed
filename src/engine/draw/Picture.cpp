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
        if (alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel)
            pixels[channel] = std::uint8_t((pixels[channel] * alpha + 127) / 255);
    }
}

Picture LoadPicture(std::span<const std::uint8_t> bytes)
{
    const PictureHeader header = PictureHeader::Check(bytes);
    if (std::string_view(header.Type) == "JPG" && HasEndlessSteps(bytes))
        throw std::runtime_error("A damaged picture: it would take minutes");

    std::vector<std::uint8_t> withoutTexts;
    if (std::string_view(header.Type) == "PNG") bytes = withoutTexts = WithoutTexts(bytes);
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SurfacePtr colours(IMG_LoadTyped_RW(stream, 1, header.Type));
    if (colours && colours->format->format != SDL_PIXELFORMAT_RGBA32)
        colours.reset(SDL_ConvertSurfaceFormat(colours.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!colours) throw std::runtime_error(fmt::format("A damaged picture: {}", SDL_GetError()));

    Picture picture;
    picture.Width = colours->w;
    picture.Height = colours->h;
    const std::size_t rowSize = std::size_t(picture.Width) * 4;
    picture.Pixels.reserve(rowSize * picture.Height * 4 / 3); // a texture adds its smaller copies
    for (int y = 0; y < picture.Height; ++y)
    {
        const std::uint8_t* row = static_cast<std::uint8_t*>(colours->pixels) + y * colours->pitch;
        picture.Pixels.insert(picture.Pixels.end(), row, row + rowSize);
    }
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
