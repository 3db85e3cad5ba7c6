#pragma once

#include <filesystem>

#include "math/FPLut.h"

namespace math {

// Reads each table from the file of its name in the folder.
LutProvider FileLutProvider(std::filesystem::path folder);

}  // namespace math
