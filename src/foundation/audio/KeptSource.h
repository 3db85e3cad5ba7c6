#pragma once

#include <string>

#include "engine/sound/AudioSource.h"

namespace foundation {

// A source of its own for the whole run. It plays nothing yet.
engine::AudioSource& MakeKeptSource(std::string name, engine::AudioGroup* output);

}  // namespace foundation
