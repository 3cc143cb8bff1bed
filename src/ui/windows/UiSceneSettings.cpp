#include "ui/windows/UiSceneSettings.h"

#include "engine/Host.h"
#include "engine/Template.h"
#include "ui/windows/AbstractWindowView.h"

namespace ui
{

namespace
{

using SettingsNames = std::vector<std::string>;

const engine::Component* SettingsPartOf(const std::string& name, const TemplateType& type)
{
    if (name.empty()) return nullptr;
    for (const auto& part : engine::SampleOf(name).Components())
        if (type.IsOne(*part)) return part.get();
    return nullptr;
}

template <class IsWanted>
std::string* SettingsFind(SettingsNames& names, const TemplateType& type, IsWanted isWanted)
{
    for (std::string& name : names)
        if (const engine::Component* part = SettingsPartOf(name, type); part && isWanted(*part)) return &name;
    return nullptr;
}

bool SettingsTakeAny(const engine::Component&)
{
    return true;
}

bool SettingsReplace(std::string* place, const std::string& name)
{
    if (place) *place = name;
    return place != nullptr;
}

SettingsNames SettingsWithoutGaps(SettingsNames names)
{
    std::erase(names, std::string());
    return names;
}

} // namespace

std::string UiSceneSettings::GetView(
    const TemplateType& type, bool isTablet, VellScreenOrientation orientation)
{
    const auto serves = [&](const engine::Component& part)
    {
        const auto* view = dynamic_cast<const AbstractWindowView*>(&part);
        return view && Covers(view->Orientation(), orientation);
    };
    for (const bool isOwn : {true, false})
    {
        auto& windows = m_devices[isTablet == isOwn].Windows;
        if (const auto* name = SettingsFind(windows, type, serves)) return *name;
        if (const auto* name = SettingsFind(windows, type, SettingsTakeAny)) return *name;
    }
    return {};
}

std::string UiSceneSettings::GetViewController(const TemplateType& type, bool isTablet)
{
    for (const bool isOwn : {true, false})
        if (const auto* name =
                SettingsFind(m_devices[isTablet == isOwn].ViewControllers, type, SettingsTakeAny))
            return *name;
    return {};
}

std::string UiSceneSettings::GetPrefab(const TemplateType& type, bool isTablet)
{
    for (const bool isOwn : {true, false})
        if (const auto* name = SettingsFind(m_devices[isTablet == isOwn].UiPrefabs, type, SettingsTakeAny))
            return *name;
    return {};
}

bool UiSceneSettings::ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet)
{
    const auto isExact = [&](const engine::Component& part) { return type.Id == typeid(part); };
    return SettingsReplace(SettingsFind(m_devices[isTablet].UiPrefabs, type, isExact), name);
}

bool UiSceneSettings::ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet)
{
    return SettingsReplace(SettingsFind(m_devices[isTablet].ViewControllers, type, SettingsTakeAny), name);
}

bool UiSceneSettings::ReplaceView(const TemplateType& type, const Name& name, bool isTablet)
{
    return SettingsReplace(SettingsFind(m_devices[isTablet].Windows, type, SettingsTakeAny), name);
}

SettingsNames UiSceneSettings::GetAllVc(bool isTablet)
{
    return SettingsWithoutGaps(m_devices[isTablet].ViewControllers);
}

SettingsNames UiSceneSettings::GetAllView(bool isTablet)
{
    return SettingsWithoutGaps(m_devices[isTablet].Windows);
}

