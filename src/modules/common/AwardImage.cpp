#include "modules/common/AwardImage.h"

#include "engine/Type.h"

namespace modules::common
{

void AwardImage::Show(const std::function<void(Answer)>& ask)
{
    Clear();
    Switch(true, false);
    m_lightRounds = 0;
    if (m_light)
        m_lightFinished = m_light->Finished.Subscribe(
            [this]
            {
                if (++m_lightRounds == 5) LightRanInVain.Raise();
            });
    ask(
        [self = engine::ObjectRef(*this), request = m_requests](const Picture& picture)
        {
            if (self && self->m_requests == request) self->Take(picture);
        });
}

void AwardImage::Take(const Picture& picture)
{
    ++m_requests;
    m_picture = picture;
    if (m_picture) m_image->SetSprite(*m_picture);
    Switch(false, !m_picture);
    Answered.Raise(m_picture != nullptr);
}

void AwardImage::Clear()
{
    ++m_requests;
    m_image->SetSprite({});
    m_picture = nullptr;
    Switch(false, false);
}

void AwardImage::Switch(bool isLoading, bool isOffline)
{
    m_image->Owner().SetActive(m_picture != nullptr);
    m_offline->SetActive(isOffline);
    if (m_spinner) m_spinner->SetActive(isLoading);
    if (!m_light) return;

    m_light->Owner().SetActive(isLoading || isOffline);
    if (isLoading)
        m_light->Play();
    else
        m_light->Stop();
}

} // namespace modules::common

template struct engine::Registered<modules::common::AwardImage>;
