#pragma once

#include <string>

namespace engine {

class Resources;

// Adds the sounds that a file lists. Each is named "sounds/" + its key + ".ogg", whatever its format is:
//     { "Click": { "file": "/usr/share/.../button.wav", "from": 0, "to": 0, "gain": 1.5 } }
void AddSounds(Resources& resources, const std::string& indexFile);

}  // namespace engine
