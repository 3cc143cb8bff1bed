#include "engine/draw/Renderer.h"

#include "engine/draw/DeviceTexture.h"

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

/// The pixels of this part of the world, counted from the picture's first row, which is the upper one, and so
/// many more on each side. Two are room enough for rounding.
PixelRect PixelsOf(const Rect& part, const Matrix& toPixels, int pictureHeight, int room)
{
    const Vector2 a = toPixels * part.Min(), b = toPixels * part.Max();
    const int left = int(std::lround(std::min(a.X, b.X))) - room;
    const int right = int(std::lround(std::max(a.X, b.X))) + room;
    const int low = int(std::lround(std::min(a.Y, b.Y))) - room;
    const int high = int(std::lround(std::max(a.Y, b.Y))) + room;
    return {left, pictureHeight - high, right - left, high - low};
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
    const std::optional<Rect> changed =
        isKnown ? list.DifferenceFrom(m_shown, sources, m_shownSources) : std::nullopt;
    if (changed && changed->Width <= 0) return;

    const PixelRect whole{0, 0, m_picture->Width(), m_picture->Height()};
    const PixelRect cut = changed ? PixelsOf(*changed, toPixels, whole.Height, 2).Within(whole) : whole;
    if (!cut.IsEmpty())
    {
        glEnable(GL_SCISSOR_TEST);
        glScissor(cut.X, cut.Y, cut.Width, cut.Height);
        m_cut = cut;
        Clear(background);
        Draw(list, toPixels);
        m_cut.reset();
        glDisable(GL_SCISSOR_TEST);
    }
    m_shown = list;
    m_shownSources = std::move(sources);
    m_shownToPixels = toPixels;
    m_shownIn = m_picture->Edition();
}

std::vector<Renderer::Covered> Renderer::FindCovered(
    const DrawList& list, const Matrix& toPixels, const PixelRect& whole, int height)
{
    constexpr std::size_t MostParts = 8;

    std::vector<Covered> covered;
    if (toPixels.B != 0 || toPixels.C != 0) return covered;
    for (auto surface = list.m_large.begin(); surface != list.m_large.end(); ++surface)
    {
        const PixelRect bounds = PixelsOf(surface->Bounds, toPixels, height, 2).Within(whole);
        std::vector<PixelRect> seen;
        if (!bounds.IsEmpty()) seen.push_back(bounds);
        for (auto above = surface + 1; above != list.m_large.end() && seen.size() < MostParts; ++above)
        {
            const PixelRect opaque = PixelsOf(above->Opaque, toPixels, height, -2);
            if (opaque.IsEmpty()) continue;
            std::vector<PixelRect> rest;
            for (const PixelRect& part : seen)
                std::ranges::copy(part.Without(opaque), std::back_inserter(rest));
            seen = std::move(rest);
        }
        if (seen != std::vector{bounds}) covered.push_back({surface->FirstIndex, std::move(seen)});
    }
    return covered;
}

void Renderer::Draw(const DrawList& list, const Matrix& toPixels, Texture& target)
{
    if (list.m_batches.empty()) return;

    Activate();
    m_bin->Empty();
    DeviceTexture::BindAsTarget(target, m_bin);
    Upload(list);
    glViewport(0, 0, target.Width(), target.Height());
    const PixelRect whole = m_cut.value_or(PixelRect{0, 0, target.Width(), target.Height()});
    const auto cutTo = [](const PixelRect& part) { glScissor(part.X, part.Y, part.Width, part.Height); };
    glEnable(GL_SCISSOR_TEST);
    cutTo(whole);
    const std::vector<Covered> covered = FindCovered(list, toPixels, whole, target.Height());
    auto nextCovered = covered.begin();

    // The picture's first row is its upper one, while the device's first row is the lower one.
    const Vector2 size = target.Size();
    const Matrix toClip = Matrix{2 / size.X, 0, 0, -2 / size.Y, -1, 1} * toPixels;
    const float pixelsPerUnit = std::sqrt(std::abs(toPixels.Determinant()));
    for (const DrawList::Batch& batch : list.m_batches)
    {
        const ShaderProgram& program = ProgramFor(batch);
        program.Use(toClip, pixelsPerUnit, batch.Material);
        glActiveTexture(GL_TEXTURE0 + ShaderProgram::LettersUnit);
        DeviceTexture::Bind(batch.Letters, m_bin);
        glActiveTexture(GL_TEXTURE0 + ShaderProgram::PageUnit);
        DeviceTexture::Bind(batch.Page, m_bin);
        program.SetStraightAlpha(DeviceTexture::HasStraightAlpha(batch.Page));
        std::uint32_t first = batch.FirstIndex;
        const std::uint32_t end = first + batch.IndexCount;
        for (; nextCovered != covered.end() && nextCovered->FirstIndex < end; ++nextCovered)
        {
            DrawIndices(first, nextCovered->FirstIndex);
            first = nextCovered->FirstIndex + 6;
            for (const PixelRect& part : nextCovered->Seen)
            {
                cutTo(part);
                DrawIndices(nextCovered->FirstIndex, first);
            }
            cutTo(whole);
        }
        DrawIndices(first, end);
    }
    if (!m_cut) glDisable(GL_SCISSOR_TEST);
}

void Renderer::DrawIndices(std::uint32_t first, std::uint32_t end)
{
    if (first == end) return;

    const std::size_t start = first * sizeof(std::uint32_t);
    glDrawElements(GL_TRIANGLES, GLsizei(end - first), GL_UNSIGNED_INT, reinterpret_cast<void*>(start));
    ++m_drawCalls;
}

void Renderer::Upload(const DrawList& list)
{
    glBindVertexArray(m_layout);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertices);
    FillBuffer(GL_ARRAY_BUFFER, list.m_vertices);
    UploadCoordinates(list);
    FillBuffer(GL_ELEMENT_ARRAY_BUFFER, list.m_indices);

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
    glClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
    glClear(GL_COLOR_BUFFER_BIT);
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
