#pragma once

#include "engine/canvas/Image.h"
#include "themes/components/ThemedComponent.h"

#include <string>

namespace themes
{

/// Gives a graphic the colour of a key: the one that it names, that of its object, or the first one below.
class ThemedColorCommon : public ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Graphic", &ThemedColorCommon::Graphic);
        type("Key", &ThemedColorCommon::Key);
        type("UseAlpha", &ThemedColorCommon::UseAlpha);
    }

    engine::ObjectRef<engine::Graphic> Graphic;
    std::string Key;
    /// Else the graphic keeps its own.
    bool UseAlpha = true;

protected:
    void OnApply() override;
};

/// The same with the sprite of an image.
class ThemedSpriteCommon : public ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Key", &ThemedSpriteCommon::Key);
        type("Image", &ThemedSpriteCommon::Image);
        type("UsePPU", &ThemedSpriteCommon::UsePPU);
    }

    std::string Key;
    engine::ObjectRef<engine::Image> Image;
    /// Its borders too are as large as the theme says.
    bool UsePPU = false;

protected:
    void OnApply() override;
};

} // namespace themes
