#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string_view>

#include "battle/combat/EffectId.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/levels/ChunkInfo.h"
#include "battle/movement/Handler.h"
#include "battle/stepping/AnimImpulse.h"
#include "battle/stepping/TalentsEnum.h"
#include "battle/world/DamageBlock.h"
#include "battle/world/TriggerData.h"

namespace battle {

struct BoosterConfig;
class EntityConfig;

// Events for the presentation and the battle screen. Texts in them are only valid while a handler runs.

// The states of a unit's animation.
namespace AnimState {
inline constexpr int32_t GetIdleState() { return 0; }
inline constexpr int32_t GetRunState() { return 1; }
inline constexpr int32_t GetDeathState() { return 2; }
inline constexpr int32_t GetSpecialAttackState() { return 5; }
inline constexpr int32_t GetWinState() { return 6; }
}  // namespace AnimState

enum class AttackType : int32_t { Range = 0, Melee = 1 };
enum class VisualProjectileType : int32_t { Homing = 0, Positional = 1, Special = 2 };

// ---- Events on the battle bus.

// The LS_ events start the effect of a booster. The death of some units does, too: then "config" is null.
struct LS_EnergyX3Event {};

struct LS_FullManaEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_FullHPEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_ReviveEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_InfinityEnergyEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_StrikeEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_ShieldEvent {
    const BoosterConfig* config = nullptr;
};

struct LS_DamageEvent {
    const BoosterConfig* config = nullptr;
};

// A hit has been applied to its target.
struct DamageSentEvent {
    DamageBlock damageBlock;
};

// Raised when the battle is lost: the gold runner dies.
struct GoldRunnerDeathEvent {};

// An enemy stole gold from the gold runner.
struct StealGoldEvent {
    int32_t gold = 0;
};

// Something happened to a unit that can start its triggers.
struct TriggerEvent {
    TriggerHandleEvent triggerEvent = TriggerHandleEvent::None;
    EntityRef entityRef;
};

// A trigger of a unit fires.
struct TriggerActionEvent {
    TriggerActionType actionEvent = TriggerActionType::None;
    std::string_view triggerId;
    EntityRef entityRef;
};

// A hero cast its spell. "id" is the hero's side, always 0 outside duels.
struct AbilityUsedEvent {
    uint8_t id = 0;
    EntityRef entity;
};

struct BoosterGeneratedEvent {};

struct BoosterUsedEvent {
    GlobalAbilityEnum booster = GlobalAbilityEnum::None;
};

// For damage numbers and health bars.
struct CharacterDamagedEvent {
    DamageBlock damageBlock;
};

struct CharacterDeadEvent {
    EntityRef entityRef;
};

struct CheckpointChangedEvent {};

// A boss is about to attack the gold runner.
struct DangerNotificationEvent {
    EntityRef boss;
    bool show = false;
};

struct DistanceChangedEvent {};

// Goes to every unit, then to the battle bus.
struct GameCompleteEvent {};

// A survival run has ended and may be continued.
struct GameContinueDialogueEvent {};

// Raised once a second, with the whole seconds that are left.
struct GameEndTimeChangedEvent {
    int32_t time = 0;
};

struct GamePauseEvent {
    bool paused = false;
};

struct GameRestoredEvent {};

// A named cue for the battle screen.
struct GameTriggerEvent {
    // The cues for "The boss attacks!" and "Danger!". A level raises them by a GameTrigger.
    static constexpr std::string_view bossAttack = "ShowBossUI", danger = "ShowDangerUI";

