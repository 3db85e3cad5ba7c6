/*
 * Derives the picture from the elapsed time: OnUpdate() adds the frame's duration through
 * SetTime(), and Show() turns time and rate into an index and passes the sprite to the object's
 * ISpriteHolder.
 */
#include "engine/scene/FramePlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(FramePlayer);

void FramePlayer::Play(SpriteAnimation* value) {
    animation = value;
    SetTime(0);
}

void FramePlayer::SetTime(float value) {
    time = std::max(value, 0.0f);
    Show();
}

void FramePlayer::OnFieldsLoaded() {
    // Before creation there is nothing to refresh, as OnEnabled() shows the picture later.
    if (IsCreated()) Show();
}

void FramePlayer::OnUpdate() { SetTime(time + Engine::Get().time.frame); }

bool FramePlayer::HasEnded() const {
    // Five pictures at a rate of 10 end at 0.5 seconds, when the last one has had its full time.
    return !IsLooping() && time * GetRate() >= static_cast<float>(GetFrames().size());
}

void FramePlayer::Show() {
    const auto& shown = GetFrames();
    auto* holder = GetSceneObject().FindComponent<ISpriteHolder>();
    if (shown.empty() || !holder) return;
    const auto count = static_cast<float>(shown.size());
    float frame = std::max(time * GetRate(), 0.0f);
    if (IsLooping()) {
        // With 4 pictures at a rate of 10, a time of 0.5 gives frame 5, which wraps to 1, and the
        // time becomes 0.1.
        frame = std::fmod(frame, count);
        // Resets the time with each loop, because a large float would be inexact.
        if (GetRate() > 0 && time * GetRate() >= count) time = frame / GetRate();
    }
    // Without a loop, the limit holds the last picture.
    holder->SetSprite(shown[static_cast<size_t>(std::min(frame, count - 1))].Get());
}

}  // namespace engine
