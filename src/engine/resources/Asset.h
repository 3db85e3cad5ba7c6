#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/Describe.h"

namespace engine {

// Data such as a texture or a sound. It is loaded once by name, and shared by everything that refers to it.
class Asset : public Object {
public:
    const std::string& GetName() const { return name; }

    // Returns a part of the asset, or null. For example, the atlas "heroes" contains "ally/Knight", which is
    // the resource "heroes/ally/Knight".
    virtual Object* FindPart(std::string_view) const { return nullptr; }
    virtual std::vector<std::string_view> ListParts() const { return {}; }

    // The memory that its pixels or sound data take.
    virtual size_t CountBytes() const { return 0; }

protected:
    explicit Asset(std::string name = {}) : name(std::move(name)) {}

    virtual void OnLoaded() {}
    virtual void OnUnloaded() {}

private:
    friend class Resources;

    std::string name;

    ENGINE_CLASS(Asset, (Object))
};

// A file that was added to Resources. Any thread may read it, any number of times.
struct PackedFile {
    std::string name;
    std::function<std::string()> read;
    std::string path = {};  // on disk; empty if the content comes from elsewhere
};

// Creates an asset from the decoded content of its file.
using MakeAsset = std::function<std::unique_ptr<Asset>()>;

}  // namespace engine
