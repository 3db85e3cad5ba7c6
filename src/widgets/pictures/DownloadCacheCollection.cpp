/*
 * Looks pictures up by their link, first in memory and then in the folder, and stores newly
 * downloaded ones in both. A picture read from a file also enters the memory cache, so the next
 * search finds it there. Trouble with files is reported but not passed on to the caller, who gets
 * a null texture if nothing could be read.
 */
#include "widgets/pictures/DownloadCacheCollection.h"

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "engine/core/Log.h"
#include "engine/graphics/WebPicture.h"

namespace fs = std::filesystem;

namespace widgets {

namespace {

// Files are named by this hash, so it has to be the same in every run.
int32_t Hash(std::string_view text) {
    // Unsigned arithmetic wraps around on overflow by definition. The result can be negative, so a
    // file name may begin with a minus sign.
    uint32_t hash = 2'166'136'261;
    for (const char character : text) hash = (hash ^ static_cast<uint8_t>(character)) * 16'777'619;
    return static_cast<int32_t>(hash);
}

void Report(const char* error) { engine::LogInfo(std::string("The picture cache has failed: ") + error); }

}  // namespace

DownloadCacheCollection::Texture DownloadCacheCollection::Find(const std::string& link) {
    const auto found = std::ranges::find(cache, link, &DownloadCache::link);
    // A hit doesn't move the entry, so pictures leave memory in the order in which they came,
    // however often they are used.
    return found == cache.end() ? Read(link) : found->texture;
}

DownloadCacheCollection::Texture DownloadCacheCollection::Add(const std::string& link,
                                                              std::string_view bytes) {
    // Decoding comes first, so bytes that hold no picture throw before anything is stored.
    const engine::Picture picture = engine::DecodeWebPicture(bytes);
    // If writing fails, the picture is still kept in memory and returned.
    if (!folder.empty()) base::Guard([&] { Write(link, picture); }, Report);
    return Keep(link, picture);
}

DownloadCacheCollection::Texture DownloadCacheCollection::Keep(const std::string& link,
                                                               const engine::Picture& picture) {
    constexpr size_t MaxCacheSize = 64;
    constexpr ptrdiff_t CountOnClear = 8;
    // At 64 entries the 8 oldest go, which leaves 57 with the new one. A texture that is still in
    // use elsewhere survives through its shared pointer.
    if (cache.size() == MaxCacheSize) cache.erase(cache.begin(), cache.begin() + CountOnClear);
    return cache.emplace_back(link, std::make_shared<engine::Texture>(picture)).texture;
}

DownloadCacheCollection::Texture DownloadCacheCollection::Read(const std::string& link) {
    const fs::path path = GetPath(link);
    std::error_code ignored;
    if (folder.empty() || !fs::exists(path, ignored)) return nullptr;
    Texture texture;
    // A damaged file is removed, and the picture downloaded again.
    if (!base::Guard([&] { texture = Keep(link, engine::Picture::Load(path)); }, Report))
        fs::remove(path, ignored);
    return texture;
}

// Writes to a temporary file first, so that an interrupted write leaves no damaged picture.
void DownloadCacheCollection::Write(const std::string& link, const engine::Picture& picture) const {
    const fs::path path = GetPath(link);
    // The temporary file lies in the same folder, so the rename needn't move data between drives.
    // It replaces an older file of that name.
    const fs::path whole = path.string() + ".new";
    fs::create_directories(folder);
    picture.SavePng(whole);
    fs::rename(whole, path);
}

fs::path DownloadCacheCollection::GetPath(std::string_view link) const {
    return folder / (std::to_string(Hash(link)) + ".png");
}

}  // namespace widgets
