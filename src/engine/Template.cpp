/*
 * Builds object trees from XML templates, and copies trees that exist. A TemplateBuilder walks the
 * tags, makes objects and components without waking them and sets plain fields at once. References
 * wait until the whole tree is there, and required ones that no tag gave are then looked up by the
 * field's name. MakeFromTemplate and Copy wake the tree as their last step, while samples and
 * checked templates stay asleep. Parsed files, layouts and samples are kept in the current host's
 * TemplateStore.
 */
#include "engine/Template.h"

#include "engine/Assets.h"
#include "engine/ColourNames.h"
#include "engine/DeviceKind.h"
#include "engine/Host.h"
#include "engine/TemplatePlace.h"
#include "engine/Type.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

namespace engine
{

namespace
{

using Json = nlohmann::json;

/// One file of the templates folder.
struct TemplateFile
{
    std::string Name;
    std::string Text;
    pugi::xml_document Document;

    // Counts the line breaks before the tag. In "<Object>\n<Nothing/>" the break at offset 8 comes
    // before Nothing, so its line is 2. A fault in an attribute on a later line is still reported
    // at the line where its tag begins.
    int LineOf(const pugi::xml_node& node) const
    {
        const auto end = Text.begin() + std::min<std::ptrdiff_t>(node.offset_debug(), std::ssize(Text));
        return 1 + int(std::count(Text.begin(), end, '\n'));
    }
};

// What has been read, kept by name. A build holds pointers to files and into layouts while it
// loads more of them; unordered_map doesn't move its elements when it grows, so these pointers
// stay valid.
struct TemplateStore
{
    std::unordered_map<std::string, std::unique_ptr<TemplateFile>> Files;
    std::unordered_map<std::string, Json> Layouts;
    std::unordered_map<std::string, std::unique_ptr<Object>> Samples;

    const TemplateFile& File(std::string_view name)
    {
        // A null entry means not read yet. If reading throws, the entry stays null and the next
        // call tries again.
        auto& file = Files[std::string(name)];
        if (file) return *file;

        const std::string path = fmt::format("templates/{}.xml", name);
        return *(file = Read(path, ReadAsset(path)));
    }

    static std::unique_ptr<TemplateFile> Read(std::string name, std::string text)
    {
        auto read = std::make_unique<TemplateFile>();
        read->Name = std::move(name);
        read->Text = std::move(text);
        // load_string parses a copy, so Text stays as written and offsets into it can still be
        // turned into lines.
        if (const auto result = read->Document.load_string(read->Text.c_str()); !result)
        {
            const auto end =
                read->Text.begin() + std::min<std::ptrdiff_t>(result.offset, std::ssize(read->Text));
            throw std::runtime_error(fmt::format("{}:{}: {}", read->Name,
                1 + std::count(read->Text.begin(), end, '\n'), result.description()));
        }
        return read;
    }

    const Json& Layout(const std::string& name)
    {
        auto found = Layouts.find(name);
        if (found == Layouts.end())
            found = Layouts.emplace(name, Json::parse(ReadAsset(fmt::format("layout/{}.json", name)))).first;
        return found->second;
    }
};

// One build of one template into a given root. It is also the ValueScope handed to each field that
// is read, so that names in a value are resolved through FindObject. That search starts at
// m_scope, which must therefore be set to the scope of the tag before a reference is read.
class TemplateBuilder final : public ValueScope
{
public:
    TemplateBuilder(TemplateStore& store, std::string device, Object& root)
        : m_store(store), m_device(std::move(device)), m_root(root)
    {
    }

    /// Names the required references that are missing, with file and line.
    std::vector<std::string> Build(std::string_view name)
    {
        const TemplateFile& file = m_store.File(name);
        BuildObject(file, file.Document.document_element(), m_root, {});
        // A reference may name an object further down, so all of them wait for the end. They run
        // in the order they were met: a template that is taken over comes before the tags that
        // change it, so the outer tag's value is set last. Each is read in the scope where it was
        // written.
        for (const Reference& reference : m_references)
        {
            m_scope = reference.Scope;
            Set(*reference.File, reference.Node, reference.Attribute, *reference.Target, *reference.Field);
        }
        return TakeNamesakes();
    }

