#pragma once

#include "engine/Object.h"

namespace modules::liveops
{

/// Gives its image a picture out of the package of the current event.
class EventPicture final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Picture", &EventPicture::m_picture); }

protected:
    void OnCreated() override;

private:
    std::string m_picture;
};

} // namespace modules::liveops
