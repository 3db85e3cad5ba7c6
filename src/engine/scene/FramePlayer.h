#pragma once

#include <optional>

#include "engine/graphics/SpriteAtlas.h"
#include "engine/scene/Component.h"

namespace engine {

// Gives the image or sprite renderer on its object one picture after the other.
class FramePlayer : public Component {
public:
    // From its first picture on.
    void Play(SpriteAnimation* value);
    // Seconds since the first picture.
    float GetTime() const { return time; }
    void SetTime(float value);
    // One that doesn't repeat ends with its last picture.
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
    std::vector<Ref<Sprite>> frames;  // without an animation
    // Those of the animation, unless they are set.
    std::optional<float> rate;
    std::optional<bool> loop;
    float time = 0;

    ENGINE_CLASS(FramePlayer, (Component), (animation, frames, rate, loop, time))
};

}  // namespace engine
