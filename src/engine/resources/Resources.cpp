/*
 * Finds named files in an index and turns them into live objects. A load goes from LoadObject()
 * through Find() and Locate() to Require(), which returns the loaded object or makes it: from a
 * decoded format, as an asset from JSON or as a template. The content comes from the preloader if
 * it is ready there, otherwise from Read(). Nested loads share depth and fresh, so that
 * LoadObject() can pass an error up to the outermost call, which logs it and unloads the files
 * that were begun.
 */
#include "engine/resources/Resources.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <set>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/graphics/PackedPicture.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/resources/Preloader.h"
#include "engine/resources/TemplateBuilder.h"
#include "engine/scene/Graveyard.h"
#include "engine/scene/Scene.h"
#include "engine/sound/AudioClip.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Asset);

namespace {

// Returns the class of the asset that a file contains, or null for a template.
const Type* FindAssetType(const Data& data) {
    // A file is an asset if its only top-level entry is named like an Asset type that can be
    // created.
    const Type* type = data.items.size() == 1 ? Type::Find(data.items[0].name, Asset::StaticType()) : nullptr;
    return type && type->create ? type : nullptr;
}

}  // namespace

Resources::Resources() : preloader(std::make_unique<Preloader>(*this)) {
    AddFormat(".png", &ReadTexture);
    AddFormat(".jpg", &ReadTexture);
    AddFormat(".glsl", &ReadShader);
    AddFormat(".ogg", &ReadSound);
    AddFormat(".wav", &ReadSound);
}
// Defined here, because the header only declares Preloader, and the unique_ptr needs the whole
// class to delete it.
Resources::~Resources() = default;

void Resources::AddFormat(std::string ending, Format format) {
    const std::scoped_lock guard(indexLock);
    formats[std::move(ending)] = format;
}

Resources::Format Resources::FindFormat(std::string_view name) const {
    // "UI/Title.png" gives ".png". Without a dot rfind() returns npos, which min() turns into the
    // length, since substr() throws for a start beyond the end.
    const auto found = formats.find(name.substr(std::min(name.rfind('.'), name.size())));
    return found == formats.end() ? nullptr : found->second;
}

void Resources::AddFolder(const std::string& folder) {
    namespace fs = std::filesystem;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        fs::path name = entry.path().lexically_relative(folder);
        // "Title.png.json" keeps its ending, because it sets fields of "Title.png".
        if (name.extension() == packedEnding ||
            (name.extension() == ".json" && !FindFormat(name.stem().string())))
            name.replace_extension();
        const std::string path = entry.path().string();
        // The file is read when it is needed, perhaps on the preloader's thread, so the function
        // keeps its own copy of the path.
        Add({{name.generic_string(), [path] { return base::ReadFile(path); }, path}, {}});
    }
}

void Resources::Add(std::string name, std::function<std::string()> read, std::string place) {
    Add({{std::move(name), std::move(read)}, std::move(place)});
}

void Resources::Add(File file) {
    const std::string name = file.name;
    if (file.place.empty()) file.place = name.ends_with(".json") ? name : name + ".json";
    // Drops what was parsed from an earlier file of this name. An object already loaded from it
    // stays until Unload().
    if (const auto old = parsed.find(name); old != parsed.end()) parsed.erase(old);
    {
        const std::scoped_lock guard(indexLock);
        files[name] = std::move(file);
    }
    // Called without indexLock: Forget() may wait for the preloader, which itself needs that lock
    // to finish reading.
    preloader->Forget(name);
}

std::vector<std::string> Resources::GetNames(std::string_view folder) const {
    std::vector<std::string> names;
    // The names are sorted, so those that start with the folder follow each other.
    for (auto file = files.lower_bound(folder); file != files.end() && file->first.starts_with(folder);
         ++file)
        names.push_back(file->first);
    return names;
}

std::shared_ptr<const std::atomic<float>> Resources::Preload(const std::vector<std::string>& paths) {
    std::vector<std::string> names;
    for (const std::string& path : paths) {
        // For a part such as "heroes/ally/Knight", its file "heroes" is preloaded. A missing path
        // is only logged, and the others are still read.
        if (const auto file = Locate(path).file; !file.empty()) {
            names.emplace_back(file);
            continue;
        }
        std::vector<std::string_view> all;
        for (const auto& [name, packed] : files) all.push_back(name);
        LogError(
            fmt::format("There is no \"{}\" to preload; did you mean \"{}\"?", path, FindNearest(path, all)));
    }
    return preloader->Start(std::move(names));
}

