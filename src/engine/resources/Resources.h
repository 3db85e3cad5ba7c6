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

// Templates, data assets and textures by name. Names are looked up in an index of what is
// packed and never become a path.
class Resources {
public:
    Resources();
    ~Resources();

    // Packs every file of the folder: "UI/Title.json" is found as "UI/Title", "UI/Title.png" as it is, and so
    // is "UI/Title.png.packed". Fields of the latter two may stand in "UI/Title.png.json".
    void AddFolder(const std::string& folder);
    // Mistakes in the file are told with its place, or else with its name here. It may be read on another
    // thread.
    void Add(std::string name, std::function<std::string()> read, std::string place = {});
    // Files whose names end so become assets of another kind than JSON describes. The engine knows ".png",
    // ".jpg" and ".glsl"; others are added before the folders. The format is called on any thread, and what
    // it gives on the main one.
    using Format = MakeAsset (*)(const PackedFile& file);
    void AddFormat(std::string ending, Format format);
    bool Has(std::string_view name) const { return files.contains(name); }
    // Of all that is packed below a folder, as "Terms/", in the order of their names.
    std::vector<std::string> GetNames(std::string_view folder) const;
    // The bytes of a packed file; throws std::out_of_range when there is none.
    std::string ReadFile(const std::string& name) const { return files.at(name).read(); }

    // What the last load didn't find; empty when it found something. It tells what a copy of nothing wanted.
    const std::string& GetLastMissing() const { return lastMissing; }

    // A template's root object or one of its components, an asset or a part of one, loaded once. None when
    // there is no such resource, or when its file has a mistake, which is logged.
    template <class T>
    T* Load(std::string_view name) {
        Object* found = LoadObject(name);
        return found ? Pick<T>(*found) : nullptr;
    }

    // Has files read and decoded on another thread, with all that they refer to, so that their first use
    // takes less time. What is used earlier waits for it. Gives the progress from 0 to 1.
    std::shared_ptr<const std::atomic<float>> Preload(const std::vector<std::string>& paths);

    // What all that is loaded holds of pixels and sound. The driver's copies don't count.
    size_t CountBytes() const;

    // The names of all that is loaded, for whoever looks for loads at the wrong moment.
    std::set<std::string> GetLoaded() const;

    // Lets go of a loaded template or asset: references to it become none, and the next load reads it again.
    void Unload(std::string_view name);
    void UnloadAll();

private:
    friend class AssetReader;
    friend class Preloader;
    friend class TemplateBuilder;

    struct Loaded {
        Ref<Object> object;
        std::unique_ptr<Asset> asset;  // templates belong to a scene
        bool isTold = false;
    };

    // Where something lies: in the file of its name, or as a part in the asset that a shorter one holds.
    struct Place {
        std::string_view file;  // empty when there is none
        std::string_view part;
    };

    Object* LoadObject(std::string_view name);
    Place Locate(std::string_view name) const;
    // None when there is no such thing; throws when its file has a mistake.
    Object* Find(std::string_view name);
    // These throw DataError. The place is where the name stands.
    [[noreturn]] void FailMissing(const Data& place, std::string_view wanted,
                                  std::vector<std::string_view> others = {});
    Object& Require(std::string_view name);
    const Data& RequireData(std::string_view name, const Data& place);
    const Data& Parse(std::string_view name);
    // These may run on any thread.
    FileContent Read(std::string_view name) const;
    std::vector<std::string> FindReferences(std::string_view name, const Data& data) const;
    // What was read ahead, or is read now.
    FileContent Take(std::string_view name);
    // None for JSON.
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
    // Changed by the main thread alone, which therefore locks only for that.
    mutable std::mutex indexLock;
    std::map<std::string, File, std::less<>> files;
    std::map<std::string, Format, std::less<>> formats;
    std::map<std::string, Data, std::less<>> parsed;
    std::map<std::string, Loaded, std::less<>> loaded;
    std::vector<std::string> fresh;  // loaded since the outermost load began
    std::string lastMissing;
    int depth = 0;
    std::unique_ptr<Preloader> preloader;  // ends before what it reads from
};

}  // namespace engine