    std::string_view eventName;
};

struct GlobalAbilityUsedEvent {
    GlobalAbilityEnum booster = GlobalAbilityEnum::None;
    const BoosterConfig* config = nullptr;
};

// "sign" is -1 for stolen gold, 1 for gained gold.
struct GoldChangedEvent {
    EntityRef entityRef;
    int64_t goldChanged = 0;
    int64_t goldAmount = 0;
    int32_t sign = 0;
};

// A boss's countdown to its attack on the gold runner.
struct GoldRunnerAttackTimeEvent {
    EntityRef boss;
    float time = 0;
};

struct HeroCooldownBeginSecondsEvent {
    EntityRef entity;
    int32_t time = 0;
};

struct HeroStunnedSecondsEvent {
    EntityRef entityRef;
    float time = 0;
};

struct PlayGameEvent {};

struct ShowBossHpBarEvent {
    EntityRef entityRef;
};

struct StarsCountChangedEvent {
    int32_t stars = 0;
};

struct SurvivalProcessEvent {};

struct TalentUsedEvent {
    TalentsEnum talent = TalentsEnum::FreeAbilityChanceTalent;
    uint8_t controller = 0;
};

// The replay is about to cast this hero's spell.
struct TipSpellCastEvent {
    EntityRef entity;
};

// Switches the battle's camera. It is off after loading and restarting, until the battle is entered.
struct EnableCameraEvent {
    bool show = false;
};

// The survival generator placed a chunk.
struct PlaceChunkEvent {
    std::shared_ptr<ChunkInfo> chunkInfo;
    FPVector2 position;
    bool isLastChunk = false;
    int32_t checkpoint = 0;

    // Serialised, because the level generator stores the last events that it has sent.
    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }
};

template <class Ar>
void Fields(Ar& ar, PlaceChunkEvent& event) {
    ar(event.chunkInfo, event.position, event.isLastChunk, event.checkpoint);
}

// The start of a survival run: its look and its first two chunks.
struct PlaceStartChunkEvent {
    std::string_view visual;
    std::string_view chunk0;
    std::string_view chunk1;
};

struct PlayCheckpointEffectEvent {
    float distance = 0;
};

struct StrikeEvent {};

// Raised when a puddle begins to slow a unit down, and when it stops.
struct SwampPuddleEvent {
    bool show = false;
};

struct UI_GameEnterEvent {};

// Raised to draw a shot. handler1 and handler2 are the control points of its curve.
struct VisualProjectileData {
    EntityRef entityRef;
    EntityRef targetRef;
    FPVector3 targetPosition;
    Handler handler1;
    Handler handler2;
    float speed = 0;
    std::string_view viewName;
    VisualProjectileType type = VisualProjectileType::Homing;
};

struct WinAnimationEvent {
    bool win = false;
};

// ---- Events on the bus of the unit that they concern.

struct AppearAnimationEvent {};

// "flag" starts or ends a lasting animation, such as Stun. "index" selects the variant of an attack.
struct ApplyImpulseEvent {
    static constexpr int32_t noVariant = std::numeric_limits<int32_t>::min();

    AnimImpulse impulse = AnimImpulse::Attack;
    bool flag = false;
    int32_t index = noVariant;
};

// All fields are zero when the attack stops.
struct ArbalesterTurnEvent {
    bool turn = false;
    float angle = 0;
    FPVector3 Forward;
    FPVector3 TargetPosition;
    FPVector3 EntityPosition;
};

// The golem has thrown its stone, which now follows this projectile.
struct AttachStoneEvent {
    EntityRef projectileRef;
};

// All views of the unit have been registered, so its body can be scaled.
struct BodyParametersEvent {};

struct ChangeDeathIndexEvent {
    int32_t deathIndex = 0;
};

// The unit's speed as a share of its walking speed.
struct ChangeSpeedEvent {
    float modificator = 0;
};

// From 1 down to 0.
struct ChangeSwampMonsterBarEvent {
    float value = 0;
};

struct ChangeTarget {
    EntityRef entityRef;
    EntityRef targetRef;
    float percent = 0;
    float angle = 0;
};

struct CreateFireballEvent {};

struct DamageSoundEvent {
    DamageBlock damageBlock;
};

// A part of this unit, such as a snowball, becomes a unit itself, which takes over the part's view.
struct DeAttachViewEvent {
    std::shared_ptr<EntityConfig> config;
    std::string_view guid;
};

struct DeathShaderEffectEvent {
    float delay = 0;
};

struct DestroyEvent {};

struct DestroyStoneEvent {};

struct EnableAnimatorEvent {
    bool enable = false;
};

struct EndVortexEvent {
    float speed = 0;
};

// If hideVisual is set, the view vanishes immediately.
struct EntityDeathEvent {
    EntityRef entityRef;
    bool hideVisual = false;
    bool frost = false;
};

