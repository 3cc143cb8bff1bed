#pragma once

#include "engine/canvas/Image.h"
#include "themes/components/ThemedComponent.h"

#include <string>

namespace themes
{

/// Themes one component: the one that it names, that of its object, or the first one below.
template <class T>
class ThemedSingleBase : public ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Key", &ThemedSingleBase::Key);
        type.Optional("Target", &ThemedSingleBase::m_target);
    }

    std::string Key;

protected:
    /// Null where there is none.
    T* FindTarget()
    {
        if (!m_target) m_target = Owner().template FindBelow<T>();
        return m_target.Get();
    }

private:
    engine::ObjectRef<T> m_target;
};

/// Gives a graphic the colour of a key.
class ThemedColorCommon : public ThemedSingleBase<engine::Graphic>
{
public:
    static void Describe(auto& type)
    {
        ThemedSingleBase::Describe(type);
        type("UseAlpha", &ThemedColorCommon::UseAlpha);
    }

    /// Else the graphic keeps its own.
    bool UseAlpha = true;

protected:
    void OnApply() override;
};

/// The same with the sprite of an image.
class ThemedSpriteCommon : public ThemedSingleBase<engine::Image>
{
public:
    static void Describe(auto& type)
    {
        ThemedSingleBase::Describe(type);
        type("UsePPU", &ThemedSpriteCommon::UsePPU);
    }

    /// Its borders too are as large as the theme says.
    bool UsePPU = false;

protected:
    void OnApply() override;
};

} // namespace themes
