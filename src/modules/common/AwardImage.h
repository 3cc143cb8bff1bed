#pragma once

#include "engine/canvas/Image.h"
#include "ui/controls/RunningLight.h"

namespace modules::common
{

/// The picture of an award: a light runs over its placeholder until it has come, or something turns, and a
/// sign says when it can't be had.
class AwardImage final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Image", &AwardImage::m_image);
        type.Optional("Placeholder", &AwardImage::m_light);
        type.Optional("Spinner", &AwardImage::m_spinner);
        type("Offline", &AwardImage::m_offline);
    }

    /// In use as long as anybody holds it.
    using Picture = std::shared_ptr<const engine::Sprite>;
    using Answer = std::function<void(const Picture&)>;

    /// True when the picture has come, false when there is none to be had.
    engine::Event<AwardImage, bool> Answered;
    /// The light has run over the placeholder five times, and there is still no answer.
    engine::Event<AwardImage> LightRanInVain;

    /// `ask` gets the picture and answers once, perhaps at once; an answer that comes after another `Show` or
    /// `Clear` counts no more.
    void Show(const std::function<void(Answer)>& ask);
    /// Shows nothing, and gives the picture back.
    void Clear();
    bool IsPictureShown() const { return m_picture != nullptr; }
    engine::Image& Image() const { return *m_image; }

private:
    void Take(const Picture& picture);
    /// One of them, or none.
    void Switch(bool isLoading, bool isOffline);

    engine::ObjectRef<engine::Image> m_image;
    engine::ObjectRef<ui::RunningLight> m_light;
    engine::ObjectRef<engine::Object> m_spinner;
    engine::ObjectRef<engine::Object> m_offline;
    Picture m_picture;
    int m_requests = 0;
    int m_lightRounds = 0;
    engine::Subscription m_lightFinished;
};

} // namespace modules::common
