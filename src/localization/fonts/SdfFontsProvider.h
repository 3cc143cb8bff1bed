#pragma once

#include "engine/Event.h"
#include "engine/ObjectRef.h"
#include "localization/fonts/IFontBundles.h"
#include "localization/fonts/SdfFontsControllerSettings.h"

#include <map>

namespace localization
{

/// Finds the fonts of a set: the built-in ones, until those that are downloaded have arrived.
class SdfFontsProvider final : public engine::Living
{
public:
    SdfFontsProvider(SdfFontsControllerSettings settings, IFontBundles* bundles);

    /// The fonts of a set have arrived.
    engine::Event<SdfFontsProvider, const SdfFontFileMeta&> FontsUpdated;

    const SdfFontFileMeta* SelectFontFileMeta(std::string_view languageCode) const
    {
        return m_settings.SelectFontFileMeta(languageCode);
    }
    /// With the faces of a language ("zh") first. Without a set, the built-in fonts.
    SdfFontFile GetFontFile(const SdfFontFileMeta* meta, std::string_view language);

private:
    engine::FontList FindBuiltIn(const std::string& list, std::string_view language) const;
    std::optional<SdfFontFile> TakeDownloaded(const SdfFontFileMeta& meta, std::string_view language);
    std::optional<SdfFontFile> ReadBundle(const std::string& path, std::string_view language) const;
    void Fetch(const SdfFontFileMeta& meta);

    const SdfFontsControllerSettings m_settings;
    IFontBundles* m_bundles;
    std::map<std::string, int> m_brokenBundles;
};

} // namespace localization
