#pragma once

#include "engine/text/FontList.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// The installed fonts, by what they are for.
class FontLibrary
{
public:
    /// As `settings/fonts.json` names them.
    FontLibrary();
    explicit FontLibrary(std::string_view settings);

    /// One of the lists in the settings ("Bold", "Title"), with the faces made for a language ("ar") first.
    /// Throws when there is no such list.
    FontList Find(std::string_view use, std::string_view language = {}) const;
    std::vector<std::string> Uses() const;

private:
    struct Face
    {
        std::shared_ptr<const FontFace> Opened;
        std::vector<std::string> Languages;
        float Pitch = 0;
        float Middle = 0;
    };

    std::map<std::string, std::vector<Face>, std::less<>> m_lists;
};

} // namespace engine
