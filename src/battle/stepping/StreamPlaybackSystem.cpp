/*
 * Plays a whole recorded battle step by step while the system is initialized, and serializes the
 * command log of the current one on request.
 */
#include "battle/stepping/StreamPlaybackSystem.h"

#include "base/serialization/BitStreamReader.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void StreamPlaybackSystem::Inject(Injector& inject) { inject(game); }

void StreamPlaybackSystem::Initialize() {
    if (replay) StreamPlayback();
}

void StreamPlaybackSystem::StreamPlayback() {
    game->IsReplay = true;
    game->frameManager.AdjustFramerate = false;

    base::BitStreamReader reader(replay->Content);
    CommandLog log = ReplayManager::Deserialize(reader);
    // This must come before the loop below, which moves the commands out of the log.
    for (const auto& [index, frame] : log.frames) {
        for (const Command& command : frame.commands) {
            const auto hero = command.Is(InputCode::UseAbility) ? command.GetInt() : std::nullopt;
            if (hero) spellFrameCount.Add({index, *hero});
        }
    }
    // Steps without commands still run, with an empty frame: if frameCount is 3 and only step 1
    // has commands, steps 0 and 2 get none.
    for (int32_t i = 0; i < log.frameCount; i++) {
        const auto frame = log.frames.find(i);
        game->ProcessFrame(i, frame == log.frames.end() ? Frame() : std::move(frame->second));
    }
}

Replay StreamPlaybackSystem::GetReplay() {
    writer.Reset();
    ReplayManager::Serialize(game->frameManager.GetLog(game->FrameCount() + 1), writer);
    return {writer.GetSerializedData()};
}

}  // namespace battle
