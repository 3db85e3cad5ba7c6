#pragma once

#include <string>

// Returns a line of JSON with the program's memory in megabytes (all of it, textures, other resources, the
// heap) and the number of its objects. Textures, resources and objects are the same on every machine.
std::string DescribeFootprint(const std::string& moment);
