#pragma once

#include <cstdint>
#include <string>

#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/stepping/SimulationEvents.h"
#include "engine/core/Event.h"

namespace battle {
class QuestGame;
}

namespace engine {
class Transform;
}

namespace presentation {
class FXGoldEntity;
}

namespace foundation {

// Coins that burst out of a destroyed object.
struct CoinData {
    presentation::FXGoldEntity* Fx = nullptr;
    int32_t Gold = 0;
    float CurrentTime = 0;
};

// Battle events for screens. One object serves all battles, so screens must unsubscribe when they close.
class GlobalEvents {
public:
    // Raised with the unit, the change, the new amount, and 1 for a gain or -1 for a loss.
    engine::Event<battle::EntityRef, int64_t, int64_t, int32_t> GoldChanged;
    engine::Event<battle::DamageBlock> CharacterDamaged;
    // Raised when a hero casts a spell, with the hero's side and the hero.
    engine::Event<uint8_t, battle::EntityRef> AbilityUsed;
    engine::Event<battle::EntityRef> CharacterDead;
    engine::Event<> GameContinueDialogue;
    engine::Event<int32_t> StarsCountChanged;
    engine::Event<int32_t> GameEndTimeChanged;
    engine::Event<> GameStarted;
    engine::Event<> GameComplete;
    engine::Event<> GameRestored;
    engine::Event<bool> GamePaused;
    engine::Event<std::string> GameTrigger;
    engine::Event<battle::EntityRef> TipSpellCast;
    engine::Event<> SurvivalProcess;
    engine::Event<battle::EntityRef, bool> DangerNotification;
    engine::Event<battle::EntityRef, float> HeroStunnedSeconds;
    engine::Event<battle::EntityRef, int32_t> HeroCooldownBeginSeconds;
    engine::Event<battle::GlobalAbilityEnum> BoosterUsed;
    engine::Event<battle::GlobalAbilityEnum, battle::BoosterConfig> GlobalAbilityUsed;
    engine::Event<battle::TalentsEnum, uint8_t> TalentUsed;
    engine::Event<> BoosterGenerated;
    engine::Event<CoinData> IncreaseGoldFromObject;
    engine::Event<engine::Transform*, float> ChangeCameraTarget;
    engine::Event<battle::EntityRef> ShowBossHpBar;
    engine::Event<> DistanceChanged;
    engine::Event<> CheckpointChanged;
    engine::Event<battle::EntityRef, float> GoldRunnerAttackTime;
    // Raised when the player taps on the field and misses all heroes.
    engine::Event<> missClick;
    // These are raised by GamePlayer, which hosts the battles.
    engine::Event<> gameWillBeDestroyed;
    engine::Event<battle::QuestGame*> gameFrame;
    engine::Event<> gameExit;
    engine::Event<> gamePrepare;
    engine::Event<> gameEnter;
    engine::Event<> gameCreated;
};

}  // namespace foundation
