#pragma once

#include <string>

namespace engine {

class Resources;

// Packs the sounds that a file lists: each is found as "sounds/" + its name + ".ogg", whatever its file is.
//     { "Click": { "file": "/usr/share/.../button.wav", "from": 0, "to": 0, "gain": 1.5 } }
void AddSounds(Resources& resources, const std::string& indexFile);

}  // namespace engine
