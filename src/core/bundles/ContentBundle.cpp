#include "core/bundles/ContentBundle.h"

#include "engine/Host.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/draw/Texture.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

#include <set>

namespace core
{

std::shared_ptr<ContentBundle> ContentBundle::Open(const std::filesystem::path& file)
{
    platform::Bytes archive;
    if (const auto error = platform::CurrentFiles()->Read(file, archive))
    {
        engine::LogWarning(fmt::format("The bundle {} can't be read: {}", file.string(), error.message()));
        return nullptr;
    }
    return OpenBytes(archive);
}

std::shared_ptr<ContentBundle> ContentBundle::OpenBytes(platform::BytesView archive)
{
    try
    {
        return std::make_shared<ContentBundle>(BundleContent::Read(archive));
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("A damaged bundle: {}", error.what()));
        return nullptr;
    }
}

bool ContentBundle::Contains(std::string_view name) const
{
    const auto has = [&](const auto&... shelves) { return (shelves.contains(name) || ...); };
    return has(m_content.Pictures, m_content.Sounds, m_content.Fonts, m_content.Colours, m_content.Texts,
        m_content.Numbers, m_content.Positions);
}

std::vector<std::string> ContentBundle::Names() const
{
    std::vector<std::string> names;
    const auto add = [&](const auto& shelf)
    {
        for (const auto& [name, value] : shelf)
            names.push_back(name);
    };
    add(m_content.Pictures);
    add(m_content.Sounds);
    add(m_content.Fonts);
    add(m_content.Colours);
    add(m_content.Texts);
    add(m_content.Numbers);
    add(m_content.Positions);
    return names;
}

std::optional<engine::Sprite> ContentBundle::Take(BundleContent::Picture& picture)
{
    auto texture = picture.Unpacked ? std::exchange(picture.Unpacked, nullptr) : picture.Taken.lock();
    try
    {
        if (!texture || texture->IsDestroyed()) texture = engine::Texture::FromFile(picture.File);
        picture.Taken = texture;
        // Who fills a window twice drops it, and asks again within the frame.
        if (engine::Host* host = engine::Host::TryCurrent()) host->FreeLater(texture);
        return engine::Sprite(texture, picture.About);
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("The picture {} of a bundle: {}", picture.About.Name, error.what()));
        return {};
    }
}

void ContentBundle::LoadPicturesAhead()
{
    constexpr double Moment = 2; // seconds

    auto pictures = LoadAll<engine::Sprite>();
    for (const engine::Sprite& picture : pictures)
        picture.Page().LoadAhead();
    engine::Tween::Delay(Moment, [pictures = std::move(pictures)] {}).RealTime();
}

void ContentBundle::PutPicturesAside()
{
    for (auto& [name, picture] : m_content.Pictures)
    {
        picture.Unpacked.reset();
        if (const auto taken = picture.Taken.lock()) taken->PutAside();
    }
}

void ContentBundle::Close(Closing how)
{
    const BundleContent closed = std::exchange(m_content, {});
    if (how == Closing::KeepTaken) return;
    for (const auto& [name, picture] : closed.Pictures)
        if (const auto texture = picture.Taken.lock()) texture->Destroy();
}

} // namespace core
