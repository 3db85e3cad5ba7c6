#pragma once

#include <string>
#include <string_view>

// Where programs, tests and benchmarks find our data. Only one small file knows the folder of this copy of
// the tree, so everything else that one copy has compiled serves the others, too.
namespace paths {

// What the build makes of our data: Assets("/Lut").
std::string Assets(std::string_view below = {});
// Its pictures.
std::string Art(std::string_view below = {});

// What we have written.
std::string Data(std::string_view below = {});
std::string Levels(std::string_view below = {});
std::string Scenes(std::string_view below = {});
std::string Templates(std::string_view below = {});
std::string Tests(std::string_view below = {});

}  // namespace paths