struct FightComplete {};

// "type" is that of the effect, such as ColdEffect.
struct FreezingVisualEffectEvent {
    bool enable = false;
    EntityTypes type = EntityTypes::None;
};

struct GoldAmountAnimationEvent {
    float percent = 0;
};

struct GoldRunnerAttackNotificationEvent {
    bool show = false;
};

// "index" is the quality of the hero's ability.
struct HeroSpellCastEvent {
    int32_t index = 0;
};

// Shows or hides the effect on a hero that can cast its spell.
struct HeroSpellEffectEvent {
    bool show = false;
    bool fast = false;
    int32_t index = 0;
};

struct HideSwampMonsterBarEvent {};

// entityRef is the attacker. normalizedValue is the health after the hit, as a share of the maximum.
struct HitEvent {
    bool lastHit = false;
    bool spell = false;
    EntityRef entityRef;
    float normalizedValue = 0;
};

struct InterruptAttackEvent {};

struct MoveEvent {
    bool move = false;
};

struct PlayAnimationEvent {
    std::string_view state;
};

struct PlayAttackClipEvent {};

struct PlayFXInstantEvent {
    std::string_view name;
};

struct PlayFXLoopedEvent {
    bool enable = false;
    std::string_view name;
};

struct PlayFxByIdEvent {
    std::string_view id;
};

struct PlayHealStuffEffectEvent {};

struct PlayLoopedFxByIdEvent {
    EffectId id = EffectId::None;
    bool show = false;
};

struct PlayRotationAnimationEvent {
    int32_t side = 0;
};

struct PlaySoundPresetEvent {
    std::string_view id;
};

struct PlaySpecialHealEffectEvent {
    EntityRef targetRef;
};

struct PlayStateByTimeEvent {
    int32_t state = 0;
    float time = 0;
};

// Sets one of the states of AnimState.
struct PlayStateEvent {
    int32_t state = 0;
};

struct PrepareAppearAnimationEvent {};

struct PreparePuddleEvent {};

struct RavagerAbility1Event {
    bool show = false;
};

struct ResetFireballEvent {};

struct ReviveEvent {};

struct RogueSpellAttackEvent {
    FPVector3 position;
};

struct RollEvent {};

struct SetBodyActiveEvent {
    bool active = false;
};

// Sets a parameter of the animation. In a restored battle, "update" tells how many steps ago that was.
struct SetValueEvent {
    // The "key" of the parameter that is true during a looping special attack.
    static constexpr int32_t specialAttack = 1;

    int32_t key = 0;
    bool boolValue = false;
    int32_t update = 0;
};

struct ShadowVisualEffectEvent {
    bool enable = false;
};

struct ShootEvent {};

struct ShowSwampMonsterBarEvent {};

struct SnowShamanAttackEvent {
    EntityRef targetRef;
};

struct SpecialEffectEvent {
    bool show = false;
};

struct SpecialHealCastEvent {
    float radius = 0;
};

struct SpellShootEvent {
    EntityRef entityRef;
    FPVector2 direction;
    FPVector2 position;
    float distance = 0;
};

struct StartRollEvent {};

struct StartVortexEvent {};

struct StealGoldAnimationEvent {
    bool bossAttack = false;
};

struct StopDragonFireEvent {};

struct StopTurnEvent {};

struct SwampSpiderShootEvent {
    float distance = 0;
    FPVector2 direction;
};

struct TransparentVisualEffectEvent {
    bool enable = false;
    float time = 0;
};

// The unit turns toward its target to attack it.
struct TurnEvent {
    EntityRef entityRef;
    EntityRef targetRef;
    float angle = 0;
    bool inverse = false;
    AttackType attackType = AttackType::Range;
};

struct YetiSplashFxEvent {
    uint8_t index = 0;
};

struct AppearMusicEvent {
    std::string_view key;
};

struct AppearVisualEffectEvent {
    float time = 0;
};

struct PlaceFinishFlagEvent {
    FPVector2 position;
    int32_t distance = 0;
};

struct ReviveEffectEvent {
    EntityRef entityRef;
};

}  // namespace battle
