/*
 * Builds, moves, switches and ends the nodes of the tree, and runs the component callbacks that
 * belong to each step. Until an object is awake, changes to it tell neither the host nor its
 * listeners. The active state is kept in each object and pushed down from its parent. Ending takes
 * two passes: EndTree ends the lives of the whole subtree, and FinishDestroying runs the last
 * callbacks. Callbacks may change the tree, so walks that run them go by index or over a copied
 * child list.
 */
#include "engine/Object.h"

#include "engine/Host.h"

#include <fmt/format.h>

namespace engine
{

void detail::ThrowEmptyRef(std::string_view type)
{
    throw std::logic_error(fmt::format("There is no {} any more, or not yet", type));
}

Object::Object(Host& host, std::string name) : m_host(host), m_name(std::move(name)) {}

Object::~Object() = default;

Object& Object::AddChild(std::string name)
{
    Object& child = AddQuietChild(std::move(name));
    // Below a parent that still sleeps, the child waits for the parent's Wake.
    if (m_isAwake) child.Wake();
    return child;
}

Object& Object::AddQuietChild(std::string name)
{
    return Adopt(std::make_unique<Object>(m_host, std::move(name)), int(m_children.size()));
}

Object& Object::Adopt(std::unique_ptr<Object> child, int index)
{
    Object& adopted = *child;
    adopted.m_parent = this;
    m_children.insert(m_children.begin() + index, std::move(child));
    adopted.m_place.m_isWorldKnown = false;
    ChildrenChanged();
    return adopted;
}

// The child must be in this row. Its parent pointer is left as it is, since Destroy still uses it
// after the release.
std::unique_ptr<Object> Object::Release(Object& child)
{
    const auto place = m_children.begin() + child.SiblingIndex();
    auto released = std::move(*place);
    m_children.erase(place);
    return released;
}

std::vector<Object*> Object::ChildList() const
{
    std::vector<Object*> list;
    list.reserve(m_children.size());
    for (const auto& child : m_children)
        list.push_back(child.get());
    return list;
}

// Searches level by level, so a shallow match beats a deep one, and on one level the first sibling
// wins. The part after '/' is searched in the same way below the match, at any depth; if it is
// missing there, no other match for the first part is tried.
Object* Object::FindChild(std::string_view path) const
{
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    const Object* found = nullptr;
    for (std::vector<const Object*> row{this}; !row.empty() && !found;)
    {
        std::vector<const Object*> below;
        for (const Object* object : row)
            for (const auto& child : object->m_children)
            {
                if (!found && child->m_name == first) found = child.get();
                below.push_back(child.get());
            }
        row = std::move(below);
    }
    if (!found) return nullptr;
    return slash == path.npos ? const_cast<Object*>(found) : found->FindChild(path.substr(slash + 1));
}

Object& Object::Root()
{
    Object* root = this;
    while (root->m_parent)
        root = root->m_parent;
    return *root;
}

bool Object::IsBelow(const Object& other) const
{
    for (const Object* object = m_parent; object; object = object->m_parent)
        if (object == &other) return true;
    return false;
}

int Object::SiblingIndex() const
{
    if (!m_parent) return 0;

    const auto& row = m_parent->m_children;
    return int(std::ranges::find(row, this, &std::unique_ptr<Object>::get) - row.begin());
}

void Object::SetSiblingIndex(int index)
{
    if (!m_parent || !IsAlive()) return;

    auto& row = m_parent->m_children;
    const int current = SiblingIndex();
    index = std::clamp(index, 0, int(row.size()) - 1);
    if (index == current) return;

    // The index counts places after the removal: moving a to 2 in a b c d leaves b c d, then gives
    // b c a d.
    auto self = std::move(row[std::size_t(current)]);
    row.erase(row.begin() + current);
    row.insert(row.begin() + index, std::move(self));
    PlacementChanged();
    m_parent->ChildrenChanged();
}

void Object::SetAsLastSibling()
{
    if (m_parent) SetSiblingIndex(int(m_parent->m_children.size()) - 1);
}

void Object::SetParent(Object& parent, Keep keep)
{
    if (!m_parent || m_parent == &parent || !IsAlive()) return;
    if (&parent == this || parent.IsBelow(*this)) throw std::logic_error("An object can't be below itself");

    // Both are read while the old parent still counts; after the move they would be worked out
    // from the new one.
    const Vector3 position = m_place.Position();
    const Matrix world = m_place.ToWorld();
    PlacementChanged();
    Object& before = *m_parent;
    parent.Adopt(before.Release(*this), int(parent.m_children.size()));
    before.ChildrenChanged(); // not before it is in its new place: the listeners may destroy it
    m_place.ForgetWorld();
    for (Object* child : ChildList())
        child->m_place.ForgetWorld();
    m_place.Resized();
    if (keep == Keep::WorldPlace)
    {
        // What the object needs below its new parent so that both together give the old world
        // matrix.
        const Matrix local = parent.m_place.FromWorld() * world;
        const float width = std::hypot(local.A, local.B);
        // The determinant brings in the sign that a plain length loses: for columns (0, 2) and (3,
        // 0) it is -6, so with width 2 the height is -3. With width 0 there is nothing to divide
        // by.
        const float height = width > 0 ? local.Determinant() / width : std::hypot(local.C, local.D);
        // A mirrored matrix can be written with either axis negative. If X was the negative one
        // before, it stays so: width 2 and height -3 become scale (-2, 3), and the negated
        // arguments of atan2 turn the angle by half a turn to match.
        const bool isMirrored = height < 0 && m_place.m_scale.X < 0;
        const float sign = isMirrored ? -1.f : 1.f;
        m_place.m_scale = {sign * width, sign * height, m_place.m_scale.Z};
        m_place.m_rotation = std::atan2(sign * local.B, sign * local.A) * 57.2957795f;
        m_place.SetPosition(position);
    }
    PlacementChanged();
    UpdateActive();
}

void Object::SetActive(bool isActive)
{
    if (isActive == m_isActiveSelf) return;

    m_isActiveSelf = isActive;
    PlacementChanged();
    if (m_parent) m_parent->ChildrenChanged();
    UpdateActive();
}

void Object::UpdateActive()
{
    const bool isActive = m_isAwake && IsAlive() && m_isActiveSelf && (!m_parent || m_parent->m_isActive);
    if (isActive == m_isActive) return;

    m_isActive = isActive;
    m_host.MarkPictureChanged();
    // By index, since callbacks may add more; who comes meanwhile is switched on by its own making.
    for (std::size_t i = 0, count = m_components.size(); i < std::min(count, m_components.size()); ++i)
    {
        Component& component = *m_components[i];
        if (!isActive) component.StopRoutines();
        component.UpdateSwitch();
        // A callback has switched the object back, and that inner call has already told the
        // others; going on would tell them a state that no longer holds.
        if (m_isActive != isActive) return;
    }
    for (Object* child : ChildList())
    {
        child->UpdateActive();
        if (m_isActive != isActive) return;
    }
}

void Object::Wake()
{
    m_isAwake = true;
    m_place.Resized();
    // Set before the first callback, so that components created below already see the right state.
    m_isActive = IsAlive() && m_isActiveSelf && (!m_parent || m_parent->m_isActive);
    PlacementChanged();
    for (std::size_t i = 0, count = m_components.size(); i < std::min(count, m_components.size()); ++i)
    {
        Component& component = *m_components[i];
        // A created callback may have added this component through Attach, which has already run
        // its callback.
        if (component.m_isCreated || !component.IsAlive()) continue;

        component.m_isCreated = true;
        m_host.Register(component);
        m_host.Guard([&] { component.OnCreated(); });
        component.UpdateSwitch();
    }
    for (Object* child : ChildList())
        if (!child->m_isAwake && child->IsAlive()) child->Wake();
}

void Object::AttachQuietly(std::unique_ptr<Component> component)
{
    component->m_owner = this;
    m_components.push_back(std::move(component));
}

void Object::Attach(std::unique_ptr<Component> component)
{
    Component& added = *component;
    AttachQuietly(std::move(component));
    // Set before the callback, so that Finish still runs the destroyed callback if the object is
    // ended inside it.
    added.m_isCreated = true;
    m_host.Register(added);
    m_host.Guard([&] { added.OnCreated(); });
    added.UpdateSwitch();
    m_host.MarkPictureChanged();
}

void Object::Destroy()
{
    if (!IsAlive()) return;

    PlacementChanged();
    // Ends the lives before the tree changes, so listeners told below no longer find these
    // components. An object without a parent is ended but not handed to the host.
    EndTree();
    if (!m_parent) return;
    m_host.Bury(m_parent->Release(*this));
    m_parent->ChildrenChanged();
}

void Object::DestroyNow()
{
    if (!IsAlive()) return;

    Destroy();
    FinishDestroying();
}

void Object::EndTree()
{
    EndLife();
    for (std::size_t i = 0; i < m_components.size(); ++i)
    {
        if (!m_components[i]->IsAlive()) continue;
        m_components[i]->EndLife();
        m_components[i]->StopRoutines();
    }
    for (Object* child : ChildList())
        child->EndTree();
}

// Clearing each flag as it is read makes the callbacks run once at most, even if DestroyNow has
// already finished the object. A component that was never created gets neither.
void Object::Finish(Component& component)
{
    if (std::exchange(component.m_isSwitchedOn, false))
        component.GetHost().Guard([&] { component.OnDisabled(); });
    if (std::exchange(component.m_isCreated, false))
        component.GetHost().Guard([&] { component.OnDestroyed(); });
}

void Object::FinishDestroying()
{
    // The size is read anew on each pass, so a component added by one of these callbacks is
    // finished too.
    for (std::size_t i = 0; i < m_components.size(); ++i)
        Finish(*m_components[i]);
    for (Object* child : ChildList())
        child->FinishDestroying();
}

void Object::PlacementChanged()
{
    if (m_isAwake) m_host.MarkPictureChanged();
}

void Object::SizeChanged()
{
    PlacementChanged();
    if (!m_isAwake || !IsAlive()) return;

    TellComponents<ISizeChanged>([](ISizeChanged& listener) { listener.OnSizeChanged(); });
    if (m_parent) m_parent->ChildrenChanged();
}

void Object::ChildrenChanged()
{
    if (!m_isAwake || !IsAlive()) return;
    TellComponents<IChildrenChanged>([](IChildrenChanged& listener) { listener.OnChildrenChanged(); });
}

template <class T, class Call>
void Object::TellComponents(Call call)
{
    // Listeners added meanwhile are told as well, ended ones are skipped by As, and the guard
    // keeps one failure from stopping the rest.
    for (std::size_t i = 0; i < m_components.size(); ++i)
        if (auto* listener = As<T>(*m_components[i])) m_host.Guard([&] { call(*listener); });
}

} // namespace engine
