/*
 * Checks once per frame whether a known resource can be found, and then starts the game and plays
 * the intro. Until then AwaitResources() decides whether waiting makes sense: without the
 * permission it asks once and later quits, with it the files get two seconds to appear.
 */
#include "shell/startup/LoadingSceneBehaviour.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/CustomAudioListener.h"
#include "foundation/audio/SoundManager.h"
#include "shell/startup/ScreenLoadUtils.h"

using foundation::CustomAudioListener;

namespace shell {

ENGINE_TYPE(LoadingSceneBehaviour);

void LoadingSceneBehaviour::OnStart() { engine::StartRoutine(*this, Start()); }

engine::Routine LoadingSceneBehaviour::Start() {
    engine::Resources& resources = engine::Engine::Get().resources;
    while (!resources.Has(CustomAudioListener::PATH)) {
        // Read this before AwaitResources(), which sets asked.
        const bool isAsking = !StoragePermission::isGranted() && !asked;
        if (!AwaitResources()) co_return;
        // Leave time for an answer, because the next pass without the permission quits the game.
        if (isAsking) co_await engine::RealSeconds(1);
        co_await engine::NextFrame();
    }
    ScreenLoadUtils::LoadMain();
    CustomAudioListener::Create();
    if (auto* const sounds = foundation::SoundManager::GetInstance()) sounds->PlayIntro();
}

bool LoadingSceneBehaviour::AwaitResources() {
    constexpr double longest = 2;
    engine::Engine& engine = engine::Engine::Get();
    if (StoragePermission::isGranted()) {
        engine::LogInfo(fmt::format("The resources are missing at {:.2f}", engine.time.seconds));
        if (firstTime < 0) firstTime = engine.time.seconds;
        // If files were first missing at 3.0 s, the message appears after 5.0 s and the routine
        // ends.
        const bool isHopeless = engine.time.seconds - firstTime > longest;
        reinstallMessage->SetActive(isHopeless);
        return !isHopeless;
    }
    if (std::exchange(asked, true)) {
        engine::LogInfo("Asked once. Now good bye!");
        engine.Quit();
        return false;
    }
    engine::LogInfo("Hasn't asked before");
    StoragePermission::ask();
    return true;
}

}  // namespace shell
