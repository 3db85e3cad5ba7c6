/*
 * Builds the paths of the data folders by appending the caller's text to a folder fixed at compile
 * time.
 */
#include "Paths.h"

namespace paths {
namespace {

// Adds no separator, so "below" has to bring its own slash: Levels("/1.json") ends in
// "/assets/levels/1.json", and an empty one gives the folder itself.
std::string Join(std::string_view folder, std::string_view below) {
    return std::string(folder).append(below);
}

}  // namespace

std::string Assets(std::string_view below) { return Join(ZELVAN_ASSETS, below); }
std::string Art(std::string_view below) { return Join(ZELVAN_ASSETS "/art", below); }

std::string Data(std::string_view below) { return Join(ZELVAN_SOURCE "/assets", below); }
std::string Levels(std::string_view below) { return Join(ZELVAN_SOURCE "/assets/levels", below); }
std::string Scenes(std::string_view below) { return Join(ZELVAN_SOURCE "/assets/gallery", below); }
std::string Templates(std::string_view below) { return Join(ZELVAN_SOURCE "/assets/templates", below); }
std::string Tests(std::string_view below) { return Join(ZELVAN_SOURCE "/tests", below); }

}  // namespace paths
