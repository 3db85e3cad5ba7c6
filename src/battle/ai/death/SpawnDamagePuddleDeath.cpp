/*
 * Ends a unit's life by spawning another entity where it stood. The settings are read first and
 * kept as fields, which the puddle's configuration then takes over.
 */
#include "battle/ai/death/SpawnDamagePuddleDeath.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void SpawnDamagePuddleDeath::OnStartRunning(GameFrame& frame) {
    const EntityConfig& config = *frame.GetConfig(entityRef);
    spawnEntity = config.GetStringValue(Parameter::spawn_entity);
    level = config.GetIntValue(Parameter::puddle_level, -1);
    aliveTime = config.GetFixedFrameValue(Parameter::alive_time, 0);
    aliveLimit = config.GetBoolValue(Parameter::alive_limit, false);

    // Without an entity name there is no puddle, but the death goes on.
    if (!spawnEntity.empty()) SpawnPuddle(frame);
    ShowDeath(frame, true);
    frame.Send(CharacterDeadEvent{entityRef});
}

void SpawnDamagePuddleDeath::SpawnPuddle(GameFrame& frame) const {
    const auto mobs = frame.GetSystem<IEcsSpawnSystem>();
    if (!mobs) return;
    // If puddle_level isn't set, level is -1 and a unit of level 5 leaves a puddle of level 5. A
    // configured 0 stays 0.
    auto puddle = std::make_shared<EntityConfig>(
        spawnEntity, level < 0 ? frame.GetConfig(entityRef)->level : level, std::string_view());
    puddle->NewGuid();
    puddle->position = frame.GetGameEntity(entityRef)->GetPosition();
    // The puddle gets its lifetime from the dying unit's configuration, not from its own.
    puddle->SetCustomValue(Parameter::alive_time, DataBase{aliveTime});
    puddle->SetCustomValue(Parameter::alive_limit, DataBase{aliveLimit});
    mobs->SpawnEntity(std::move(puddle));
}

void SpawnDamagePuddleDeath::State(base::Archive& ar) {
    BaseDeathAction::State(ar);
    ar(spawnEntity, level, aliveTime, aliveLimit);
}

}  // namespace battle
