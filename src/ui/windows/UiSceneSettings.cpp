#include "ui/windows/UiSceneSettings.h"

#include "engine/Host.h"
#include "engine/Template.h"
#include "ui/windows/AbstractWindowView.h"

namespace ui
{

namespace
{

template <class Lists>
auto& SettingsList(TemplateKind kind, Lists& device)
{
    auto& [views, viewControllers, prefabs] = device;
    return kind == TemplateKind::View ? views : kind == TemplateKind::Prefab ? prefabs : viewControllers;
}

template <class IsWanted>
std::string* SettingsFind(std::vector<std::string>& names, const TemplateType& type, IsWanted isWanted)
{
    for (std::string& name : names)
    {
        if (name.empty()) continue;
        const auto& parts = engine::SampleOf(name).Components();
        const auto part = std::ranges::find_if(parts, [&](const auto& each) { return type.IsOne(*each); });
        if (part != parts.end() && isWanted(**part)) return &name;
    }
    return nullptr;
}

} // namespace

std::string UiSceneSettings::Find(const TemplateQuery& query)
{
    const auto serves = [&](const engine::Component& part)
    {
        const auto* view = dynamic_cast<const AbstractWindowView*>(&part);
        return view && Covers(view->Orientation(), query.Orientation);
    };
    const auto isAny = [](const engine::Component&) { return true; };
    for (const bool isOwn : {true, false})
    {
        auto& names = SettingsList(query.Kind, m_devices[query.IsTablet == isOwn]);
        if (const auto* name = SettingsFind(names, query.Type, serves)) return *name;
        if (const auto* name = SettingsFind(names, query.Type, isAny)) return *name;
    }
    return {};
}

bool UiSceneSettings::Replace(const TemplateQuery& query, const Name& name)
{
    const auto fits = [&](const engine::Component& part)
    { return query.Kind != TemplateKind::Prefab || query.Type.Id == typeid(part); };
    auto* place = SettingsFind(SettingsList(query.Kind, m_devices[query.IsTablet]), query.Type, fits);
    if (place) *place = name;
    return place != nullptr;
}

std::vector<std::string> UiSceneSettings::All(TemplateKind kind, bool isTablet)
{
    std::vector<Name> names = SettingsList(kind, m_devices[isTablet]);
    std::erase(names, Name());
    return names;
}

bool UiSceneSettingsLazy::ViewData::IsSuitable(const TemplateType& type) const
{
    const auto* stored = engine::ComponentType::Named(TypeStr);
    if (Object.empty() || !stored) return false;
    if (stored->Id == type.Id) return true;

    // The stored type may also be a base of the one that is asked for.
    const auto* asked = engine::ComponentType::Of(type.Id);
    return asked && stored->Holds(*asked->Make());
}

std::string UiSceneSettingsLazy::Find(const TemplateQuery& query)
{
    for (const bool isOwn : {true, false})
        for (const ViewData& data : SettingsList(query.Kind, m_devices[query.IsTablet == isOwn]))
            if (data.IsSuitable(query.Type)) return data.Object;
    return {};
}

bool UiSceneSettingsLazy::Replace(const TemplateQuery& query, const Name& name)
{
    for (ViewData& data : SettingsList(query.Kind, m_devices[query.IsTablet]))
        if (data.IsSuitable(query.Type))
        {
            data.Object = name;
            return true;
        }
    return false;
}

std::vector<std::string> UiSceneSettingsLazy::All(TemplateKind kind, bool isTablet)
{
    std::vector<Name> names;
    for (const ViewData& data : SettingsList(kind, m_devices[isTablet]))
        names.push_back(data.Object);
    return names;
}

std::string UiSceneSettingsAggregate::Find(const TemplateQuery& query)
{
    TemplateQuery upright = query;
    upright.Orientation = VellScreenOrientation::Portrait;
    for (const auto& member : m_members)
        if (Name name = member ? member->Find(upright) : ""; !name.empty()) return name;
    return {};
}

bool UiSceneSettingsAggregate::Replace(const TemplateQuery& query, const Name& name)
{
    return std::ranges::any_of(
        m_members, [&](const auto& member) { return member && member->Replace(query, name); });
}

std::vector<std::string> UiSceneSettingsAggregate::All(TemplateKind kind, bool isTablet)
{
    std::vector<Name> all;
    for (const auto& member : m_members)
        if (member) std::ranges::move(member->All(kind, isTablet), std::back_inserter(all));
    return all;
}

} // namespace ui
