#include "localization/fonts/SdfFontsProvider.h"

#include "core/bundles/BundleText.h"
#include "engine/Host.h"
#include "engine/canvas/LetterPage.h"
#include "localization/LocalizationReport.h"

#include <fmt/format.h>

#include <algorithm>

namespace localization
{

SdfFontsProvider::SdfFontsProvider(SdfFontsControllerSettings settings, IFontBundles* bundles)
    : m_settings(std::move(settings)), m_bundles(bundles)
{
}

SdfFontFile SdfFontsProvider::GetFontFile(const SdfFontFileMeta* meta, std::string_view language)
{
    if (meta && m_bundles && !meta->KavsLink.empty())
        if (auto downloaded = TakeDownloaded(*meta, language)) return std::move(*downloaded);

    return MakeFontFile(
        m_settings.BuiltIn, [&](const std::string& list) { return FindBuiltIn(list, language); });
}

engine::FontList SdfFontsProvider::FindBuiltIn(const std::string& list, std::string_view language) const
{
    return engine::Host::Current().State<engine::LetterPage>().Fonts.Find(list, language);
}

std::optional<SdfFontFile> SdfFontsProvider::TakeDownloaded(
    const SdfFontFileMeta& meta, std::string_view language)
{
    const std::string& link = meta.KavsLink;
    if (!m_bundles->IsResourceCached(link))
    {
        Fetch(meta);
        return {};
    }
    const auto path = m_bundles->GetResourcePath(link);
    if (!path) return {};
    if (auto file = ReadBundle(*path, language)) return file;

    m_bundles->InvalidateResource(link);
    ReportException(
        link, native_bridge::HandledExceptionReason::parse_error, {}, "Can't parse font bundle from KAVS");
    ++m_brokenBundles[link];
    Fetch(meta);
    return {};
}

std::optional<SdfFontFile> SdfFontsProvider::ReadBundle(
    const std::string& path, std::string_view language) const
{
    const auto bundle = core::ContentBundle::Open(path);
    if (!bundle) return {};

    return core::ReadBundleText(*bundle, "fonts",
        [&](const std::string& descriptions)
        {
            SdfFontFile file;
            for (const auto& [font, name] : ReadFontDescriptions(descriptions))
            {
                const auto face = bundle->Load<std::shared_ptr<const engine::FontFace>>(name);
                if (!face) throw std::runtime_error(fmt::format("The bundle lacks the font {}", name));
                // Letters that it lacks are written like other texts of this style.
                const auto usual = std::ranges::find(
                    m_settings.BuiltIn, font.Style, [](const auto& other) { return other.Font.Style; });
                file.push_back(font);
                file.back().Asset =
                    FindBuiltIn(usual == m_settings.BuiltIn.end() ? "Bold" : usual->AssetName, language);
                auto& faces = file.back().Asset.Faces;
                faces.insert(faces.begin(), *face);
            }
            return file;
        });
}

/// One that is broken may be so on the server: it is fetched once more in a run.
void SdfFontsProvider::Fetch(const SdfFontFileMeta& meta)
{
    constexpr int MostBroken = 2;
    if (m_brokenBundles[meta.KavsLink] >= MostBroken) return;

    // The answer may come inside the call, and is taken after it.
    m_bundles->GetResourcePathAsync(meta.KavsLink,
        [self = engine::ObjectRef(*this), &meta]
        {
            engine::Host::Current().Queue().Post(
                [self, &meta]
                {
                    if (self) self->FontsUpdated.Raise(meta);
                });
        });
}

} // namespace localization