SettingsNames UiSceneSettings::GetAllPrefabs(bool isTablet)
{
    return SettingsWithoutGaps(m_devices[isTablet].UiPrefabs);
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

std::string UiSceneSettingsLazy::Find(List list, const TemplateType& type, bool isTablet) const
{
    for (const bool isOwn : {true, false})
        for (const ViewData& data : m_devices[isTablet == isOwn].*list)
            if (data.IsSuitable(type)) return data.Object;
    return {};
}

bool UiSceneSettingsLazy::Replace(List list, const TemplateType& type, const Name& name, bool isTablet)
{
    for (ViewData& data : m_devices[isTablet].*list)
        if (data.IsSuitable(type)) return SettingsReplace(&data.Object, name);
    return false;
}

SettingsNames UiSceneSettingsLazy::All(List list, bool isTablet) const
{
    SettingsNames names;
    for (const ViewData& data : m_devices[isTablet].*list)
        names.push_back(data.Object);
    return names;
}

std::string UiSceneSettingsLazy::GetViewController(const TemplateType& type, bool isTablet)
{
    return Find(&DevicePrefabsLazy::ViewControllers, type, isTablet);
}

std::string UiSceneSettingsLazy::GetPrefab(const TemplateType& type, bool isTablet)
{
    return Find(&DevicePrefabsLazy::Objects, type, isTablet);
}

std::string UiSceneSettingsLazy::GetView(const TemplateType& type, bool isTablet, VellScreenOrientation)
{
    return Find(&DevicePrefabsLazy::Views, type, isTablet);
}

bool UiSceneSettingsLazy::ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet)
{
    return Replace(&DevicePrefabsLazy::Objects, type, name, isTablet);
}

bool UiSceneSettingsLazy::ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet)
{
    return Replace(&DevicePrefabsLazy::ViewControllers, type, name, isTablet);
}

bool UiSceneSettingsLazy::ReplaceView(const TemplateType& type, const Name& name, bool isTablet)
{
    return Replace(&DevicePrefabsLazy::Views, type, name, isTablet);
}

SettingsNames UiSceneSettingsLazy::GetAllVc(bool isTablet)
{
    return All(&DevicePrefabsLazy::ViewControllers, isTablet);
}

SettingsNames UiSceneSettingsLazy::GetAllView(bool isTablet)
{
    return All(&DevicePrefabsLazy::Views, isTablet);
}

SettingsNames UiSceneSettingsLazy::GetAllPrefabs(bool isTablet)
{
    return All(&DevicePrefabsLazy::Objects, isTablet);
}

template <class Ask>
std::string UiSceneSettingsAggregate::First(Ask ask) const
{
    for (const auto& member : m_members)
        if (member)
            if (Name name = ask(*member); !name.empty()) return name;
    return {};
}

template <class Ask>
bool UiSceneSettingsAggregate::Any(Ask ask) const
{
    return std::ranges::any_of(m_members, [&](const auto& member) { return member && ask(*member); });
}

template <class Ask>
SettingsNames UiSceneSettingsAggregate::Join(Ask ask) const
{
    SettingsNames all;
    for (const auto& member : m_members)
        if (member) std::ranges::move(ask(*member), std::back_inserter(all));
    return all;
}

std::string UiSceneSettingsAggregate::GetViewController(const TemplateType& type, bool isTablet)
{
    return First([&](auto& member) { return member.GetViewController(type, isTablet); });
}

std::string UiSceneSettingsAggregate::GetPrefab(const TemplateType& type, bool isTablet)
{
    return First([&](auto& member) { return member.GetPrefab(type, isTablet); });
}

std::string UiSceneSettingsAggregate::GetView(const TemplateType& type, bool isTablet, VellScreenOrientation)
{
    return First(
        [&](auto& member) { return member.GetView(type, isTablet, VellScreenOrientation::Portrait); });
}

bool UiSceneSettingsAggregate::ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet)
{
    return Any([&](auto& member) { return member.ReplacePrefab(type, name, isTablet); });
}

bool UiSceneSettingsAggregate::ReplaceViewController(
    const TemplateType& type, const Name& name, bool isTablet)
{
    return Any([&](auto& member) { return member.ReplaceViewController(type, name, isTablet); });
}

bool UiSceneSettingsAggregate::ReplaceView(const TemplateType& type, const Name& name, bool isTablet)
{
    return Any([&](auto& member) { return member.ReplaceView(type, name, isTablet); });
}

SettingsNames UiSceneSettingsAggregate::GetAllVc(bool isTablet)
{
    return Join([&](auto& member) { return member.GetAllVc(isTablet); });
}

SettingsNames UiSceneSettingsAggregate::GetAllView(bool isTablet)
{
    return Join([&](auto& member) { return member.GetAllView(isTablet); });
}

SettingsNames UiSceneSettingsAggregate::GetAllPrefabs(bool isTablet)
{
    return Join([&](auto& member) { return member.GetAllPrefabs(isTablet); });
}

} // namespace ui
