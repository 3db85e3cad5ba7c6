#pragma once

#include <string>

// A line of JSON: how much memory the program takes at a moment, what it holds of textures and sounds and on
// its heap, in megabytes, and its objects. Textures, sounds and objects are the same on every machine.
std::string DescribeFootprint(const std::string& moment);
