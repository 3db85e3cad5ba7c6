#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"
#include "foundation/audio/ClipPreset.h"

namespace shell {

// Lets whoever makes sounds hear them in the game: each preset takes up to eight files of a folder,
// Click_01.wav and so on. One without any keeps its own.
class SoundLoader : public engine::Component {
public:
    void LoadSounds();
    // The folder of an address such as "file:///home/me/new%20sounds".
    static std::string NormalizePath(std::string_view path);

private:
    engine::Routine Load();

    std::vector<engine::Ref<foundation::ClipPreset>> presets;
    std::string path;

    ENGINE_CLASS(SoundLoader, (engine::Component), (presets, path, LoadSounds))
};

}  // namespace shell
