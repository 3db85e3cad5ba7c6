/*
 * Finds font files in the system's folders and loads them by file name. The folders are searched
 * once, on first use, and each font found is loaded once and then shared.
 */
#include "engine/text/SystemFonts.h"

#include <algorithm>
#include <filesystem>

namespace engine {

namespace {

namespace fs = std::filesystem;

constexpr const char* folders[] = {"/usr/share/fonts/truetype", "/usr/share/fonts/opentype", "/system/fonts"};
constexpr std::string_view endings[] = {".ttf", ".otf", ".ttc"};

}  // namespace

const std::map<std::string, std::string, std::less<>>& GetSystemFonts() {
    static const auto fonts = [] {
        std::map<std::string, std::string, std::less<>> found;
        for (const char* folder : folders) {
            std::error_code error;
            fs::recursive_directory_iterator file(folder, fs::directory_options::skip_permission_denied,
                                                  error);
            // A folder that is missing or can't be read further sets the error, which ends its
            // search but not that of the next folder.
            for (; !error && file != fs::recursive_directory_iterator(); file.increment(error)) {
                const fs::path& path = file->path();
                // Endings are compared with their case. If a file name occurs twice, emplace keeps
                // the first path.
                if (std::ranges::find(endings, path.extension().string()) != std::end(endings))
                    found.emplace(path.filename().string(), path.string());
            }
        }
        return found;
    }();
    return fonts;
}

std::shared_ptr<const FontFace> LoadSystemFont(std::string_view fileName) {
    static std::map<std::string, std::shared_ptr<const FontFace>, std::less<>> loaded;
    if (const auto known = loaded.find(fileName); known != loaded.end()) return known->second;
    const auto found = GetSystemFonts().find(fileName);
    if (found == GetSystemFonts().end()) return nullptr;
    // Whatever Load returns is kept, so a file isn't tried again.
    return loaded.emplace(fileName, FontFace::Load(found->second)).first->second;
}

}  // namespace engine
