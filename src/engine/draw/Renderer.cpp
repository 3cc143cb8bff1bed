#include "engine/draw/Renderer.h"

#include "engine/draw/DeviceTexture.h"
#include "engine/draw/DrawPlan.h"

#include <GLES3/gl3.h>

#include <cmath>
#include <cstddef>

namespace engine
{

namespace
{

void DescribeFloats(int place, int count, std::size_t offset)
{
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offset));
}

void DescribeColour(int place, std::size_t offset)
{
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(
        place, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), reinterpret_cast<void*>(offset));
}

void DescribeNumbers(int place, int count, GLenum type, std::size_t offset)
{
    glEnableVertexAttribArray(place);
    glVertexAttribIPointer(place, count, type, sizeof(Vertex), reinterpret_cast<void*>(offset));
}

/// In the order of the shader's inputs.
void DescribeVertex()
{
    static_assert(offsetof(Vertex, HalfBox) == offsetof(Vertex, InBox) + sizeof(Vector2));
    static_assert(offsetof(Vertex, Softness) == offsetof(Vertex, Radius) + sizeof(float));
    static_assert(offsetof(Vertex, IsAdditive) == offsetof(Vertex, Kind) + 1);
    DescribeFloats(0, 2, offsetof(Vertex, Position));
    DescribeFloats(1, 2, offsetof(Vertex, Uv));
    DescribeColour(2, offsetof(Vertex, Tint));
    DescribeFloats(3, 4, offsetof(Vertex, InBox));
    DescribeFloats(4, 2, offsetof(Vertex, Radius));
    DescribeNumbers(5, 1, GL_UNSIGNED_SHORT, offsetof(Vertex, Mask));
    DescribeNumbers(6, 2, GL_UNSIGNED_BYTE, offsetof(Vertex, Kind));
}

constexpr int CoordinatePlaces[] = {7, 8, 9};

void DescribeCoordinates()
{
    for (const int place : CoordinatePlaces)
    {
        const std::size_t offset =
            std::size_t(place - CoordinatePlaces[0]) * sizeof(MoreCoordinates::value_type);
        glVertexAttribPointer(
            place, 4, GL_FLOAT, GL_FALSE, sizeof(MoreCoordinates), reinterpret_cast<void*>(offset));
    }
}

void CutTo(const PixelRect& part)
{
    glScissor(part.X, part.Y, part.Width, part.Height);
}

/// Those that overlap or lie near each other become one, since each takes some time by itself.
void Include(std::vector<PixelRect>& parts, PixelRect added)
{
    constexpr int AsMuchAsPixels = 100 * 100;
    const auto area = [](const PixelRect& part) { return part.Width * part.Height; };
    const auto isNear = [&](const PixelRect& part)
    {
        return !part.Within(added).IsEmpty() ||
               area(part.Including(added)) < area(part) + area(added) + AsMuchAsPixels;
    };
    for (auto near = parts.begin(); (near = std::ranges::find_if(parts, isNear)) != parts.end();)
    {
        added = added.Including(*near);
        parts.erase(near);
    }
    parts.push_back(added);
}

void Fill(const Colour& colour)
{
    glClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
    glClear(GL_COLOR_BUFFER_BIT);
}

template <class T>
void FillBuffer(GLenum buffer, const std::vector<T>& content)
{
    glBufferData(buffer, GLsizeiptr(content.size() * sizeof(T)), content.data(), GL_STREAM_DRAW);
}

} // namespace

Renderer::Renderer(Window& window, Vector2 size) : m_window(window)
{
    Activate();
    SetSize(size);
}

void Renderer::Activate()
{
    m_window.Activate();
    if (m_contextNumber != m_window.ContextNumber()) Begin();
}