    // The scope's own name comes first, then all objects below it. A name that fits several throws
    // instead of taking the first, so that adding an object can't silently turn a reference to
    // another one.
    Object& FindObject(std::string_view name) const override
    {
        if (name == m_scope->Name()) return *m_scope;

        std::vector<Object*> found;
        Collect(*m_scope, name, found);
        if (found.empty()) throw std::runtime_error("no such object");
        if (found.size() > 1)
            throw std::runtime_error("several objects have this name: say whose child it is");
        return *found.front();
    }

private:
    struct Reference
    {
        const TemplateFile* File;
        pugi::xml_node Node;
        pugi::xml_attribute Attribute;
        Component* Target;
        const ComponentType::Field* Field;
        Object* Scope;
    };
    struct MadeComponent
    {
        const TemplateFile* File;
        pugi::xml_node Node;
        Component* Made;
        const ComponentType* Type;
        Object* Scope;
    };

    // Finds the path from any depth. An object whose name is the first step is searched for the
    // rest, and all objects are also searched for the whole path. "Label" finds the labels of both
    // A and B; "A/Label" leaves out the one in B. The steps after a slash may lie deeper than
    // direct children, too.
    static void Collect(const Object& from, std::string_view path, std::vector<Object*>& found)
    {
        const std::size_t slash = path.find('/');
        for (const auto& child : from.Children())
        {
            if (child->Name() == path.substr(0, slash))
            {
                if (slash == path.npos)
                    found.push_back(child.get());
                else
                    Collect(*child, path.substr(slash + 1), found);
            }
            Collect(*child, path, found);
        }
    }

    [[noreturn]] static void Fail(
        const TemplateFile& file, const pugi::xml_node& node, std::string_view what, std::string_view why)
    {
        throw std::runtime_error(fmt::format("{}:{}: {}: {}", file.Name, file.LineOf(node), what, why));
    }

    // Runs the call and puts file, line and what was being read in front of the message of
    // anything it throws. decltype(auto) passes a returned reference on as a reference, which the
    // loading of another template needs.
    template <class Call>
    static decltype(auto) Try(
        const TemplateFile& file, const pugi::xml_node& node, std::string_view what, Call&& call)
    {
        try
        {
            return call();
        }
        catch (const std::exception& error)
        {
            Fail(file, node, what, error.what());
        }
    }

    // The order decides who wins: first the template that is taken over, then this tag's
    // attributes and box, then the tags inside. The place comes by value, so what a tag does to
    // layout, box or corner reaches the tags inside it but not its siblings.
    void BuildObject(
        const TemplateFile& file, const pugi::xml_node& node, Object& object, TemplatePlace place)
    {
        if (const auto base = node.attribute("Template"))
        {
            // The loading alone runs inside Try. BuildObject stays outside, so a fault among the
            // other template's tags is reported with that file and line and gets no second prefix.
            const TemplateFile& other = Try(file, node, base.name(),
                [&]() -> const TemplateFile& { return m_store.File(WithDevice(base.value())); });
            // Names inside the other template are looked up below this object alone. Two objects
            // can thus take over the same template, and each finds its own "Label".
            Object* const outer = std::exchange(m_scope, &object);
            BuildObject(other, other.Document.document_element(), object, {});
            m_scope = outer;
        }
        for (const auto& attribute : node.attributes())
            Try(file, node, attribute.name(),
                [&] { SetObjectAttribute(attribute.name(), attribute.value(), object, place); });
        // Comes after all attributes, so that a Layout on the same tag counts for its Box in
        // whatever order they are written.
        Try(file, node, "Box", [&] { place.Apply(node, object.Place()); });

        for (const auto& child : node.children())
        {
            if (child.type() != pugi::node_element) continue;

            if (std::string_view(child.name()) == "Object")
            {
                const std::string_view name = child.attribute("Name").value();
                // ChildNamed would return the first tag's object for the second tag, which would
                // then change it unnoticed.
                if (HasNamesakeBefore(child)) Fail(file, child, name, "a sibling has this name already");
                BuildObject(file, child, ChildNamed(object, name), place);
            }
            else
                BuildComponent(file, child, object);
        }
    }

