#pragma once

#include <functional>
#include <string>

namespace engine
{

/// What was copied last. Without a desktop around it the program has one of its own.
class Clipboard
{
public:
    std::string Text() const { return m_read ? m_read() : m_text; }
    void SetText(std::string text)
    {
        if (m_write) m_write(text);
        m_text = std::move(text);
    }
    /// From now on it is that of the desktop.
    void Connect(std::function<std::string()> read, std::function<void(const std::string&)> write)
    {
        m_read = std::move(read);
        m_write = std::move(write);
    }

private:
    std::string m_text;
    std::function<std::string()> m_read;
    std::function<void(const std::string&)> m_write;
};

} // namespace engine
