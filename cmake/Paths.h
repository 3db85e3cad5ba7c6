#pragma once

#include <string>
#include <string_view>

// The folders of the game's data. Only Paths.cpp is compiled with their absolute paths, so that ccache can
// reuse all other objects in another checkout.
namespace paths {

// Generated data, such as Assets("/Characters.json").
std::string Assets(std::string_view below = {});
// Generated pictures.
std::string Art(std::string_view below = {});

// Hand-written data.
std::string Data(std::string_view below = {});
std::string Levels(std::string_view below = {});
std::string Scenes(std::string_view below = {});
std::string Templates(std::string_view below = {});
std::string Tests(std::string_view below = {});

}  // namespace paths
