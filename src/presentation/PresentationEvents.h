#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "foundation/audio/ClipPreset.h"
#include "foundation/audio/SoundPlayer.h"

// What the views of a battle tell each other and the screens.
namespace presentation {

// Kinds of sounds, each with a limit of its own.
enum class Mixers { FOOTSTEP, HIT, ATTACK, DAMAGE, SPELL_ATTACK, DEATH, OTHER };
BOOST_DESCRIBE_ENUM(Mixers, FOOTSTEP, HIT, ATTACK, DAMAGE, SPELL_ATTACK, DEATH, OTHER)

// To a unit: let it be heard. An external sound goes on when the body is gone.
struct PlaySoundEvent {
    engine::Ref<foundation::ClipPreset> preset;
    Mixers mixer = Mixers::OTHER;
    bool external = false;
};

// On the battle bus.

struct PlayGlobalSoundEvent {
    engine::Ref<foundation::ClipPreset> preset;
    foundation::Priority priority = foundation::Priority::LOW_PRIORITY;
};

struct PlayBattleMusicEvent {};

struct PlayBossMusicEvent {
    std::string key;
};

struct ShakeCameraEvent {};

// The camera goes to see something after a time.
struct ChangeCameraTargetEvent {
    engine::Ref<engine::Transform> transform;
    float time = 0;
};

// A piece of the landscape was laid.
struct ChunkCreatedEvent {
    engine::Ref<engine::SceneObject> sceneObject;
};

}  // namespace presentation
