/*
 * Counts steps and tries to send a unit whenever the current wait is over. The constructor reads
 * pairs of a unit name and a wait from the config. Visit() does the counting, GetSpawnEntity()
 * picks the entry together with the next wait, and Spawn() hands the new unit to
 * MobGenerateSystem.
 */
#include "battle/ai/mobs/AI_portal.h"

#include "battle/ai/attacks/Spawning.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t mostEntries = 10;

// Returns the parameter of an entry, such as spawn_entity_3. Their numbers are consecutive.
constexpr Parameter KeyOf(Parameter first, int32_t entry) {
    return static_cast<Parameter>(static_cast<int32_t>(first) + entry);
}
// KeyOf() only adds, so a key put into or taken out of either run shifts its end and stops the
// build here.
static_assert(KeyOf(Parameter::spawn_entity_0, mostEntries - 1) == Parameter::spawn_entity_9);
static_assert(KeyOf(Parameter::spawn_period_0, mostEntries - 1) == Parameter::spawn_period_9);

}  // namespace

AI_portal::AI_portal(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef), spawnType(config()->GetIntValue(Parameter::spawn_type, 0)) {
    const EntityConfig& portal = *config();
    for (int32_t i = 0; i < mostEntries; i++) {
        const Parameter entity = KeyOf(Parameter::spawn_entity_0, i),
                        period = KeyOf(Parameter::spawn_period_0, i);
        // The first gap ends the list: with entries 0, 1 and 3 set, only 0 and 1 are read.
        if (!portal.HasStringValue(entity) || !portal.HasFixedFrameValue(period)) break;
        data.push_back({portal.GetFixedFrameValue(period, 0), std::string(portal.GetStringValue(entity))});
    }
}

void AI_portal::Visit() {
    currentTime++;
    if (status == BTStatus::NODE_READY) {
        currentTime = 0;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING && currentTime >= period) {
        // period starts at 0, so the first unit is due on the visit right after the start.
        currentTime = 0;
        Spawn(GetSpawnEntity());
    }
}

std::string_view AI_portal::GetSpawnEntity() {
    const auto count = static_cast<int32_t>(data.size());
    // Without entries the remainder below would divide by zero.
    if (count == 0) {
        period = never;
        return {};
    }
    const bool inTurn = spawnType < 0 || spawnType >= count;
    // With three entries in turn, iterator first goes from -1 to 0 and period takes the wait of
    // entry 1.
    iterator = inTurn ? (iterator + 1) % count : spawnType;
    // spawnPeriod is the wait before the entry's own unit, so take that of the next entry.
    period = data[inTurn ? (iterator + 1) % count : iterator].spawnPeriod;
    return data[iterator].spawnEntity;
}

void AI_portal::Spawn(std::string_view name) {
    if (!IsCharacter(name)) return;
    const auto unit = MakeChild(gameFrame, entityRef, name, FPVector2::Down, 1);
    unit->level = GetSpawnLevel(*config());
    gameFrame.GetSystem<MobGenerateSystem>()->SpawnEntity(unit);
}

void AI_portal::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(period, currentTime, iterator);
    // An index of -1 means that no entry has been picked yet.
    ar.Require(iterator >= -1 && iterator < std::ssize(data), "The current unit of a portal doesn't exist");
}

}  // namespace battle
