#pragma once

#include <string>

#include "battle/world/EntityRef.h"
#include "engine/scene/SceneObject.h"
#include "foundation/audio/ClipPreset.h"
#include "foundation/audio/SoundPlayer.h"

// Events that the views of a battle send to each other and to the screens.
namespace presentation {

// Kinds of sounds. Each has its own limit of how many play at the same time.
enum class Mixers { FOOTSTEP, HIT, ATTACK, DAMAGE, SPELL_ATTACK, DEATH, OTHER };
BOOST_DESCRIBE_ENUM(Mixers, FOOTSTEP, HIT, ATTACK, DAMAGE, SPELL_ATTACK, DEATH, OTHER)

// Sent to a unit to play a sound on its body. An external sound continues when the body is gone.
struct PlaySoundEvent {
    engine::Ref<foundation::ClipPreset> preset;
    Mixers mixer = Mixers::OTHER;
    bool external = false;
};

// This event and those below are sent to the battle, not to a unit.

struct PlayGlobalSoundEvent {
    engine::Ref<foundation::ClipPreset> preset;
    foundation::Priority priority = foundation::Priority::LOW_PRIORITY;
};

// The boss who had music of its own has died.
struct PlayBattleMusicEvent {
    battle::EntityRef boss;
};

struct PlayBossMusicEvent {
    battle::EntityRef boss;
    std::string key;
};

struct ShakeCameraEvent {};

// Moves the camera to an object after a delay of "time" seconds.
struct ChangeCameraTargetEvent {
    engine::Ref<engine::Transform> transform;
    float time = 0;
};

// Sent when a piece of the landscape was placed.
struct ChunkCreatedEvent {
    engine::Ref<engine::SceneObject> sceneObject;
};

}  // namespace presentation