    /// Both tags would speak of the same object.
    static bool HasNamesakeBefore(const pugi::xml_node& tag)
    {
        const std::string_view name = tag.attribute("Name").value();
        for (auto other = tag.previous_sibling("Object"); other && !name.empty();
             other = other.previous_sibling("Object"))
            if (other.attribute("Name").value() == name) return true;
        return false;
    }

    // Returns the child that a template taken over has already made, which is how a tag changes
    // it. A tag without a name gets a new object each time.
    static Object& ChildNamed(Object& object, std::string_view name)
    {
        for (const auto& child : object.Children())
            if (!name.empty() && child->Name() == name) return *child;

        Object& made = object.AddQuietChild(std::string(name));
        // Filling the parent is the state that remains when the tag has no Box, Size or Position.
        made.Place().Stretch();
        return made;
    }

    template <class T>
    T Read(std::string_view text) const
    {
        T value{};
        ReadValue(text, value, *this);
        return value;
    }

    // Sets what belongs to the object itself. Template and the names that TemplatePlace knows pass
    // without effect, as BuildObject deals with them; other names throw.
    void SetObjectAttribute(
        std::string_view name, std::string_view value, Object& object, TemplatePlace& place)
    {
        if (name == "Name")
            object.SetName(std::string(value));
        else if (name == "Active")
            object.SetActive(Read<bool>(value));
        else if (name == "Rotation")
            object.Place().SetRotation(Read<float>(value));
        else if (name == "Scale")
            object.Place().SetScale(Read<float>(value));
        else if (name == "Mirrored")
            object.Place().SetScale(Vector3(Read<bool>(value) ? -1 : 1, 1, 1));
        else if (name == "Depth")
            object.Place().SetLocalPosition(Vector3(object.Place().LocalPosition().XY(), Read<float>(value)));
        else if (name == "Pivot")
            object.Place().SetPivot(Read<Vector2>(value));
        else if (name == "Layout")
        {
            const std::string path = WithDevice(value);
            // The first slash parts the file from the place in it: "menu/buttons/0" would read
            // layout/menu.json and take "buttons/0" there. Without a slash the whole layout is
            // taken.
            const std::size_t slash = path.find('/');
            place.TakeLayout(
                m_store.Layout(path.substr(0, slash)), slash == path.npos ? "" : path.substr(slash + 1));
        }
        else if (!TemplatePlace::Knows(name) && name != "Template")
            throw std::runtime_error("an object has no such attribute");
    }

    // Changes the component of the tag's type, or makes one if there is none or the tag asks for
    // another. Plain fields are set at once, references are put off.
    void BuildComponent(const TemplateFile& file, const pugi::xml_node& node, Object& object)
    {
        const ComponentType* type = ComponentType::Named(node.name());
        if (!type) Fail(file, node, node.name(), "no such component");

        Component* component = nullptr;
        // The loop doesn't stop at the first match, so of several components of the type the last
        // is changed.
        for (const auto& present : object.Components())
            if (ComponentType::Of(*present) == type) component = present.get();
        if (!component || std::string_view(node.attribute("Another").value()) == "true")
        {
            auto made = type->Make();
            component = made.get();
            object.AttachQuietly(std::move(made));
            // Noted when made, with the scope of the tag that made it. A later tag that changes
            // the component adds no second entry, so its required references are looked up once.
            m_made.push_back({&file, node, component, type, m_scope});
        }
        for (const auto& attribute : node.attributes())
        {
            const std::string_view name = attribute.name();
            if (name == "Another") continue;
            if (name == "Enabled")
            {
                // Any text but "false" enables it.
                component->SetEnabled(std::string_view(attribute.value()) != "false");
                continue;
            }
            const auto* field = type->Find(name);
            if (!field) Fail(file, node, fmt::format("{} {}", node.name(), name), "no such field");

            // m_scope is stored along, because it will have moved on by the time the reference is
            // read.
            if (field->IsReference)
                m_references.push_back({&file, node, attribute, component, field, m_scope});
            else
                Set(file, node, attribute, *component, *field);
        }
    }

