#pragma once

#include <functional>

#include "Options.h"

// Tells what a player would stumble over in all that is shown: a text that leaves its box, is cut or hidden,
// and what is pressed but too small for a finger, below something else, or hidden by the device. Gives the
// number of faults.
int FindFaults();

// Has the scene shown on several screens, and looks at each: `show` calls what it is given before the scene
// is gone. Gives the program's result.
int LookOver(const GalleryOptions& options,
             const std::function<void(const GalleryOptions&, const std::function<void()>& look)>& show);