/// In a new context, which holds nothing yet. Textures notice by their bin that theirs has gone.
void Renderer::Begin()
{
    m_contextNumber = m_window.ContextNumber();
    m_bin = std::make_shared<DeviceBin>();
    m_programs.clear();
    ForgetLast();

    glGenVertexArrays(1, &m_layout);
    glGenBuffers(1, &m_vertices);
    glGenBuffers(1, &m_coordinates);
    glGenBuffers(1, &m_indices);
    glBindVertexArray(m_layout);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
    DescribeVertex();
    glBindBuffer(GL_ARRAY_BUFFER, m_coordinates);
    DescribeCoordinates();

    // The masks stay bound to their own unit, and the page's is the active one.
    glGenTextures(1, &m_masks);
    glActiveTexture(GL_TEXTURE0 + ShaderProgram::MasksUnit);
    glBindTexture(GL_TEXTURE_2D, m_masks);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    glActiveTexture(GL_TEXTURE0 + ShaderProgram::PageUnit);

    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Renderer::~Renderer()
{
    m_window.Activate();
    m_programs.clear();
    m_picture.reset();
    m_noPage.Destroy();
    m_noLetters.Destroy();
    m_bin->Empty();
    glDeleteTextures(1, &m_masks);
    glDeleteBuffers(1, &m_vertices);
    glDeleteBuffers(1, &m_coordinates);
    glDeleteBuffers(1, &m_indices);
    glDeleteVertexArrays(1, &m_layout);
}

void Renderer::SetSize(Vector2 size)
{
    if (!m_picture || Size() != size) m_picture = Texture::MakeTarget(int(size.X), int(size.Y));
}

std::shared_ptr<Texture> Renderer::TakePicture()
{
    auto taken = std::exchange(m_picture, nullptr);
    SetSize(taken->Size());
    return taken;
}

void Renderer::DrawAnew(const DrawList& list, const Matrix& toPixels, const Colour& background)
{
    Activate();
    std::vector<std::uint64_t> sources = list.Sources();
    const bool isKnown = m_shownIn == m_picture->Edition() && m_shownToPixels == toPixels;
    const auto changed = isKnown ? list.DifferenceFrom(m_shown, sources, m_shownSources) : std::nullopt;
    const PixelRect whole{0, 0, m_picture->Width(), m_picture->Height()};
    std::vector<PixelRect> parts;
    if (!changed) parts.push_back(whole);
    for (const Rect& world : changed.value_or(std::vector<Rect>()))
    {
        const PixelRect part = DrawPlan::PixelsOf(world, toPixels, whole.Height).Within(whole);
        if (!part.IsEmpty()) Include(parts, part);
    }
    if (parts.empty()) return;

    Draw(list, toPixels, *m_picture, parts, &background);
    m_shown = list;
    m_shownSources = std::move(sources);
    m_shownToPixels = toPixels;
    m_shownIn = m_picture->Edition();
}

void Renderer::Draw(const DrawList& list, const Matrix& toPixels, Texture& target)
{
    Draw(list, toPixels, target, std::array{PixelRect{0, 0, target.Width(), target.Height()}}, nullptr);
}

void Renderer::Draw(const DrawList& list, const Matrix& toPixels, Texture& target,
    std::span<const PixelRect> parts, const Colour* background)
{
    Activate();
    m_bin->Empty();
    // Pages that come now know only then through which of their parts nothing is seen.
    for (const DrawList::Batch& batch : list.m_batches)
        if (batch.Page && !DeviceTexture::IsStored(*batch.Page, m_bin))
            DeviceTexture::Bind(batch.Page, m_bin);
    const PixelRect whole{0, 0, target.Width(), target.Height()};
    const DrawPlan plan(list, toPixels, whole, parts, background);
    if (plan.Steps().empty() && plan.Fillings().empty()) return;

    DeviceTexture::BindAsTarget(target, m_bin);
    Upload(list, plan.Indices());
    glViewport(0, 0, target.Width(), target.Height());
    glEnable(GL_SCISSOR_TEST);
    for (const DrawPlan::Filling& filling : plan.Fillings())
    {
        CutTo(filling.Part);
        Fill(filling.Colour);
    }

    // The picture's first row is its upper one, while the device's first row is the lower one.
    const Vector2 size = target.Size();
    const Matrix toClip = Matrix{2 / size.X, 0, 0, -2 / size.Y, -1, 1} * toPixels;
    const float pixelsPerUnit = std::sqrt(std::abs(toPixels.Determinant()));
    const DrawList::Batch* batch = nullptr;
    const ShaderProgram* program = nullptr;
    for (const DrawPlan::Step& step : plan.Steps())
    {
        if (step.Batch != std::exchange(batch, step.Batch))
        {
            program = &ProgramFor(*batch);
            program->Use(toClip, pixelsPerUnit, batch->Material);
            glActiveTexture(GL_TEXTURE0 + ShaderProgram::LettersUnit);
            DeviceTexture::Bind(batch->Letters ? batch->Letters : &m_noLetters, m_bin);
            glActiveTexture(GL_TEXTURE0 + ShaderProgram::PageUnit);
        }
        Texture* page = batch->Page ? batch->Page : &m_noPage;
        DeviceTexture::Bind(page, m_bin, step.PageSampling);
        program->SetStraightAlpha(DeviceTexture::HasStraightAlpha(page));
        CutTo(step.Cut);
        if (step.IsOpaque) glDisable(GL_BLEND);
        const std::size_t start = step.FirstIndex * sizeof(std::uint32_t);
        glDrawElements(GL_TRIANGLES, GLsizei(step.EndIndex - step.FirstIndex), GL_UNSIGNED_INT,
            reinterpret_cast<void*>(start));
        if (step.IsOpaque) glEnable(GL_BLEND);
        ++m_drawCalls;
    }
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::Upload(const DrawList& list, const std::vector<std::uint32_t>& indices)
{
    glBindVertexArray(m_layout);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertices);
    FillBuffer(GL_ARRAY_BUFFER, list.m_vertices);
    UploadCoordinates(list);
    FillBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);

    const std::vector<float> masks = list.m_masks.Pixels();
    const int rows = int(masks.size()) / (MaskTable::PixelsPerRow * 4);
    glActiveTexture(GL_TEXTURE0 + ShaderProgram::MasksUnit);
    glTexImage2D(
        GL_TEXTURE_2D, 0, GL_RGBA32F, MaskTable::PixelsPerRow, rows, 0, GL_RGBA, GL_FLOAT, masks.data());
    glActiveTexture(GL_TEXTURE0 + ShaderProgram::PageUnit);
}

