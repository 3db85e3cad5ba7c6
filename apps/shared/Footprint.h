#pragma once

#include <string>

// A line of JSON: how much memory the program takes at a moment, and what it holds of textures and sounds, in
// megabytes. Only the latter two are the same on every machine.
std::string DescribeFootprint(const std::string& moment);
