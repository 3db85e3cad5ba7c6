#include "Options.h"

#include <Paths.h>
#include <fmt/format.h>

#include <filesystem>
#include <stdexcept>

std::string GalleryUsage() {
    return fmt::format(
        R"(gallery SCENE           shows a scene, one of assets/gallery by its name or any file; without a
                        display it draws 30 frames and writes a picture. A script leaves its trace beside them
       {}
       [--home FOLDER]  for the player's settings, which are forgotten otherwise
       [--test FOLDER]  plays NAME.txt, which lies beside the scene, and compares its pictures with those in
                        tests/pictures; 1 when one is another, or something else isn't as it should be
       [--language ru]  of its texts
       [--look-over en] tells what a player would stumble over in a language, on several screens
       [--bench]        measures frames, with the calls of the graphics driver only counted)",
        showUsage);
}

GalleryOptions ParseGalleryOptions(int argc, char** argv) {
    GalleryOptions options;
    const auto scenes = options.Read(argc, argv,
                                     {{"--home", [&](std::string_view text) { options.home = text; }},
                                      {"--language", [&](std::string_view text) { options.language = text; }},
                                      {"--look-over",
                                       [&](std::string_view text) {
                                           options.isLookedOver = true;
                                           options.language = text;
                                       }},
                                      {"--test", [&](std::string_view text) {
                                           options.folder = text;
                                           options.isTest = true;
                                           options.writesPictures = false;
                                       }}});
    if (scenes.empty()) throw std::invalid_argument("No scene is given");
    if (scenes.size() > 1)
        throw std::invalid_argument(fmt::format("There is one scene at a time, not also '{}'", scenes[1]));
    options.scene = scenes.front();
    const std::string ours = paths::Scenes("/" + options.scene + ".json");
    if (!std::filesystem::exists(options.scene) && std::filesystem::exists(ours)) options.scene = ours;
    const std::string script = std::filesystem::path(options.scene).replace_extension("txt").string();
    if (options.isTest && std::filesystem::exists(script)) options.script = script;
    return options;
}
