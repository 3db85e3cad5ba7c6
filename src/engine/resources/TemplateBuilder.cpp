/*
 * Builds the object tree of a template in two passes, and resolves the names by which templates
 * and assets refer to other things. Build() makes objects and components, a base template before
 * the node that extends it, and collects the values of their fields in unread. ReadFields() must
 * follow; it reads the values in the same order, so that later ones win, and can find objects
 * anywhere in the finished tree. Objects taken away stay in the tree until then, marked in
 * removals, unless a new child replaces them. This lets a reference be judged by the file in which
 * it is written.
 */
#include "engine/resources/TemplateBuilder.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "engine/Engine.h"
#include "engine/canvas/RectTransform.h"
#include "engine/graphics/Shader.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"

namespace engine {

namespace {

// The keys that Apply() handles itself, listed as suggestions for a misspelt component. A new key
// belongs in both places.
constexpr std::string_view ownKeys[] = {"extends", "name",     "active",   "layer", "children",
                                        "changes", "position", "rotation", "scale", "rect"};

bool IsPlace(std::string_view key) { return key == "position" || key == "rotation" || key == "scale"; }

[[noreturn]] void FailPart(const Data& name, const Object& found, std::string_view wanted) {
    if (found.GetType().Is(SceneObject::StaticType()))
        throw DataError(name, fmt::format("\"{}\" has no {}", name.text, wanted));
    throw DataError(name,
                    fmt::format("\"{}\" is a {}; a {} is wanted", name.text, found.GetType().name, wanted));
}

// Returns the engine's own shader of this name, which isn't a resource, or null.
Shader* FindShader(const Data& name, std::string_view wanted) {
    return wanted == Shader::StaticType().name ? Shader::FindBuiltIn(name.text) : nullptr;
}

}  // namespace

std::unique_ptr<SceneObject> TemplateBuilder::Build(std::string name, const Data& data) {
    extended.push_back({name, data.file});
    auto root = SceneObject::Make(name.substr(name.rfind('/') + 1));
    Apply(*root, data);
    extended.pop_back();
    return root;
}

void TemplateBuilder::ReadFields() {
    for (const auto& [target, data] : unread) {
        // A target is an object for its place and a component for everything else. It is null if
        // the component was removed after its values were collected.
        reading = As<SceneObject>(target.Get());
        const bool isObject = reading;
        if (!isObject && target) reading = &As<Component>(target.Get())->GetSceneObject();
        // Skips objects that an extending template has removed.
        if (!reading || FindRemoval(*reading)) continue;
        if (isObject) {
            Transform& transform = reading->GetTransform();
            ReadMember(transform.GetType().fields, transform.GetType().name, &transform, *data);
        } else {
            ReadObject(*target, *data);
        }
    }
    // Removed objects are detached only now, because FindReference() had to tell them from names
    // that never existed.
    for (const Removal& removal : std::exchange(removals, {})) removal.object->Detach();
}

void TemplateBuilder::Apply(SceneObject& object, const Data& node) {
    if (node.kind == Data::Kind::Text) return Extend(object, node);
    if (node.kind != Data::Kind::Map) FailKind(node, "a map or the name of a template");
    if (const Data* base = node.Find("extends")) Extend(object, *base);
    // Components up to this count were there before this node's own keys. Only these may be
    // replaced by a more special type.
    const size_t inherited = object.components.size();
    for (const Data& item : node.items) {
        if (item.name == "extends") {
            continue;
        } else if (item.name == "name") {
            if (item.kind != Data::Kind::Text) FailKind(item, "a text");
            object.name = item.text;
        } else if (item.name == "active") {
            if (item.kind != Data::Kind::Flag) FailKind(item, "true or false");
            object.active = item.flag;
        } else if (item.name == "layer") {
            object.layer = ReadLayer(item);
        } else if (item.name == "children" || item.name == "changes") {
            continue;
        } else if (IsPlace(item.name)) {
            // Kept for the object and not for its transform, so that the value goes to whichever
            // transform the object has in the end.
            unread.push_back({&object, &item});
        } else if (item.name == "rect") {
            ApplyComponent(object, RectTransform::StaticType(), 0, item);
        } else {
            ApplyComponents(object, item, inherited);
        }
    }
    // Changes are applied first, because new children may replace removed ones.
    if (const Data* changes = node.Find("changes")) ApplyChanges(object, *changes);
    if (const Data* children = node.Find("children")) ApplyChildren(object, *children);
}

void TemplateBuilder::Extend(SceneObject& object, const Data& name) {
    if (name.kind != Data::Kind::Text) FailKind(name, "the name of a template");
    // Compares with the chain that is being applied. Finished templates have left it, so two
    // children may extend the same one.
    if (std::ranges::count(extended, name.text, &Source::name))
        throw DataError(name, fmt::format("\"{}\" would extend itself", name.text));
    const Data& base = resources.RequireData(name.text, name);
    extended.push_back({name.text, base.file});
    Apply(object, base);
    extended.pop_back();
}

void TemplateBuilder::ApplyComponents(SceneObject& object, const Data& item, size_t inherited) {
    const Type* type = Type::Find(item.name, Component::StaticType());
    if (!type || !type->create) {
        std::vector<std::string_view> names(std::begin(ownKeys), std::end(ownKeys));
        for (const Type* known : Type::GetAll())
            if (known->create && known->Is(Component::StaticType())) names.push_back(known->name);
        FailUnknown(item, "component", item.name, names);
    }
    if (item.kind != Data::Kind::None) SpecialiseComponent(object, *type, inherited);
    if (item.kind != Data::Kind::List) return ApplyComponent(object, *type, 0, item);
    // Pairs by position: with one inherited component of this type, a list of two changes it and
    // attaches a second.
    for (size_t i = 0; i < item.items.size(); ++i) ApplyComponent(object, *type, i, item.items[i]);
}

// Replaces an inherited component of a more general type by one of this type, unless the object
// already has one of exactly this type. The new one takes over the position of the old one and the
// values collected for it, which would otherwise be skipped.
void TemplateBuilder::SpecialiseComponent(SceneObject& object, const Type& type, size_t inherited) {
    auto& components = object.components;
    if (std::ranges::any_of(components, [&](const auto& one) { return &one->GetType() == &type; })) return;
    for (size_t i = 0; i < std::min(inherited, components.size()); ++i) {
        Component* const general = components[i].get();
        if (general == object.transform || !type.Is(general->GetType())) continue;
        Component& special = object.Attach(type);
        for (Unread& fields : unread)
            if (fields.target == general) fields.target = &special;
        std::swap(components[i], components.back());
        components.pop_back();
        return;
    }
}

void TemplateBuilder::ApplyComponent(SceneObject& object, const Type& type, size_t index, const Data& data) {
    Component* found = nullptr;
    // Counts index down at each component of this type: from 1, the first lowers it to 0 and the
    // second is found. Then it wraps around to the largest size_t, so no later one matches.
    for (const auto& component : object.GetComponents())
        if (&component->GetType() == &type && index-- == 0) found = component.get();
    // In a template, a RectTransform may also be called "Transform".
    if (type.Is(Transform::StaticType()) && object.transform->GetType().Is(type)) found = object.transform;
    if (data.kind == Data::Kind::None) {
        if (!found || found == object.transform)
            throw DataError(data, fmt::format("there is no {} to remove", type.name));
        std::erase_if(object.components, [found](const auto& component) { return component.get() == found; });
        return;
    }
    if (!found) found = &object.Attach(type);
    // Only the address is kept, so the parsed data must stay in place until ReadFields() is done.
    unread.push_back({found, &data});
}

void TemplateBuilder::ApplyChildren(SceneObject& object, const Data& children) {
    if (children.kind != Data::Kind::List && children.kind != Data::Kind::Map)
        FailKind(children, "a map or a list of objects");
    std::vector<SceneObject*> inherited;
    for (const auto& child : object.GetChildren()) inherited.push_back(child.get());
    for (const Data& child : children.items) {
        SceneObject& added = AddChild(object, child.name);
        // Applied before names are compared, because the child may get its name only here, from a
        // template or its own "name".
        Apply(added, child);
        const auto namesake = std::ranges::find(inherited, added.name, &SceneObject::name);
        const bool isTaken = !added.name.empty() && namesake != inherited.end();
        // A name that is taken is allowed only if the old child was removed before, for example
        // with "Sword" set to null under "changes" and a new "Sword" under "children".
        if (added.name.find('/') != added.name.npos || (isTaken && !FindRemoval(**namesake)))
            throw DataError(child,
                            fmt::format("\"{}\" is no new object; it belongs under \"changes\"", added.name));
        if (!isTaken) continue;
        Discard(**namesake);
        inherited.erase(namesake);
    }
}

void TemplateBuilder::ApplyChanges(SceneObject& object, const Data& changes) {
    if (changes.kind != Data::Kind::Map) FailKind(changes, "a map of objects");
    for (const Data& child : changes.items) {
        SceneObject* const found = object.FindChild(child.name);
        if (!found || FindRemoval(*found)) FailChild(object, child);
        if (child.kind == Data::Kind::None)
            TakeAway(*found, child);
        else
            Apply(*found, child);
    }
}

// Only marks the object, and notes in "outer" the other files of the chain that led here. If
// "boss" extends "knight", and "knight" removes the "Sword" of its own base, then "knight" is the
// file of the removal and "boss" is outer.
void TemplateBuilder::TakeAway(SceneObject& object, const Data& change) {
    removals.push_back({&object, change.file, {}});
    for (const Source& source : extended)
        if (source.file != change.file) removals.back().outer.push_back(source.file);
}

// Drops the marks on the object and on those below it, as ReadFields() would otherwise detach them
// again.
void TemplateBuilder::Discard(SceneObject& object) {
    std::erase_if(removals, [&object](const Removal& removal) {
        return removal.object == &object || removal.object->IsBelow(object);
    });
    object.Detach();
}

// An object below a removed one counts as removed as well. The pointer is valid only until
// removals changes.
const TemplateBuilder::Removal* TemplateBuilder::FindRemoval(const SceneObject& object) const {
    const auto found = std::ranges::find_if(removals, [&object](const Removal& removal) {
        return removal.object == &object || object.IsBelow(*removal.object);
    });
    return found == removals.end() ? nullptr : &*found;
}

// For an outer file the object was gone from the start, so a search for its names passes over it.
// For the file that removed it, and for the base it came from, it is still known, and
// FindReference() decides what that means.
bool TemplateBuilder::IsKnown(const SceneObject& object, const Data& name) const {
    const Removal* removal = FindRemoval(object);
    return !removal || !std::ranges::count(removal->outer, name.file);
}

SceneObject& TemplateBuilder::AddChild(SceneObject& object, std::string name) {
    auto child = SceneObject::Make(std::move(name), &object);
    SceneObject& added = *child;
    added.PutBelow(std::move(child), &object, nullptr);
    return added;
}

// Returns the objects at the smallest depth below "scope" that match a path. Skips the child "searched",
// which was searched before.
std::vector<SceneObject*> TemplateBuilder::FindNearest(const SceneObject& scope, const SceneObject* searched,
                                                       const Data& name, std::string_view path) const {
    std::vector<const SceneObject*> level{&scope};
    std::vector<SceneObject*> found;
    // Goes down one level at a time but finishes a level that has a match, so that the caller can
    // notice a name used twice at the same depth.
    while (!level.empty() && found.empty()) {
        std::vector<const SceneObject*> next;
        for (const SceneObject* object : level) {
            SceneObject* const match = object->FindChild(path);
            if (match && IsKnown(*match, name)) found.push_back(match);
            for (const auto& child : object->GetChildren())
                if (child.get() != searched) next.push_back(child.get());
        }
        level = std::move(next);
    }
    // If an object was removed and added again below another parent, only the new one counts.
    const auto isTaken = [this](const SceneObject* one) { return FindRemoval(*one) != nullptr; };
    if (!std::ranges::all_of(found, isTaken)) std::erase_if(found, isTaken);
    return found;
}

SceneObject* TemplateBuilder::FindInside(const Data& name) const {
    std::string_view path = name.text;
    if (path == ".") return reading;
    const SceneObject* scope = reading;
    // Each "../" goes up one parent and tries the rest of the path there: "../../Sword" ends at
    // the grandparent with "Sword". If that finds nothing, the wider search below starts from
    // there.
    while (path.starts_with("../") && scope->GetParent()) {
        path.remove_prefix(3);
        scope = scope->GetParent();
        SceneObject* const found = scope->FindChild(path);
        if (found && IsKnown(*found, name)) return found;
    }
    // Widens the search from the subtree of scope to that of its parent and so on, leaving out the
    // branch already searched. The name of a scope itself is tried after its subtree.
    const SceneObject* searched = nullptr;
    for (; scope; searched = std::exchange(scope, scope->GetParent())) {
        const auto found = FindNearest(*scope, searched, name, path);
        if (found.size() > 1)
            throw DataError(name, fmt::format("several objects are called \"{}\"; write a path", path));
        if (!found.empty()) return found[0];
        if (scope->name == path) return const_cast<SceneObject*>(scope);
    }
    return nullptr;
}

Object* TemplateBuilder::FindReference(const Data& name, Pick pick, std::string_view wanted) {
    if (Shader* shader = FindShader(name, wanted)) return shader;
    // No object has an asset, so these are only searched to name a mistake. Templates refer to many.
    const bool isAsset = Type::Find(wanted, Asset::StaticType()) != nullptr;
    SceneObject* inside = isAsset ? nullptr : FindInside(name);
    if (Object* part = inside ? pick(*inside) : nullptr) {
        const Removal* removal = FindRemoval(*inside);
        // The file that removes an object can't refer to it. In a base template the name was right
        // when written, so there the reference becomes null.
        if (removal && removal->file == name.file)
            throw DataError(name, fmt::format("\"{}\" is removed by this file", name.text));
        return removal ? nullptr : part;
    }
    // If the object found has another type than wanted, the name may still be that of a resource.
    Object* const packed = resources.Find(name.text);
    if (Object* part = packed ? pick(*packed) : nullptr) return part;
    if (isAsset) inside = FindInside(name);
    if (Object* found = packed ? packed : inside) FailPart(name, *found, wanted);
    const SceneObject* root = reading;
    while (root->GetParent()) root = root->GetParent();
    std::vector<std::string> paths;
    ListPaths(*root, {}, paths);
    std::vector<std::string_view> names{root->name};
    // Suggests bare names, as the search finds objects without their path. The views point into
    // paths, which must live until FailMissing() throws.
    for (const std::string& path : paths) names.push_back(std::string_view(path).substr(path.rfind('/') + 1));
    resources.FailMissing(name, wanted, std::move(names));
}

void TemplateBuilder::ListPaths(const SceneObject& object, const std::string& prefix,
                                std::vector<std::string>& paths) const {
    for (const auto& child : object.GetChildren()) {
        if (FindRemoval(*child)) continue;
        paths.push_back(prefix + child->name);
        ListPaths(*child, prefix + child->name + '/', paths);
    }
}

// Suggests whole paths such as "Hand/Sword", because these are accepted under "changes".
void TemplateBuilder::FailChild(const SceneObject& object, const Data& child) const {
    std::vector<std::string> paths;
    ListPaths(object, {}, paths);
    FailUnknown(child, "child", child.name, std::vector<std::string_view>(paths.begin(), paths.end()));
}

Object* AssetReader::FindReference(const Data& name, Pick pick, std::string_view wanted) {
    if (Shader* shader = FindShader(name, wanted)) return shader;
    // In a file of "UI/", "Title.png" means "UI/Title.png" first. If that exists but has the wrong
    // type, this is an error, and the name from the top isn't tried.
    Object* found = resources.Find(folder + name.text);
    if (!found) found = resources.Find(name.text);
    if (!found) resources.FailMissing(name, wanted);
    if (Object* part = pick(*found)) return part;
    FailPart(name, *found, wanted);
}

}  // namespace engine
