#pragma once

#include "ui/windows/WindowType.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace ui
{

enum class TemplateKind
{
    View,           ///< of a window with a controller beside it
    ViewController, ///< a window that is its own view
    Prefab,         ///< anything else that a module finds by type
};

/// Which template is meant: the first of its list, for phones or for tablets, that has such a component.
struct TemplateQuery
{
    TemplateKind Kind;
    TemplateType Type;
    bool IsTablet;
    VellScreenOrientation Orientation = VellScreenOrientation::Everything;
};

/// Names templates. An empty name is an empty place.
class UiSceneSettingsBase
{
public:
    using Name = std::string;

    virtual ~UiSceneSettingsBase() = default;

    Name GetViewController(const TemplateType& type, bool isTablet)
    {
        return Find({TemplateKind::ViewController, type, isTablet});
    }
    Name GetPrefab(const TemplateType& type, bool isTablet)
    {
        return Find({TemplateKind::Prefab, type, isTablet});
    }
    Name GetView(const TemplateType& type, bool isTablet, VellScreenOrientation orientation)
    {
        return Find({TemplateKind::View, type, isTablet, orientation});
    }
    bool ReplacePrefab(const TemplateType& type, const Name& name, bool isTablet)
    {
        return Replace({TemplateKind::Prefab, type, isTablet}, name);
    }
    bool ReplaceViewController(const TemplateType& type, const Name& name, bool isTablet)
    {
        return Replace({TemplateKind::ViewController, type, isTablet}, name);
    }
    bool ReplaceView(const TemplateType& type, const Name& name, bool isTablet)
    {
        return Replace({TemplateKind::View, type, isTablet}, name);
    }
    std::vector<Name> GetAllVc(bool isTablet) { return All(TemplateKind::ViewController, isTablet); }
    std::vector<Name> GetAllView(bool isTablet) { return All(TemplateKind::View, isTablet); }
    std::vector<Name> GetAllPrefabs(bool isTablet) { return All(TemplateKind::Prefab, isTablet); }

    // What the questions above have in common.

    /// Looks among those for the other kind of device, too. Empty when there is none.
    virtual Name Find(const TemplateQuery& query) = 0;
    virtual bool Replace(const TemplateQuery& query, const Name& name) = 0;
    virtual std::vector<Name> All(TemplateKind kind, bool isTablet) = 0;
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

    Name Find(const TemplateQuery& query) override;
    bool Replace(const TemplateQuery& query, const Name& name) override;
    std::vector<Name> All(TemplateKind kind, bool isTablet) override;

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

    Name Find(const TemplateQuery& query) override;
    bool Replace(const TemplateQuery& query, const Name& name) override;
    std::vector<Name> All(TemplateKind kind, bool isTablet) override;

private:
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

    /// Views are asked for as a device that stands upright needs them.
    Name Find(const TemplateQuery& query) override;
    bool Replace(const TemplateQuery& query, const Name& name) override;
    std::vector<Name> All(TemplateKind kind, bool isTablet) override;

private:
    std::vector<std::shared_ptr<UiSceneSettingsBase>> m_members;
};

} // namespace ui
