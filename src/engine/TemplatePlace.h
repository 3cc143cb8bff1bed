#pragma once

#include "engine/Placement.h"

#include <nlohmann/json_fwd.hpp>

#include <string_view>

namespace pugi
{
class xml_node;
}

namespace engine
{

/// Where the designer drew an object of a template. Each object has a copy of its parent's, and hands it on
/// to its own children: boxes and places in the layout count from there.
class TemplatePlace
{
public:
    /// Whether this attribute of an object tells its place.
    static bool Knows(std::string_view attribute);

    /// From here on down, boxes are those of a layout file, or of the part to which `path` leads.
    void TakeLayout(const nlohmann::json& layout, std::string_view path);
    /// Puts an object where the attributes of its tag say.
    void Apply(const pugi::xml_node& tag, Placement& target);

private:
    void ApplySize(const pugi::xml_node& tag, Placement& target);
    void ApplyBox(const pugi::xml_node& tag, Placement& target);
    Rect ReadBox(std::string_view text) const;

    /// On the layout's screen, y downwards.
    Rect m_box;
    const nlohmann::json* m_layout = nullptr;
    Vector2 m_corner;
};

} // namespace engine
