#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "engine/particles/ParticleSystem.h"
#include "ui/controls/FaceMove.h"

namespace ui
{

struct VellEmojiData
{
    int EmojiId = 1; ///< its place in the settings' list of faces
    std::string Text;
    std::string SubText;
    /// Whose height the element takes, if it is to.
    engine::ObjectRef<engine::Object> ReferenceRect;
    bool ShowParticles = true;
    bool FitEmojiInReferenceRect = false;
};

/// A face that comes up over a caption, plays, and goes.
class VellEmojiElementBase final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Root", &VellEmojiElementBase::m_root);
        type("Group", &VellEmojiElementBase::m_group);
        type("Face", &VellEmojiElementBase::m_emojiParent);
        type("Caption", &VellEmojiElementBase::m_text);
        type("SecondLine", &VellEmojiElementBase::m_subText);
        type("SecondPlate", &VellEmojiElementBase::m_subTextParent);
        type("Particles", &VellEmojiElementBase::m_particles);
    }

    /// With the faces that all controls share.
    void Initialize(const VellEmojiData& data);
    /// With others: the names of their templates.
    void Initialize(const VellEmojiData& data, std::vector<std::string> faces);
    /// The call comes when the face has played, before it all goes. Null where there is no such face.
    engine::Tween PlayAnimation(std::function<void()> onComplete = {});

private:
    engine::Sequence ShowAnimation();
    engine::Sequence HideAnimation();

    VellEmojiData m_data;
    std::vector<std::string> m_faces;
    engine::ObjectRef<engine::Object> m_root;
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_emojiParent;
    engine::ObjectRef<engine::Text> m_text;
    engine::ObjectRef<engine::Text> m_subText;
    engine::ObjectRef<engine::Object> m_subTextParent;
    engine::ObjectRef<engine::ParticleSystem> m_particles;
    engine::ObjectRef<FaceAnimator> m_emoji;
    engine::Tween m_playing;
};

} // namespace ui
