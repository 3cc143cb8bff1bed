#pragma once

#include "engine/Type.h"
#include "ui/windows/WindowContracts.h"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>
#include <vector>

namespace ui
{

/// A type that a template is looked up by.
struct TemplateType
{
    std::type_index Id;
    bool (*IsOne)(const engine::Component&);

    template <class T>
    static TemplateType Of()
    {
        return {typeid(T),
            [](const engine::Component& part) { return dynamic_cast<const T*>(&part) != nullptr; }};
    }
};

/// Names templates: of windows' views, of windows that are their own view, and of anything else that a module
/// finds by type. An empty name is an empty place.
class UiSceneSettingsBase
{
public:
    using Name = std::string;

    virtual ~UiSceneSettingsBase() = default;

    virtual Name GetViewController(const TemplateType& type, bool isTablet) = 0;
    virtual Name GetPrefab(const TemplateType& type, bool isTablet) = 0;
    virtual Name GetView(const TemplateType& type, bool isTablet, VellScreenOrientation orientation) = 0;
    virtual bool ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet) = 0;
    virtual bool ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet) = 0;
    virtual bool ReplaceView(const TemplateType& type, const Name& name, bool isTablet) = 0;
    virtual std::vector<Name> GetAllVc(bool isTablet) = 0;
    virtual std::vector<Name> GetAllView(bool isTablet) = 0;
    virtual std::vector<Name> GetAllPrefabs(bool isTablet) = 0;
};

/// Templates for one kind of device.
struct DevicePrefabs
{
    std::vector<std::string> Windows;
    std::vector<std::string> ViewControllers;
    std::vector<std::string> UiPrefabs;
};

/// Looks into the templates themselves, which are loaded for it.
class UiSceneSettings final : public UiSceneSettingsBase
{
public:
    UiSceneSettings(DevicePrefabs phone, DevicePrefabs tablet)
        : m_devices{std::move(phone), std::move(tablet)}
    {
    }

    Name GetViewController(const TemplateType& type, bool isTablet) override;
    Name GetPrefab(const TemplateType& type, bool isTablet) override;
    Name GetView(const TemplateType& type, bool isTablet, VellScreenOrientation orientation) override;
    bool ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceView(const TemplateType& type, const Name& name, bool isTablet) override;
    std::vector<Name> GetAllVc(bool isTablet) override;
    std::vector<Name> GetAllView(bool isTablet) override;
    std::vector<Name> GetAllPrefabs(bool isTablet) override;

private:
    std::array<DevicePrefabs, 2> m_devices;
};

/// Knows each template's type by name and loads it only when it is used.
class UiSceneSettingsLazy final : public UiSceneSettingsBase
{
public:
    struct ViewData
    {
        std::string Object;
        /// Of the component that the template is looked up by, as files name it.
        std::string TypeStr;
        VellScreenOrientation Orientation = VellScreenOrientation::Everything;

        bool IsSuitable(const TemplateType& type) const;
    };
    struct DevicePrefabsLazy
    {
        std::vector<ViewData> Views;
        std::vector<ViewData> ViewControllers;
        std::vector<ViewData> Objects;
    };

    UiSceneSettingsLazy(DevicePrefabsLazy phone, DevicePrefabsLazy tablet)
        : m_devices{std::move(phone), std::move(tablet)}
    {
    }

    Name GetViewController(const TemplateType& type, bool isTablet) override;
    Name GetPrefab(const TemplateType& type, bool isTablet) override;
    Name GetView(const TemplateType& type, bool isTablet, VellScreenOrientation orientation) override;
    bool ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceView(const TemplateType& type, const Name& name, bool isTablet) override;
    std::vector<Name> GetAllVc(bool isTablet) override;
    std::vector<Name> GetAllView(bool isTablet) override;
    std::vector<Name> GetAllPrefabs(bool isTablet) override;

private:
    using List = std::vector<ViewData> DevicePrefabsLazy::*;

    Name Find(List list, const TemplateType& type, bool isTablet) const;
    bool Replace(List list, const TemplateType& type, const Name& name, bool isTablet);
    std::vector<Name> All(List list, bool isTablet) const;

    std::array<DevicePrefabsLazy, 2> m_devices;
};

/// Several settings as one, asked in order.
class UiSceneSettingsAggregate final : public UiSceneSettingsBase
{
public:
    explicit UiSceneSettingsAggregate(std::vector<std::shared_ptr<UiSceneSettingsBase>> members)
        : m_members(std::move(members))
    {
    }

    Name GetViewController(const TemplateType& type, bool isTablet) override;
    Name GetPrefab(const TemplateType& type, bool isTablet) override;
    Name GetView(const TemplateType& type, bool isTablet, VellScreenOrientation orientation) override;
    bool ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet) override;
    bool ReplaceView(const TemplateType& type, const Name& name, bool isTablet) override;
    std::vector<Name> GetAllVc(bool isTablet) override;
    std::vector<Name> GetAllView(bool isTablet) override;
    std::vector<Name> GetAllPrefabs(bool isTablet) override;

private:
    template <class Ask>
    Name First(Ask ask) const;
    template <class Ask>
    bool Any(Ask ask) const;
    template <class Ask>
    std::vector<Name> Join(Ask ask) const;

    std::vector<std::shared_ptr<UiSceneSettingsBase>> m_members;
};

} // namespace ui