    /// What no tag gives a required reference: the object of its name.
    std::vector<std::string> TakeNamesakes()
    {
        // Pairs of component and field that a tag has set. They must not be overwritten with a
        // namesake.
        std::set<std::pair<const Component*, const ComponentType::Field*>> given;
        for (const Reference& reference : m_references)
            given.emplace(reference.Target, reference.Field);

        std::vector<std::string> missing;
        for (const auto& [file, node, made, type, scope] : m_made)
            for (const auto& field : type->Fields)
            {
                // A tag reaches a field through Find. Should two entries share a name, the one
                // that Find returns is the one to fill.
                const bool isOpen =
                    field.IsRequired && type->Find(field.Name) == &field && !given.contains({made, &field});
                if (!isOpen) continue;

                m_scope = scope;
                try
                {
                    // The field's name serves as the value: a required Partner reads "Partner", as
                    // if the tag had said Partner="Partner".
                    field.Read(*made, field.Name, *this);
                }
                catch (const std::exception& error)
                {
                    // Collected instead of thrown, so that one build can report all the references
                    // it lacks.
                    missing.push_back(fmt::format("{}:{}: {} needs {}: {}", file->Name, file->LineOf(node),
                        type->Name, field.Name, error.what()));
                }
            }
        return missing;
    }

    void Set(const TemplateFile& file, const pugi::xml_node& node, const pugi::xml_attribute& attribute,
        Component& component, const ComponentType::Field& field) const
    {
        const std::string value = WithDevice(attribute.value());
        Try(file, node, fmt::format("{}=\"{}\"", attribute.name(), value),
            [&]
            {
                // A colour field is first offered to the colour names. What they don't take, such
                // as "#FF000080", is read as a plain value.
                if (!field.SetColour || !ColourNames::Take(component, field, value))
                    field.Read(component, value, *this);
            });
    }

    std::string WithDevice(std::string_view text) const
    {
        std::string result(text);
        // Replaces the first "{device}" alone; 8 is its length.
        if (const std::size_t at = result.find("{device}"); at != result.npos)
            result.replace(at, 8, m_device);
        return result;
    }

