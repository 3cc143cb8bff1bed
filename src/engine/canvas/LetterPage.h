#pragma once

#include "engine/draw/Texture.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/GlyphAtlas.h"

namespace engine
{

/// The fonts of the program, and the one texture that holds the letters of all its texts.
struct LetterPage
{
    LetterPage();

    /// Brings new letters onto the texture.
    void Update();

    FontLibrary Fonts;
    GlyphAtlas Atlas;
    engine::Texture Texture;
};

} // namespace engine
