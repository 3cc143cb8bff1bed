#include "shell/gallery/GalleryControls.h"

#include "engine/Type.h"
#include "engine/draw/Material.h"
#include "localization/TextOf.h"

namespace shell
{

using localization::TextOf;

void GalleryControls::Open()
{
    m_windows.OpenWith<ui::MeWindowController>(ui::MeWindowSettings{
        .AppStateSender = this, .TabBarButtons = {ui::TabBarButtonType::Main}, .ShouldReopenContent = true});
}

ui::MeWindowElements GalleryControls::GetElementsSettings()
{
    const auto page = [](const char* name, const char* icon, int group)
    {
        return ui::MeWindowElementSettings{.ControlTemplate = "me/button",
            .Name = fmt::format("{}Row", name),
            .Icon = icon,
            .LocalizationKeyTitle = fmt::format("gallery_{}", engine::ToLowerCase(name)),
            .GroupId = group,
            .ContentTemplate = fmt::format("gallery/{}", engine::ToLowerCase(name)),
            .LocalizationKeyContentTitle = fmt::format("gallery_{}", engine::ToLowerCase(name))};
    };
    ui::MeWindowElements elements;
    elements.List = {page("Tabs", "icon_daily", 1), page("Buttons", "icon_play", 1),
        page("Gradients", "icon_star", 1), page("Faces", "icon_social", 2)};
    auto awards = page("Awards", "icon_star", 2);
    awards.ContentTemplate = "awards/island";
    awards.LocalizationKeyTitle = awards.LocalizationKeyContentTitle = "um_awards_title";
    awards.IconBackColour = engine::Colour::FromHex(0xF6D593);
    elements.List.push_back(std::move(awards));
    elements.List.push_back({.ControlTemplate = "me/big_button",
        .Name = "MoreRow",
        .Icon = "icon_about",
        .LocalizationKeyTitle = "gallery_controls",
        .LocalizationKeySubtitle = "gallery_page",
        .GroupId = 2,
        .PressAction = [this]
        {
            m_hasMoreRows = !m_hasMoreRows;
            m_requestUpdate.Raise();
        }});
    elements.List.push_back({.ControlTemplate = "me/button",
        .Name = "ExtraRow",
        .Icon = "icon_help",
        .LocalizationKeyTitle = "settings_help",
        .GroupId = 2,
        .GetControlAvailability = [this] { return m_hasMoreRows; }});
    elements.Default = 0;
    return elements;
}

void GalleryTabs::OnInit(const std::any&)
{
    m_counted->Init({{{TextOf("common_done"), 3}, {TextOf("common_later"), 0}, {TextOf("common_ok"), 12}},
        [this](int index) { m_counted->SelectControl(index, true); }});
    m_counted->SelectControl(0, false);
    m_tabs->Init({{{TextOf("gallery_tabs")}, {TextOf("gallery_faces"), "3"}},
        [this](int index) { m_tabs->SelectControl(index, true); }});
}

void GalleryTabs::OnSubscribe()
{
    m_tabs->Subscribe();
    m_subscriptions.Listen(m_hideButton->Clicked,
        [this]
        {
            m_isHidden = !m_isHidden;
            m_counted->SetControlsItemState(1, !m_isHidden);
        });
}

void GalleryButtons::OnInit(const std::any&)
{
    using Layout = ui::VellBoosterButtonData::ButtonLayout;
    m_booster->SetData({.Amount = m_amount, .ShowAdOnZero = true});
    m_offer->SetData({.Layout = Layout::AdBackground, .Amount = 1, .AdIncreaseAmount = 3});
    m_toggle->On = TextOf("common_ok");
    m_toggle->Off = TextOf("common_later");
    m_toggle->UpdateState(false, true);
    m_percents->SetProgress(0.65f);
    m_seconds->Play(10, 3);
    m_sparks->Setup(1.5f);
}

void GalleryButtons::OnSubscribe()
{
    m_subscriptions.Listen(m_booster->Clicked,
        [this]
        {
            m_amount = m_amount == 0 ? 1500 : m_amount == 1500 ? 2 : m_amount - 1;
            m_booster->UpdateAmount(m_amount, m_amount > 2);
        });
    m_subscriptions.Listen(m_offer->Clicked, [this] { m_offer->UpdateAmount(0, false); });
    m_subscriptions.Listen(m_toggle->Clicked,
        [this]
        {
            m_toggle->UpdateState(!m_toggle->State(), false);
            m_sparks->PlayParticles(true);
        });
}

void GalleryGradients::OnInit(const std::any&)
{
    // Each colour as strong as a part of the picture's own.
    static const engine::Shader shader{"FourColours",
        "vec4 Shade(vec4 picture, vec4 tint)"
        "{"
        "    vec3 fourth = vec3(coordinates[0].a, coordinates[1].a, coordinates[2].a);"
        "    vec3 mixed = coordinates[0].rgb * picture.r + coordinates[1].rgb * picture.g"
        "        + coordinates[2].rgb * picture.b;"
        "    return vec4(mix(fourth * picture.a, mixed, 0.6), picture.a) * tint.a;"
        "}",
        true};
    m_fourColours->SetMaterial(std::make_shared<engine::Material>(shader));
}

void GalleryFaces::OnSubscribe()
{
    for (std::size_t i = 0; i < m_faces.size(); ++i)
        m_subscriptions.Listen(m_faces[i]->Clicked,
            [this, i]
            {
                m_emoji->Initialize({.EmojiId = int(i) + 1,
                    .Text = TextOf(fmt::format("gamescreen_congratulation{}", i + 1)),
                    .SubText = i % 2 == 0 ? TextOf("gallery_faces") : std::string()});
                m_emoji->PlayAnimation();
            });
}

} // namespace shell

template struct engine::Registered<shell::GalleryTabs>;
template struct engine::Registered<shell::GalleryButtons>;
template struct engine::Registered<shell::GalleryFaces>;
template struct engine::Registered<shell::GalleryGradients>;
