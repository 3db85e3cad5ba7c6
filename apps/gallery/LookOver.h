#pragma once

#include <functional>

#include "Options.h"

// Prints what would disturb a player on the screen: texts that leave their box or are cut off or hidden, and
// buttons that are too small for a finger, covered, or hidden by the device. Returns the number of faults.
int FindFaults();

// Shows the scene on several screens and checks each of them. "show" has to call "look" before it closes the
// scene. Returns the exit status of the program.
int LookOver(const GalleryOptions& options,
             const std::function<void(const GalleryOptions&, const std::function<void()>& look)>& show);
