#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Texture.h"

namespace widgets {

// A cache of downloaded pictures: the latest in memory, and all of them in a folder.
class DownloadCacheCollection {
public:
    using Texture = std::shared_ptr<engine::Texture>;

    // If empty, pictures are only cached in memory.
    std::filesystem::path folder;

    // Returns null if the picture has to be downloaded.
    Texture Find(const std::string& link);
    // Throws for bytes that hold no picture.
    Texture Add(const std::string& link, std::string_view bytes);
    // Frees the memory, but keeps the files.
    void Clear() { cache.clear(); }
    size_t GetSize() const { return cache.size(); }

private:
    struct DownloadCache {
        std::string link;
        Texture texture;
    };

    Texture Keep(const std::string& link, const engine::Picture& picture);
    Texture Read(const std::string& link);
    void Write(const std::string& link, const engine::Picture& picture) const;
    std::filesystem::path GetPath(std::string_view link) const;

    std::vector<DownloadCache> cache;  // the oldest first
};

}  // namespace widgets
