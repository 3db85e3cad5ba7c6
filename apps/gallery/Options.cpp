/*
 * Turns the command line into the options of one run. The inherited Read() gets a handler for each
 * option of the gallery and returns the remaining arguments, of which exactly one has to be the
 * scene. The scene's name is then resolved to a file, and only after this is the script beside it
 * looked for.
 */
#include "Options.h"

#include <Paths.h>
#include <fmt/format.h>

#include <filesystem>
#include <stdexcept>

// The placeholder in the text receives showUsage, the description of the options shared through
// ShowOptions.
std::string GalleryUsage() {
    return fmt::format(R"(Usage: gallery SCENE [OPTION]...

Shows a scene in a window: one of assets/gallery by its name, or any file. Without a display and a script,
it takes a picture after half a second.

{}
  --home FOLDER         keep the player's settings there; without it they are forgotten
  --language LANGUAGE   the language of the texts, en or ru (default: en)
  --bench               measure 300 frames without the graphics driver, and print their costs
  --look-over LANGUAGE  show the scene on several screens, and print what would disturb a player, such as
                        covered buttons or texts that are cut off
  --test FOLDER         play the script beside the scene, compare its pictures with tests/pictures, and
                        look the scene over in English and Russian; pictures that differ go to FOLDER

The exit code is 1 if --look-over or --test finds something.)",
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
                                           // This is the same field that --language sets, so the
                                           // two options overwrite each other.
                                           options.language = text;
                                       }},
                                      {"--test", [&](std::string_view text) {
                                           options.folder = text;
                                           options.isTest = true;
                                           options.writesPictures = false;
                                       }}});
    if (scenes.empty()) throw std::invalid_argument("No scene is given");
    if (scenes.size() > 1)
        throw std::invalid_argument(fmt::format("Only one scene can be shown, not also '{}'", scenes[1]));
    options.scene = scenes.front();
    const std::string ours = paths::Scenes("/" + options.scene + ".json");
    // A path that exists as given has priority over a scene of the gallery with this name. If
    // neither exists, the text stays unchanged.
    if (!std::filesystem::exists(options.scene) && std::filesystem::exists(ours)) options.scene = ours;
    const std::string script = std::filesystem::path(options.scene).replace_extension("txt").string();
    // For a scene "a/Shop.json" this is "a/Shop.txt". It is used only with --test, and a scene
    // without a script leaves the option as Read() left it.
    if (options.isTest && std::filesystem::exists(script)) options.script = script;
    return options;
}
