#pragma once

#include <optional>

#include "engine/graphics/SpriteAtlas.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays an animation: shows its pictures one after another in the object's image or sprite renderer.
class FramePlayer : public Component {
public:
    // Plays an animation from its first picture.
    void Play(SpriteAnimation* value);
    // Seconds since the first picture.
    float GetTime() const { return time; }
    void SetTime(float value);
    // Whether the animation has played to its end. Always false for an animation that repeats.
    bool HasEnded() const;

    void OnEnabled() override { Show(); }
    void OnUpdate() override;

private:
    void OnFieldsLoaded() override;

    const std::vector<Ref<Sprite>>& GetFrames() const { return animation ? animation->frames : frames; }
    float GetRate() const { return rate.value_or(animation ? animation->rate : 10); }
    bool IsLooping() const { return loop.value_or(animation ? animation->loop : true); }
    void Show();

    Ref<SpriteAnimation> animation;
    std::vector<Ref<Sprite>> frames;  // used without an animation
    // These two override the values of the animation if they are set.
    std::optional<float> rate;
    std::optional<bool> loop;
    float time = 0;

    ENGINE_CLASS(FramePlayer, (Component), (animation, frames, rate, loop, time))
};

}  // namespace engine