    TemplateStore& m_store;
    std::string m_device;
    Object& m_root;
    /// What was built from the file whose tags are being read: its references stay inside.
    Object* m_scope = &m_root;
    std::vector<Reference> m_references;
    std::vector<MadeComponent> m_made;
};

std::string TemplateDevice()
{
    return std::string(KindOfDevice());
}

// First half of a copy: makes objects and components and notes in scope which copy stands for
// which original. Components without a ComponentType are left out. Fields wait for CopyFields,
// since a reference may point to an object that has no copy yet.
void CopyInto(const Object& original, Object& copy, CopyScope& scope)
{
    scope[&original] = &copy;
    copy.Place().TakeFrom(original.Place());
    copy.SetActive(original.IsActiveSelf());
    for (const auto& component : original.Components())
        if (const ComponentType* type = ComponentType::Of(*component))
        {
            auto made = type->Make();
            made->SetEnabled(component->IsEnabled());
            copy.AttachQuietly(std::move(made));
        }
    for (const auto& child : original.Children())
        CopyInto(*child, copy.AddQuietChild(child->Name()), scope);
}

// Second half, to be called when scope holds the whole tree; at() throws for an object that
// CopyInto hasn't seen.
void CopyFields(const Object& original, const CopyScope& scope)
{
    Object& copy = *scope.at(&original);
    std::size_t next = 0;
    for (const auto& component : original.Components())
        if (const ComponentType* type = ComponentType::Of(*component))
        {
            // next counts components with a type alone, as CopyInto attached no others. Counting
            // all of them would pair a field with the wrong component. The copy must not gain
            // components in between.
            Component& target = *copy.Components()[next++];
            for (const auto& field : type->Fields)
                field.Copy(*component, target, scope);
        }
    for (const auto& child : original.Children())
        CopyFields(*child, scope);
}

} // namespace

void BuildTemplate(std::string_view name, Object& root)
{
    // The list of missing required references is dropped here, so they don't throw; CheckTemplates
    // reports them. Other faults do throw.
    TemplateBuilder(Host::Current().State<TemplateStore>(), TemplateDevice(), root).Build(name);
}

Object& MakeFromTemplate(std::string_view name, Object& parent)
{
    // Named after the last step, so "kit/title" makes "title". Without a slash npos + 1 is 0 and
    // the whole name stays. A Name on the first tag replaces it.
    Object& made = parent.AddQuietChild(std::string(name.substr(name.rfind('/') + 1)));
    made.Place().Stretch();
    try
    {
        BuildTemplate(name, made);
    }
    catch (...)
    {
        // Takes the half-built tree out of the parent again before the fault goes on to the
        // caller.
        made.Destroy();
        throw;
    }
    // Must stay last: created callbacks may use any field or reference of the tree.
    made.Wake();
    return made;
}

// Built on the first call and then kept, with "{device}" as it was at that time. If the build
// throws, the entry stays null and the next call tries again.
const Object& SampleOf(std::string_view name)
{
    auto& sample = Host::Current().State<TemplateStore>().Samples[std::string(name)];
    if (sample) return *sample;

    auto made = std::make_unique<Object>(Host::Current(), std::string(name));
    BuildTemplate(name, *made);
    return *(sample = std::move(made));
}

Object& Copy(const Object& original, Object& parent)
{
    // The parent must lie outside the original, or the copy would become part of the tree that is
    // being copied.
    Object& copy = parent.AddQuietChild(original.Name());
    CopyScope scope;
    CopyInto(original, copy, scope);
    CopyFields(original, scope);
    copy.Wake();
    return copy;
}

void DefineTemplate(std::string_view name, std::string text)
{
    auto& files = Host::Current().State<TemplateStore>().Files;
    // The sample was built from the former text. References that SampleOf gave out for this name
    // end here.
    Host::Current().State<TemplateStore>().Samples.erase(std::string(name));
    files[std::string(name)] = TemplateStore::Read(fmt::format("templates/{}.xml", name), std::move(text));
}

// Builds every template once for each device below a root that is never woken, then destroys it.
// Missing references are all noted; a thrown fault ends the build of that file, so others behind
// it show up after it is mended.
std::vector<std::string> CheckTemplates()
{
    auto& screen = Host::Current().State<Screen>();
    const Device played = screen.Model();
    std::vector<std::string> faults;
    const auto note = [&](const std::string& fault)
    {
        // Most faults would turn up for phone and tablet alike; each text is listed once.
        if (std::ranges::find(faults, fault) == faults.end()) faults.push_back(fault);
    };
    for (const Device& device : {Device::Phone(), Device::Tablet()})
    {
        screen.SetModel(device); // pictures are looked up for it, too
        for (const std::string& file : ListAssets("templates", ".xml"))
        {
            Object& root = Host::Current().Scenes().Persistent().AddQuietChild("check");
            try
            {
                // Cuts "templates/" (10) and ".xml" (4): "templates/kit/title.xml" has 23 letters,
                // and the 9 from the tenth on are "kit/title".
                const std::string name = file.substr(10, file.size() - 14);
                std::ranges::for_each(
                    TemplateBuilder(Host::Current().State<TemplateStore>(), TemplateDevice(), root)
                        .Build(name),
                    note);
            }
            catch (const std::exception& error)
            {
                note(error.what());
            }
            root.Destroy();
        }
    }
    // Faults were caught inside the loop, so the model in play is put back after them, too.
    screen.SetModel(played);
    return faults;
}

} // namespace engine
