#include "modules/liveops/screens/postcards/PostcardPlayButton.h"

#include "engine/Type.h"

namespace modules::liveops
{

void PostcardPlayButton::SetState(States state)
{
    switch (state)
    {
    case States::GoNext:
        return m_text->SetKey(m_keyGoNext);
    case States::Current:
        return m_text->SetKey(m_keyCurrent);
    case States::GoBack:
        return m_text->SetKey(m_keyGoBack);
    }
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardPlayButton>;
