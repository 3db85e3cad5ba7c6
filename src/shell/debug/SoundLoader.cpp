/*
 * Replaces the clips of presets with sound files from a folder while the game runs. LoadSounds
 * starts Load as a routine, which normalizes the path once and then tries the numbered files of
 * each preset, one file per frame.
 */
#include "shell/debug/SoundLoader.h"

#include <fmt/format.h>

#include <charconv>
#include <filesystem>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(SoundLoader);

namespace {

constexpr int mostClips = 8;

// Returns null, and writes to the log, if the file is missing or isn't a sound.
engine::AudioClip* LoadClip(const std::string& file) {
    if (!std::filesystem::is_regular_file(file)) {
        engine::LogInfo("There is no " + file);
        return nullptr;
    }
    engine::Resources& resources = engine::Engine::Get().resources;
    // Drops what an earlier load left under this name, so that an edited file is read anew.
    resources.Unload(file);
    resources.Add(file, [file] { return base::ReadFile(file); });
    return resources.Load<engine::AudioClip>(file);
}

}  // namespace

void SoundLoader::LoadSounds() {
    engine::StartRoutine(*this, [this] { return Load(); });
}

std::string SoundLoader::NormalizePath(std::string_view path) {
    constexpr std::string_view scheme = "file://";
    if (path.starts_with(scheme)) path.remove_prefix(scheme.size());
    std::string plain;
    // Turns "%20" into a space and skips its two digits. A percent sign without two hexadecimal
    // digits after it, as in "100%", stays as it is.
    for (size_t i = 0; i < path.size(); i++) {
        unsigned char code = 0;
        const char* const digits = path.data() + i + 1;
        const bool isEscaped = path[i] == '%' && i + 2 < path.size() &&
                               std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2;
        plain += isEscaped ? static_cast<char>(code) : path[i];
        if (isEscaped) i += 2;
    }
    return std::filesystem::absolute(plain).lexically_normal().string();
}

engine::Routine SoundLoader::Load() {
    const std::string folder = NormalizePath(path);
    for (const auto& preset : presets) {
        const std::string& name = preset->GetName();
        std::vector<engine::Ref<engine::AudioClip>> clips;
        // A preset "UI/Click" looks for Click_01.wav to Click_08.wav. Without a slash rfind gives
        // npos, which plus one wraps to 0, so the whole name is used. Gaps are allowed: 01 and 03
        // alone give two clips.
        for (int i = 1; i <= mostClips; i++) {
            if (auto* const clip =
                    LoadClip(fmt::format("{}/{}_{:02}.wav", folder, name.substr(name.rfind('/') + 1), i)))
                clips.emplace_back(clip);
            // Spreads the reading over frames: ten presets take 80 of them.
            co_await engine::NextFrame();
        }
        if (!clips.empty()) preset->SetClips(std::move(clips));
    }
}

}  // namespace shell