Object* Resources::LoadObject(std::string_view name) {
    // Code that runs while a file is being loaded may load others. Only the outermost call handles errors.
    const bool isOutermost = depth == 0;
    try {
        // The object of a known file may have been destroyed since. Then Find() loads it again.
        const auto known = loaded.find(name);
        Object* found = known != loaded.end() ? known->second.object.Get() : nullptr;
        if (!found) found = Find(name);
        lastMissing = found ? "" : name;
        return found;
    } catch (const std::exception& error) {
        lastMissing.clear();
        if (!isOutermost) throw;
        LogError(error.what());
        // Unloads all files of this call, because they may refer to the faulty one.
        for (const auto& broken : std::exchange(fresh, {})) Unload(broken);
        return nullptr;
    }
}

// The views returned point into "name", which must outlive them.
Resources::Place Resources::Locate(std::string_view name) const {
    if (Has(name)) return {name, {}};
    // Otherwise "heroes/" would pass for the whole file, with an empty part.
    if (name.ends_with('/')) return {};
    // Tries the longest file name first: for "heroes/ally/Knight" that is "heroes/ally", then
    // "heroes" with the part "ally/Knight". A slash at the start ends the search, because end - 1
    // would wrap around to npos and begin again.
    for (size_t end = name.rfind('/'); end != name.npos && end > 0; end = name.rfind('/', end - 1))
        if (Has(name.substr(0, end))) return {name.substr(0, end), name.substr(end + 1)};
    return {};
}

Object* Resources::Find(std::string_view name) {
    const auto [file, part] = Locate(name);
    if (file.empty()) return nullptr;
    Object& whole = Require(file);
    if (part.empty()) return &whole;
    const auto* asset = As<Asset>(&whole);
    return asset ? asset->FindPart(part) : nullptr;
}

void Resources::FailMissing(const Data& place, std::string_view wanted,
                            std::vector<std::string_view> others) {
    // If the file exists and only the part is wrong, the asset's own parts are suggested instead
    // of file names.
    const auto [file, part] = Locate(place.text);
    if (!part.empty())
        if (const auto* asset = As<Asset>(&Require(file)))
            FailUnknown(place, fmt::format("{} of \"{}\"", wanted, file), part, asset->ListParts());
    for (const auto& [name, packed] : files) others.push_back(name);
    if (wanted == Shader::StaticType().name)
        std::ranges::copy(Shader::ListBuiltIn(), std::back_inserter(others));
    FailUnknown(place, wanted, place.text, others);
}

// The name must be a key of files, as Locate() returns it, since Read() uses the entry without a
// check.
Object& Resources::Require(std::string_view name) {
    if (const auto found = loaded.find(name); found != loaded.end() && found->second.object)
        return *found->second.object;
    // Lowers the depth again even if the load throws.
    struct Depth {
        Resources& resources;
        explicit Depth(Resources& resources) : resources(resources) { ++resources.depth; }
        ~Depth() { --resources.depth; }
    };
    if (depth == 0) fresh.clear();
    const Depth deeper(*this);
    // Noted before loading, so that a file which fails halfway is unloaded too.
    fresh.emplace_back(name);
    if (FindFormat(name)) return LoadFormat(name);
    const Data& data = Parse(name);
    if (const Type* type = FindAssetType(data)) {
        Object& asset = LoadAsset(name, *type, data.items[0]);
        parsed.erase(std::string(name));  // only templates are needed again, by those that extend them
        return asset;
    }
    return LoadTemplate(name, data);
}

const Data& Resources::RequireData(std::string_view name, const Data& place) {
    const auto [file, part] = Locate(name);
    const bool isTemplate = part.empty() && !file.empty() && !FindFormat(file);
    if (file.empty()) FailMissing(place, "template");
    const Data* const data = isTemplate ? &Parse(file) : nullptr;
    if (!data || FindAssetType(*data))
        throw DataError(place, fmt::format("\"{}\" is no template", place.text));
    return *data;
}

// Map entries stay in place when others are added, so a TemplateBuilder can keep pointers into the
// data.
const Data& Resources::Parse(std::string_view name) {
    if (const auto found = parsed.find(name); found != parsed.end()) return found->second;
    return parsed.emplace(name, Take(name).data).first->second;
}

FileContent Resources::Take(std::string_view name) {
    auto ahead = preloader->Take(name);
    return ahead ? std::move(*ahead) : Read(name);
}

