#pragma once

#include "core/bundles/BundleContent.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace core
{

/// An archive of pictures, sounds, fonts and single values that came with the program or was downloaded; its
/// form is told at `BundleContent`. What is taken out is an `engine::Sprite`, a `std::shared_ptr<const
/// engine::AudioClip>` or `<const engine::FontFace>`, an `engine::Colour`, a `std::string`, a `double` or an
/// `engine::Vector2`. It goes on working when the bundle is closed. Main thread only.
class ContentBundle
{
public:
    /// Null, and a warning in the log, when the file isn't there or is damaged. `BundleOpening` does the same
    /// without holding up a frame.
    static std::shared_ptr<ContentBundle> Open(const std::filesystem::path& file);
    static std::shared_ptr<ContentBundle> OpenBytes(platform::BytesView archive);

    explicit ContentBundle(BundleContent content) : m_content(std::move(content)) {}

    /// Of any type.
    bool Contains(std::string_view name) const;
    std::vector<std::string> Names() const;

    /// None when there is nothing of this name and type, or when it is damaged.
    template <class T>
    std::optional<T> Load(std::string_view name)
    {
        auto& shelf = Shelf<T>();
        const auto found = shelf.find(name);
        return found == shelf.end() ? std::optional<T>() : Take(found->second);
    }
    /// Sorted by their names.
    template <class T>
    std::vector<T> LoadAll()
    {
        std::vector<T> all;
        for (auto& [name, value] : Shelf<T>())
            if (std::optional<T> taken = Take(value)) all.push_back(std::move(*taken));
        return all;
    }

    /// Begins to unpack all pictures beside the main thread, for who is about to show them. Of those that
    /// nobody has taken a moment later, none stays in memory.
    void LoadPicturesAhead();
    /// For who has left what they are on: they need no memory until they are seen again.
    void PutPicturesAside();

    enum class Closing
    {
        KeepTaken,
        Everything, ///< pictures that were taken read as empty from now on
    };
    /// It is empty afterwards. Without this call it closes with its last user, and keeps what was taken.
    void Close(Closing how);

private:
    template <class T>
    auto& Shelf()
    {
        if constexpr (std::is_same_v<T, engine::Sprite>)
            return m_content.Pictures;
        else if constexpr (std::is_same_v<T, std::shared_ptr<const engine::AudioClip>>)
            return m_content.Sounds;
        else if constexpr (std::is_same_v<T, std::shared_ptr<const engine::FontFace>>)
            return m_content.Fonts;
        else if constexpr (std::is_same_v<T, engine::Colour>)
            return m_content.Colours;
        else if constexpr (std::is_same_v<T, std::string>)
            return m_content.Texts;
        else if constexpr (std::is_same_v<T, double>)
            return m_content.Numbers;
        else
        {
            static_assert(std::is_same_v<T, engine::Vector2>, "Bundles hold nothing of this type");
            return m_content.Positions;
        }
    }

    template <class T>
    static std::optional<T> Take(const T& value)
    {
        return value;
    }
    static std::optional<engine::Sprite> Take(BundleContent::Picture& picture);

    BundleContent m_content;
};

} // namespace core
