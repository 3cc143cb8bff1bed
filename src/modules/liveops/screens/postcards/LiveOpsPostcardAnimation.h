#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Image.h"

namespace modules::liveops
{

/// Brings the picture of a won card to life while the card is in view. A card's template may have one.
class LiveOpsPostcardAnimationBase : public engine::Component
{
public:
    void Initialize(int stage) { m_stage = stage; }
    int Stage() const { return m_stage; }
    virtual void StartAnimation() = 0;
    virtual void StopAnimation() = 0;

private:
    int m_stage = 0;
};

/// A sample: the picture fades away, again and again.
class LiveOpsPostcardAnimationMock final : public LiveOpsPostcardAnimationBase
{
public:
    static void Describe(auto& type) { type("Postcard", &LiveOpsPostcardAnimationMock::m_postcard); }

    void StartAnimation() override;
    void StopAnimation() override;

private:
    engine::ObjectRef<engine::Image> m_postcard;
    engine::Tween m_fade;
};

} // namespace modules::liveops