void Renderer::UploadCoordinates(const DrawList& list)
{
    std::vector<MoreCoordinates> coordinates = list.m_coordinates;
    const bool hasSome = !coordinates.empty();
    // Surfaces behind the last that has some don't use them, but the device asks for them all the same.
    if (hasSome) coordinates.resize(list.m_vertices.size());
    glBindBuffer(GL_ARRAY_BUFFER, m_coordinates);
    FillBuffer(GL_ARRAY_BUFFER, coordinates);
    for (const int place : CoordinatePlaces)
        hasSome ? glEnableVertexAttribArray(place) : glDisableVertexAttribArray(place);
}

const ShaderProgram& Renderer::ProgramFor(const DrawList::Batch& batch)
{
    const Shader& shader = batch.Material ? batch.Material->UsedShader() : Shader::Plain;
    return m_programs.try_emplace({shader.Source, batch.Program}, shader, batch.Program).first->second;
}

void Renderer::Clear(Texture& target, const Colour& colour)
{
    Activate();
    DeviceTexture::BindAsTarget(target, m_bin);
    Fill(colour);
}

Rect Renderer::PlaceInWindow(Vector2 picture, Vector2 window)
{
    const Vector2 size = picture * std::min(window.X / picture.X, window.Y / picture.Y);
    return {(window.X - size.X) / 2, (window.Y - size.Y) / 2, size.X, size.Y};
}

void Renderer::Show(const Colour& beside)
{
    Activate();
    DeviceTexture::BindAsSource(*m_picture, m_bin);
    const Rect place = PlaceInWindow(Size(), m_window.Size());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glClearColor(beside.R, beside.G, beside.B, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // The window's rows count the other way.
    glBlitFramebuffer(0, 0, int(Size().X), int(Size().Y), int(place.X), int(place.Top()), int(place.Right()),
        int(place.Y), GL_COLOR_BUFFER_BIT, Size() == place.Size() ? GL_NEAREST : GL_LINEAR);
    m_window.Swap();
    m_drawCalls = 0;
}

bool Renderer::Has(const Texture& target) const
{
    return m_contextNumber == m_window.ContextNumber() && DeviceTexture::IsStored(target, m_bin);
}

Picture Renderer::Read(Texture& target)
{
    Activate();
    DeviceTexture::BindAsSource(target, m_bin);
    Picture picture(target.Width(), target.Height());
    glReadPixels(0, 0, picture.Width, picture.Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels.data());
    return picture;
}

} // namespace engine
