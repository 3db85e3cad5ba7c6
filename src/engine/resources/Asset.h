#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/Describe.h"

namespace engine {

// Data that is no component: loaded once by name and shared by everything that refers to it.
class Asset : public Object {
public:
    const std::string& GetName() const { return name; }

    // Something that the asset holds: "ally/Knight" of the atlas "heroes" is the resource
    // "heroes/ally/Knight". None when there is no such thing.
    virtual Object* FindPart(std::string_view) const { return nullptr; }
    virtual std::vector<std::string_view> ListParts() const { return {}; }

    // What it holds of pixels or sound.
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

// What is packed under a name. It may be read on any thread, and as often as somebody wants it.
struct PackedFile {
    std::string name;
    std::function<std::string()> read;
    std::string path = {};  // empty for what lies in no file
};

// Makes an asset of what was read of its file.
using MakeAsset = std::function<std::unique_ptr<Asset>()>;

}  // namespace engine
