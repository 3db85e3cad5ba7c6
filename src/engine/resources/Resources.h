#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/Data.h"

namespace engine {

class Preloader;
struct FileContent;

// Loads templates and assets by name. Names are only looked up in an index of the added files, and never
// become a path.
class Resources {
public:
    Resources();
    ~Resources();

    // Adds every file of a folder. "UI/Title.json" is loaded as "UI/Title". "UI/Title.png" and
    // "UI/Title.png.packed" are both loaded as "UI/Title.png", and "UI/Title.png.json" may set its fields.
    void AddFolder(const std::string& folder);
    // Adds a single file. "read" may be called on any thread. Error messages contain "place" or, if that is
    // empty, the name.
    void Add(std::string name, std::function<std::string()> read, std::string place = {});
    // Registers a function that decodes files with this ending, such as ".png". Call it before AddFolder().
    // The function may run on any thread, and the MakeAsset that it returns runs on the main thread.
    using Format = MakeAsset (*)(const PackedFile& file);
    void AddFormat(std::string ending, Format format);
    bool Has(std::string_view name) const { return files.contains(name); }
    // The names of all files below a folder such as "Terms/", sorted.
    std::vector<std::string> GetNames(std::string_view folder) const;
    // The bytes of a file; throws std::out_of_range when there is none.
    std::string ReadFile(const std::string& name) const { return files.at(name).read(); }

    // The name that the last load didn't find, or an empty string. Used in error messages of Instantiate().
    const std::string& GetLastMissing() const { return lastMissing; }

    // Returns a template's root object or a component on it, an asset or a part of one. Each file is loaded
    // only once. Returns null if the resource is missing, or if its file has an error, which is logged.
    template <class T>
    T* Load(std::string_view name) {
        Object* found = LoadObject(name);
        return found ? Pick<T>(*found) : nullptr;
    }

    // Reads and decodes files on another thread, with everything they refer to, so that loading them later
    // takes less time. Returns the progress from 0 to 1.
    std::shared_ptr<const std::atomic<float>> Preload(const std::vector<std::string>& paths);

    // The memory of all loaded pixels and sounds, without the copies of the graphics driver.
    size_t CountBytes() const;

    // The names of everything that is loaded, for finding files that are loaded at the wrong moment.
    std::set<std::string> GetLoaded() const;

    // Unloads a template or asset. References to it become null, and the next load reads the file again.
    void Unload(std::string_view name);
    void UnloadAll();

private:
    friend class AssetReader;
    friend class Preloader;
    friend class TemplateBuilder;

    struct Loaded {
        Ref<Object> object;
        std::unique_ptr<Asset> asset;  // null for a template: its objects belong to a scene
        bool isTold = false;
    };

    // The location of a resource, for example the file "heroes" and its part "ally/Knight".
    struct Place {
        std::string_view file;  // empty when there is none
        std::string_view part;
    };

    Object* LoadObject(std::string_view name);
    Place Locate(std::string_view name) const;
    // Returns null if there is no such resource, and throws if its file has an error.
    Object* Find(std::string_view name);
    // These four throw if a resource is missing or has an error. "place" is the value that refers to it.
    [[noreturn]] void FailMissing(const Data& place, std::string_view wanted,
                                  std::vector<std::string_view> others = {});
    Object& Require(std::string_view name);
    const Data& RequireData(std::string_view name, const Data& place);
    const Data& Parse(std::string_view name);
    // These two may run on any thread.
    FileContent Read(std::string_view name) const;
    std::vector<std::string> FindReferences(std::string_view name, const Data& data) const;
    // Returns the preloaded content of a file, or reads it now.
    FileContent Take(std::string_view name);
    // Returns null for JSON files.
    Format FindFormat(std::string_view name) const;
    Object& LoadAsset(std::string_view name, const Type& type, const Data& data);
    Object& LoadFormat(std::string_view name);
    Object& Finish(std::string_view name, std::unique_ptr<Asset> made, const Data* fields);
    Loaded& Hold(std::string_view name, std::unique_ptr<Asset> asset);
    Object& LoadTemplate(std::string_view name, const Data& data);

    struct File : PackedFile {
        std::string place;
    };
    void Add(File file);
    // Guards files and formats. Only the main thread changes them, so it doesn't lock for reading.
    mutable std::mutex indexLock;
    std::map<std::string, File, std::less<>> files;
    std::map<std::string, Format, std::less<>> formats;
    std::map<std::string, Data, std::less<>> parsed;
    std::map<std::string, Loaded, std::less<>> loaded;
    std::vector<std::string> fresh;  // loaded since the outermost load began
    std::string lastMissing;
    int depth = 0;
    std::unique_ptr<Preloader> preloader;  // destroyed before the members from which it reads
};

}  // namespace engine
