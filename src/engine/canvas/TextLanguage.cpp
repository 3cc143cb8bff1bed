#include "engine/canvas/TextLanguage.h"

#include "engine/Host.h"
#include "engine/canvas/Text.h"

namespace engine
{

void TextLanguage::Set(std::string code, Preparation preparation)
{
    m_code = std::move(code);
    m_preparation = std::move(preparation);
    for (Object* root : Host::Current().Scenes().Roots())
        for (Text* text : root->FindAllBelow<Text>())
            text->OnLanguageChanged();
}

} // namespace engine
