#include "shell/gallery/GalleryTexts.h"

#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "themes/ThemeManager.h"
#include "ui/kit/SheetTransitions.h"

namespace shell
{

using localization::LocalizationControllerBase;
using localization::TextOf;

void GalleryLanguage::OnEnabled()
{
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(
        [this] { LocalizationControllerBase::Instance()->SetLanguage(m_code); });
}

void GalleryTexts::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    ShowNumbers();
}

void GalleryTexts::ShowNumbers()
{
    m_number->SetText(LocalizationControllerBase::Instance()->NumberFormatter().FormatNumber(1'234'567));
    m_countdown->SetText(fmt::format("{}{} {:02}{}", m_secondsLeft / 60, TextOf("tournaments_active_timer_m"),
        m_secondsLeft % 60, TextOf("tournaments_active_timer_s")));
}

engine::Routine GalleryTexts::CountDown()
{
    while (m_secondsLeft > 0)
    {
        co_await engine::Seconds(1);
        --m_secondsLeft;
        ShowNumbers();
    }
}

void GalleryTexts::OnSubscribe()
{
    StopRoutines();
    StartRoutine(CountDown());
    m_darkToggle->Init(themes::ThemeManager::ThemeName() == "dark");
    m_subscriptions.Listen(
        m_darkToggle->Switched, [](bool isDark) { themes::ThemeManager::SetThemeStatic(isDark ? 1 : 0); });
    const auto close = [this] { Manager().Back(SheetGoes(Manager())); };
    m_subscriptions.Listen(m_doneButton->Clicked, close);
    Manager().SetOnEscape(close);
}

} // namespace shell

template struct engine::Registered<shell::GalleryLanguage>;
template struct engine::Registered<shell::GalleryTexts>;
