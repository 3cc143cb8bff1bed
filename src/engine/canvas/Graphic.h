#pragma once

#include "engine/Component.h"
#include "engine/Tinted.h"

namespace engine
{

class Material;
struct GraphicMesh;

/// Something drawn in the rectangle of its object.
class Graphic : public Component, public ITinted, public IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("Colour", &Graphic::m_colour);
        type("TakesTouches", &Graphic::m_takesTouches);
    }

    Colour GetColour() const override { return m_colour; }
    void SetColour(Colour colour) override;

    /// Of the control that it belongs to, multiplied with its own colour.
    Colour StateColour() const { return m_stateColour; }
    void SetStateColour(Colour colour);
    /// What it is drawn with.
    Colour ShownColour() const { return m_colour * m_stateColour; }

    /// On a canvas it stops touches from reaching what lies behind.
    bool TakesTouches() const { return m_takesTouches; }
    void SetTakesTouches(bool takesTouches) { m_takesTouches = takesTouches; }
    /// In the object's own coordinates.
    virtual bool IsHitAt(Vector2 place) const;

    /// Adds its vertices, with the tint that the mesh asks for.
    virtual void Draw(GraphicMesh& mesh) = 0;
    /// How surfaces get their colour; none is the ordinary way. It is the graphic's own: others may share it.
    const std::shared_ptr<engine::Material>& Material() const { return m_material; }
    void SetMaterial(std::shared_ptr<engine::Material> material);
    void JoinPainting(PaintWalk& walk) override;
    /// It is drawn anew.
    void MarkDirty();
    void OnRecoloured() override { MarkDirty(); }

protected:
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }

private:
    Colour m_colour;
    Colour m_stateColour;
    bool m_takesTouches = true;
    std::shared_ptr<engine::Material> m_material;
};

/// Takes touches and draws nothing.
class TouchArea final : public Graphic
{
public:
    void Draw(GraphicMesh&) override {}
};

} // namespace engine
