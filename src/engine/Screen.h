#pragma once

#include "engine/Event.h"
#include "engine/Math.h"

#include <string>
#include <vector>

namespace engine
{

/// The device that is played on; its measures are those of the upright device, in pixels.
struct Device
{
    std::string Name = "phone";
    Vector2 Size{750, 1334};
    /// In canvas units, which are those of the world.
    Vector2 ReferenceSize{375, 667};
    float Dpi = 326;
    /// What notch and rounded corners leave free at the upper and the lower end.
    float TopInset = 0;
    float BottomInset = 0;

    static Device Phone() { return {}; }
    static Device Tablet() { return {"tablet", {1536, 2048}, {768, 1024}, 264}; }
};

enum class Orientation
{
    Portrait,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
};

/// The screen as it is held now.
class Screen
{
public:
    /// After size, safe area or orientation have changed.
    Event<Screen> Changed;

    const Device& Model() const { return m_device; }
    void SetModel(Device device);

    float Width() const { return m_size.X; }
    float Height() const { return m_size.Y; }
    Vector2 Size() const { return m_size; }
    float Dpi() const { return m_device.Dpi; }
    /// A screen that mayn't lie on its side is an upright one with room beside it, however wide it is.
    bool IsLandscape() const { return m_mayLieOnSide && m_size.X > m_size.Y; }
    /// The device is held in another way; the picture follows where it may.
    void Turn(Orientation orientation);
    /// Anywhere at first. A picture that is turned elsewhere goes to the first of them; with none it stays as
    /// it is.
    void AllowTurnsTo(std::vector<Orientation> orientations);
    /// A window that is drawn larger or smaller than the device.
    void Resize(Vector2 size);

    /// How many pixels a world unit takes. The device's reference size, turned with it, always fits in.
    float PixelsPerUnit() const { return ScaleFor(m_device.ReferenceSize); }
    Vector2 WorldSize() const { return m_size / PixelsPerUnit(); }
    /// The scale at which an upright size, turned with the device, just fits in.
    float ScaleFor(Vector2 uprightSize) const;
    /// From a place in pixels, counted from the lower left corner, to the world, whose origin is the middle.
    Vector2 ToWorld(Vector2 pixels) const { return (pixels - m_size / 2) / PixelsPerUnit(); }
    Vector2 ToPixels(Vector2 world) const { return world * PixelsPerUnit() + m_size / 2; }

    /// In pixels from the lower left corner.
    Rect SafeArea() const;

private:
    bool IsAllowed(Orientation orientation) const;
    void Show(Orientation orientation);
    void Update();

    Device m_device;
    Vector2 m_size = m_device.Size;
    Orientation m_held = Orientation::Portrait;
    Orientation m_orientation = Orientation::Portrait;
    bool m_mayLieOnSide = true;
    std::vector<Orientation> m_allowed{Orientation::Portrait, Orientation::PortraitUpsideDown,
        Orientation::LandscapeLeft, Orientation::LandscapeRight};
};

} // namespace engine
