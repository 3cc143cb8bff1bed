#include "localization/fonts/SdfFontsController.h"

#include <algorithm>

namespace localization
{

SdfFontsController::SdfFontsController(
    LocalizationControllerBase& localization, SdfFontsControllerSettings settings, IFontBundles* bundles)
    : m_localization(localization), m_fontsProvider(std::move(settings), bundles)
{
}

void SdfFontsController::Initialize()
{
    BecomeInstance();
    InitializeForModule();
}

void SdfFontsController::InitializeForModule()
{
    m_fontUpdated =
        m_fontsProvider.FontsUpdated.Subscribe([this](const SdfFontFileMeta& meta) { OnFontUpdated(meta); });
    m_languageChanged = m_localization.OnLanguageChange.Subscribe([this] { OnLanguageChanged(); });
    OnLanguageChanged();
}

const SdfFont* SdfFontsController::GetFont(ProjectFontStyle fontStyle) const
{
    const auto found = std::ranges::find(m_currentFontFile, fontStyle, &SdfFont::Style);
    return found == m_currentFontFile.end() ? nullptr : &*found;
}

void SdfFontsController::OnLanguageChanged()
{
    const auto* meta = m_fontsProvider.SelectFontFileMeta(m_localization.Provider().GetActualCode());
    if (m_currentMeta == meta) return;

    m_currentMeta = meta;
    TakeFonts();
}

void SdfFontsController::OnFontUpdated(const SdfFontFileMeta& meta)
{
    if (m_currentMeta == &meta) TakeFonts();
}

void SdfFontsController::TakeFonts()
{
    m_currentFontFile =
        m_fontsProvider.GetFontFile(*m_currentMeta, m_localization.Provider().GetActualLanguage());
    InvokeFontsUpdated();
}

} // namespace localization
