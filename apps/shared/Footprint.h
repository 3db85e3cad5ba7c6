#pragma once

#include <string>

// Returns a line of JSON: the megabytes of the whole program, of textures, of other resources and of the
// heap, and the number of objects. Textures, resources and objects are the same on every machine.
std::string DescribeFootprint(const std::string& moment);
