#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"
#include "foundation/audio/ClipPreset.h"

namespace shell {

// Lets sound designers try their sounds in the game: replaces the clips of each preset with up to eight files
// from a folder, Click_01.wav and so on. A preset without files keeps its clips.
class SoundLoader : public engine::Component {
public:
    void LoadSounds();
    // Converts a path or an address such as "file:///home/me/new%20sounds" to an absolute path.
    static std::string NormalizePath(std::string_view path);

private:
    engine::Routine Load();

    std::vector<engine::Ref<foundation::ClipPreset>> presets;
    std::string path;

    ENGINE_CLASS(SoundLoader, (engine::Component), (presets, path, LoadSounds))
};

}  // namespace shell
