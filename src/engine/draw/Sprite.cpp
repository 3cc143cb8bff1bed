#include "engine/draw/Sprite.h"

#include "engine/draw/Texture.h"

#include <stdexcept>

namespace engine
{

Sprite::Sprite(std::shared_ptr<Texture> page, Description description)
    : m_content(std::make_shared<Shared>(Shared{std::move(description), std::move(page)}))
{
    PixelRect& part = m_content->Part;
    if (part.IsEmpty()) part = {0, 0, m_content->Page->Width(), m_content->Page->Height()};
}

Sprite::operator bool() const
{
    return m_content && m_content->Page && !m_content->Page->IsDestroyed();
}

const Sprite::Shared& Sprite::Content() const
{
    if (!*this) throw std::logic_error("There is no picture");
    return *m_content;
}

Rect Sprite::Uv() const
{
    const PixelRect& part = Content().Part;
    const Vector2 page = Page().Size();
    return {part.X / page.X, part.Y / page.Y, part.Width / page.X, part.Height / page.Y};
}

void Sprite::Destroy() const
{
    if (*this && !Page().IsAsset()) m_content->Page.reset();
}

void Sprite::DestroyWithTexture() const
{
    if (*this) Page().Destroy();
}

} // namespace engine
