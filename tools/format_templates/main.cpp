#include "engine/Assets.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>
#include <pugixml.hpp>

namespace
{

constexpr std::size_t ColumnLimit = 120;
constexpr std::size_t Indent = 4;

bool IsComponent(const pugi::xml_node& node)
{
    return node.type() == pugi::node_element && std::string_view(node.name()) != "Object" &&
           !node.first_child();
}

/// An object or component a line, nested by indentation. An object that has nothing but components shares its
/// line with them where they fit. Comments and blank lines stay.
class TemplateWriter
{
public:
    std::string Text;

    void Write(const pugi::xml_node& node, std::size_t depth)
    {
        if (node.type() == pugi::node_pcdata)
        {
            if (std::ranges::count(std::string_view(node.value()), '\n') > 1) Text += '\n';
            return;
        }
        Text.append(depth * Indent, ' ');
        if (node.type() == pugi::node_comment)
            Text += fmt::format("<!--{}-->\n", node.value());
        else if (const std::string line = OneLine(node);
                 depth * Indent + line.size() <= ColumnLimit && IsFlat(node))
            Text += line + '\n';
        else
            WriteNested(node, depth);
    }

private:
    static bool IsFlat(const pugi::xml_node& node)
    {
        return std::ranges::all_of(node.children(), [](const pugi::xml_node& child)
            { return IsComponent(child) || child.type() == pugi::node_pcdata; });
    }

    static std::string Attribute(const pugi::xml_attribute& attribute)
    {
        return fmt::format(" {}=\"{}\"", attribute.name(), attribute.value());
    }

    static std::string OneLine(const pugi::xml_node& node)
    {
        std::string line = fmt::format("<{}", node.name());
        for (const auto& attribute : node.attributes())
            line += Attribute(attribute);
        if (!node.first_child()) return line + "/>";

        line += '>';
        for (const auto& child : node.children())
            if (child.type() == pugi::node_element) line += OneLine(child);
        return line + fmt::format("</{}>", node.name());
    }

    void WriteNested(const pugi::xml_node& node, std::size_t depth)
    {
        std::size_t column = depth * Indent + 1 + std::strlen(node.name());
        Text += fmt::format("<{}", node.name());
        for (const auto& attribute : node.attributes())
        {
            const std::string next = Attribute(attribute);
            if (column + next.size() + 2 > ColumnLimit)
            {
                column = (depth + 1) * Indent - 1;
                Text += '\n' + std::string(column, ' ');
            }
            Text += next;
            column += next.size();
        }
        if (!node.first_child())
        {
            Text += "/>\n";
            return;
        }
        Text += ">\n";
        for (const auto& child : node.children())
            Write(child, depth + 1);
        Text += fmt::format("{}</{}>\n", std::string(depth * Indent, ' '), node.name());
    }
};

void Format(const std::filesystem::path& path)
{
    const std::string before = engine::ReadFile(path);
    pugi::xml_document document;
    // Without any other flag, texts stay as they are written.
    const auto result = document.load_string(before.c_str(), pugi::parse_comments | pugi::parse_ws_pcdata);
    if (!result) throw std::runtime_error(fmt::format("{}: {}", path.string(), result.description()));

    TemplateWriter writer;
    for (const auto& node : document.children())
        writer.Write(node, 0);
    if (writer.Text == before) return;

    tools::WriteFile(path, writer.Text);
    fmt::print("{}\n", path.string());
}

} // namespace

int main(int count, char** words)
{
    if (count != 2)
    {
        fmt::print(stderr, "format_templates FOLDER\n");
        return 2;
    }
    try
    {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(words[1]))
            if (entry.path().extension() == ".xml") Format(entry.path());
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return 0;
}
