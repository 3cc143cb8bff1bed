#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Window.h"

#include <map>
#include <memory>

namespace engine
{

struct DeviceBin;

/// Draws lists into a picture of its own, which then appears in the window.
class Renderer
{
public:
    Renderer(Window& window, Vector2 size);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// Of the picture, in pixels; the window may be larger or smaller.
    Vector2 Size() const { return m_picture->Size(); }
    void SetSize(Vector2 size);
    /// What was drawn last. The next picture is another one.
    std::shared_ptr<Texture> TakePicture();

    /// `toPixels` leads from the world to the picture's pixels, counted from its lower left corner upwards.
    void Draw(const DrawList& list, const Matrix& toPixels) { Draw(list, toPixels, *m_picture); }
    /// Over what is there already.
    void Draw(const DrawList& list, const Matrix& toPixels, Texture& target);
    /// A whole new picture. Only the part that differs from the last one is drawn.
    void DrawAnew(const DrawList& list, const Matrix& toPixels, const Colour& background);
    /// The next one is drawn whole.
    void ForgetLast() { m_shownIn = 0; }
    void Clear(const Colour& colour) { Clear(*m_picture, colour); }
    void Clear(Texture& target, const Colour& colour = {0, 0, 0, 0});
    /// Whole and in its own shape; `beside` fills what the window has left over.
    void Show(const Colour& beside = {0, 0, 0, 1});
    /// Where it then lies in a window, in pixels from the lower left corner.
    static Rect PlaceInWindow(Vector2 picture, Vector2 window);

    Picture Read() { return Read(*m_picture); }
    Picture Read(Texture& target);
    /// Whether the device still holds what was drawn into this texture.
    bool Has(const Texture& target) const;

    /// Since the picture was last shown.
    int DrawCalls() const { return m_drawCalls; }

private:
    /// The window's context, which may be another one than at the last call.
    void Activate();
    void Begin();
    /// These parts, which don't overlap, over what is there already or over a background.
    void Draw(const DrawList& list, const Matrix& toPixels, Texture& target, std::span<const PixelRect> parts,
        const Colour* background);
    void Upload(const DrawList& list, const std::vector<std::uint32_t>& indices);
    void UploadCoordinates(const DrawList& list);
    const ShaderProgram& ProgramFor(const DrawList::Batch& batch);

    Window& m_window;
    int m_contextNumber = 0;
    std::shared_ptr<DeviceBin> m_bin;
    std::shared_ptr<Texture> m_picture;
    /// What was drawn anew, and the picture's edition since.
    DrawList m_shown;
    std::vector<std::uint64_t> m_shownSources;
    Matrix m_shownToPixels;
    std::uint64_t m_shownIn = 0;
    std::map<std::pair<std::string, ShaderProgram::Kind>, ShaderProgram> m_programs;
    /// Bound where a batch has none, in the shape of those that others have: the device would make its shader
    /// anew for another one.
    Texture m_noPage{TextureFormat::Colours, 3, 3};
    Texture m_noLetters{TextureFormat::Grey, 4, 4};
    std::uint32_t m_layout = 0;
    std::uint32_t m_vertices = 0;
    std::uint32_t m_coordinates = 0;
    std::uint32_t m_indices = 0;
    std::uint32_t m_masks = 0;
    int m_drawCalls = 0;
};

} // namespace engine
