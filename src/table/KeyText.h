#pragma once

#include "engine/Component.h"

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace table
{

/// The text of a key, with `{0}` and so on filled in.
std::string TextOf(std::string_view key);
template <class... Args>
std::string TextOf(std::string_view key, const Args&... args)
{
    return fmt::format(fmt::runtime(TextOf(key)), args...);
}

/// Gives the text of its object the words of a key.
class KeyText final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Key", &KeyText::m_key); }

    void SetKey(std::string key);

protected:
    void OnCreated() override;

private:
    std::string m_key;
};

} // namespace table