FileContent Resources::Read(std::string_view name) const {
    std::unique_lock guard(indexLock);
    // Copied, because Add() may replace the entry once the lock is released for reading and
    // decoding.
    const File file = files.find(name)->second;
    const Format format = FindFormat(name);
    guard.unlock();
    if (format) return {.make = format(file)};
    return {.data = ParseData(file.place, file.read())};
}

std::vector<std::string> Resources::FindReferences(std::string_view name, const Data& data) const {
    const std::scoped_lock guard(indexLock);
    const std::string folder(name.substr(0, name.rfind('/') + 1));
    std::set<std::string, std::less<>> found;
    const auto look = [&](const auto& self, const Data& value) -> void {
        if (value.kind == Data::Kind::Text) {
            // Searches in the same order as AssetReader::FindReference(): beside the file first,
            // then from the top. A text that merely happens to name a file counts too, which at
            // worst preloads too much.
            const std::string beside = folder + value.text;
            auto file = Locate(beside).file;
            if (file.empty()) file = Locate(value.text).file;
            if (!file.empty() && !found.contains(file)) found.emplace(file);
        }
        for (const Data& item : value.items) self(self, item);
    };
    look(look, data);
    return {found.begin(), found.end()};
}

Object& Resources::LoadAsset(std::string_view name, const Type& type, const Data& data) {
    return Finish(name, std::unique_ptr<Asset>(static_cast<Asset*>(type.create().release())), &data);
}

Object& Resources::Finish(std::string_view name, std::unique_ptr<Asset> made, const Data* fields) {
    // Registered before the fields are read, so that assets which refer to each other find this
    // one instead of loading it again without end.
    Loaded& entry = Hold(name, std::move(made));
    Asset& asset = *entry.asset;
    if (fields) AssetReader(*this, name.substr(0, name.rfind('/') + 1)).ReadObject(asset, *fields);
    asset.FieldsSet();
    // Set before OnLoaded(), so that Unload() calls OnUnloaded() even if OnLoaded() throws, but
    // not if reading the fields did.
    entry.isTold = true;
    asset.OnLoaded();
    return asset;
}

Object& Resources::LoadFormat(std::string_view name) {
    std::unique_ptr<Asset> made;
    try {
        made = Take(name).make();
    } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("{}: {}", name, error.what()));
    }
    const std::string settings = std::string(name) + ".json";
    return Finish(name, std::move(made), Has(settings) ? &Parse(settings) : nullptr);
}

Resources::Loaded& Resources::Hold(std::string_view name, std::unique_ptr<Asset> asset) {
    asset->name = name;
    Loaded& entry = loaded[std::string(name)];
    entry.object = asset.get();
    entry.asset = std::move(asset);
    return entry;
}

Object& Resources::LoadTemplate(std::string_view name, const Data& data) {
    TemplateBuilder builder(*this);
    auto owned = builder.Build(std::string(name), data);
    SceneObject& root = *owned;
    // The scene of templates takes the objects over; the entry in loaded holds only a reference.
    root.PutBelow(std::move(owned), nullptr, &Engine::Get().scenes.GetTemplates());
    // Registered before its fields are read, so that templates can refer to each other.
    loaded[std::string(name)].object = &root;
    builder.ReadFields();
    return root;
}

size_t Resources::CountBytes() const {
    size_t count = 0;
    for (const auto& [name, entry] : loaded)
        if (entry.asset) count += entry.asset->CountBytes();
    return count;
}

std::set<std::string> Resources::GetLoaded() const {
    std::set<std::string> names;
    for (const auto& [name, entry] : loaded)
        if (entry.object) names.insert(name);
    return names;
}

void Resources::Unload(std::string_view name) {
    // Done even if nothing is loaded, as the content may have been preloaded.
    preloader->Forget(name);
    const auto found = loaded.find(name);
    if (found == loaded.end()) return;
    // Taken out of the map first, so that code run by OnUnloaded() no longer finds the resource
    // there.
    Loaded entry = std::move(found->second);
    loaded.erase(found);
    if (entry.asset) {
        if (entry.isTold) entry.asset->OnUnloaded();
        entry.asset->EndLife();
        Engine::Get().graveyard.Bury(std::move(entry.asset));
    } else {
        DestroyNow(As<SceneObject>(entry.object.Get()));
    }
}

// Starts from the first entry each time, because unloading one may change the map elsewhere.
void Resources::UnloadAll() {
    while (!loaded.empty()) Unload(std::string(loaded.begin()->first));
    preloader->ForgetAll();
}

}  // namespace engine
