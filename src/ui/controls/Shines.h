#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"

// Components that flash or shine.
namespace ui {

// Lets an image flash once and swell a little.
class BlinkAndScaleImage : public engine::Component {
public:
    void Animate();

    void OnDisabled() override { sequence.Kill(true); }

private:
    engine::Ref<engine::Image> image;
    engine::Ref<engine::Material> material;  // used during the flash; has the property "_Intensity"
    float scaleTarget = 1.05f, scaleSource = 1;
    float intensityTarget = 0.7f, intensitySource = 0;
    engine::Tween sequence;
    engine::Ref<engine::Material> safeMaterial;  // restored after the flash

    ENGINE_CLASS(BlinkAndScaleImage, (engine::Component),
                 (image, material, scaleTarget, scaleSource, intensityTarget, intensitySource, Animate))
};

class CharacterItemEffectHelper;

// Every two seconds, lets a random item inside its object shine.
class CharacterItemEffectHelperManager : public engine::Component {
public:
    void Add(CharacterItemEffectHelper& effect) { effects.emplace_back(&effect); }
    void Remove(CharacterItemEffectHelper& effect) { std::erase(effects, &effect); }

    void OnEnabled() override;

private:
    std::vector<engine::Ref<CharacterItemEffectHelper>> effects;

    ENGINE_CLASS(CharacterItemEffectHelperManager, (engine::Component))
};

// An item that can shine: the material of its image reads "_ShineTime".
class CharacterItemEffectHelper : public engine::Component {
public:
    void WaveState(bool value);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    engine::Ref<engine::Image> image;
    engine::Ref<CharacterItemEffectHelperManager> manager;
    engine::Material materialOff, materialOn;
    float waveTime = 1;  // seconds since the shine began; it ends after 1

    ENGINE_CLASS(CharacterItemEffectHelper, (engine::Component))
};

// Plays sounds at the events of an animation.
class AnimationEventSound : public engine::Component {
public:
    // Ignores objects that aren't a ClipPreset.
    void PlaySound(engine::Object* clipObject);

private:
    engine::Ref<foundation::UISoundPlayer> soundPlayer;

    ENGINE_CLASS(AnimationEventSound, (engine::Component), (soundPlayer, PlaySound))
};

}  // namespace ui
