#pragma once

#include <string>

#include "engine/sound/AudioSource.h"

namespace foundation {

// Creates an audio source that is kept across scene changes.
engine::AudioSource& MakeKeptSource(std::string name, engine::AudioGroup* output);

}  // namespace foundation
