#pragma once

#include <memory>
#include <string>
#include <vector>

namespace ui
{

/// What a paged pop-up shows, from left to right.
struct SlidedPages
{
    struct TutorialPage
    {
        /// The same page wherever it recurs.
        int Id = 0;
        /// The name of its template.
        std::string Page;
    };

    std::vector<TutorialPage> Pages;
};

/// What a paged pop-up is opened with; modules derive richer ones.
struct PagesSettings
{
    std::shared_ptr<const SlidedPages> Pages;
};

} // namespace ui
