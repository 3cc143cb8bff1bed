#pragma once

#include "core/bundles/ContentBundle.h"
#include "engine/Log.h"
#include "persistence/records/Json.h"

namespace core
{

/// What `read` makes of a JSON text in a bundle. None when there is no such text, and with a warning in the
/// log when `read` throws.
template <class Read>
auto ReadBundleText(ContentBundle& bundle, std::string_view name, const Read& read)
    -> std::optional<std::invoke_result_t<Read, const std::string&>>
{
    const auto text = bundle.Load<std::string>(name);
    if (!text) return {};

    try
    {
        persistence::CheckJsonRoom(*text);
        return read(*text);
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("{} in a bundle can't be read: {}", name, error.what()));
        return {};
    }
}

/// A record that lies in a bundle as a JSON text; none as above.
template <class Record>
std::optional<Record> LoadBundleRecord(ContentBundle& bundle, std::string_view name)
{
    return ReadBundleText(bundle, name,
        [](const std::string& text)
        {
            Record record;
            if (const auto outcome = persistence::FromJson(text, record); !outcome)
                throw std::runtime_error(outcome.Error());
            return record;
        });
}

} // namespace core
