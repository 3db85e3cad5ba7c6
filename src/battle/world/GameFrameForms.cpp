// The stored form of a battle's state. It has no version, so older snapshots can't be read after a change.

#include <algorithm>

#include "battle/combat/StartBuffSystem.h"
#include "battle/world/Entities.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// A snapshot with more steps than a command log can hold is invalid.
constexpr int32_t maxFrameCount = 1 << 20;

// Write, WriteState and Read share this template, so the order of the fields in this one call is
// the stored order for all of them.
template <class Ar>
void BattleFields(Ar& ar, GameFrame& frame) {
    ar(frame.CurrentPlayer, frame.FrameCount, frame.IsPvp, frame.HasSanta, frame.Shift, frame.AllegianceData);
    ar.Require(frame.FrameCount >= 0 && frame.FrameCount <= maxFrameCount, "A battle can't be that old");
}

// Kept apart from BattleFields because Write and Read put the two squad positions between the two
// groups, while WriteState leaves them out.
template <class Ar>
void UnitFields(Ar& ar, GameFrame& frame) {
    ar(frame.GoldHero, frame.EnemyGoldHero, frame.statistics, frame.Heroes, frame.Enemies, frame.Pets,
       frame.EnemyPets, frame.CurrentEntities, frame.EntityToCreate, frame.EntityToDestroy);
}

// Whether a unit uses AdditionalAbilitiesPower. Snapshots lack this value, so it has to be restored.
bool HasAbilitiesPower(const EntityConfig& config) {
    constexpr std::string_view spells[] = {"FireVortex", "DarkVortex", "FrostWall", "DarkFrostWall"};
    return HeroUtils::IsHero(config) || std::ranges::find(spells, config.GetName()) != std::end(spells);
}

}  // namespace

// The order of the calls is the format: Read repeats it step by step, so a field added or moved
// here has to change there too.
void GameFrame::Write(IWriter& writer) const {
    // The field templates take a non-const frame because Read fills one through them, so the const
    // is cast away here.
    auto& frame = const_cast<GameFrame&>(*this);
    base::FieldWriter ar(writer);
    BattleFields(ar, frame);
    ar(squadPosition, enemySquadPosition);
    UnitFields(ar, frame);
    ar(frame.Entities, enemies, diedHeroes, heroes);
    WriteUnits(writer);
    EcsSystems.Write(writer);
}

// Writes less than Write does: no squad positions, no enemies, diedHeroes or heroes, and no unused
// records. Read expects all of these, so it can't load this output.
void GameFrame::WriteState(IWriter& writer) const {
    auto& frame = const_cast<GameFrame&>(*this);
    base::FieldWriter ar(writer);
    BattleFields(ar, frame);
    UnitFields(ar, frame);
    frame.Entities.ForEachPool([&](auto& pool) {
        // The test is on the version and not on Active, so a record that was used and is free
        // again is still written.
        for (auto& record : pool.slots) {
            // Skips records that were never used.
            if (record.entity.entityRef.version > 0) ar(record);
        }
    });
    WriteUnits(writer);
    EcsSystems.Write(writer);
}

// Writes two lists over the same units, first the configurations and then the action machines,
// because ReadUnits needs every configuration before it can read the first action. Three units in
// use give 3, three configurations, 3 and three machines.
void GameFrame::WriteUnits(IWriter& writer) const {
    const auto inUse = [](const UnitData& unit) { return unit.config != nullptr; };
    const auto count = static_cast<int32_t>(std::ranges::count_if(units, inUse));
    writer.Write(count);
    for (const UnitData& unit : units) {
        if (!inUse(unit)) continue;
        writer.Write(unit.entityRef);
        writer.Write(*unit.config);
    }
    // The count is repeated so that ReadUnits can compare it with the first one.
    writer.Write(count);
    for (const UnitData& unit : units) {
        if (!inUse(unit)) continue;
        writer.Write(unit.entityRef);
        unit.data.ActionMachine.Write(writer);
    }
}

// Fills the frame in place. If a check throws halfway, the frame is left with a mix of old and new
// values and must not be played on.
void GameFrame::Read(IReader& reader) {
    base::FieldReader ar(reader);
    BattleFields(ar, *this);
    ar(squadPosition, enemySquadPosition);
    UnitFields(ar, *this);
    ar(Entities, enemies, diedHeroes, heroes);
    ForgetSearches();
    // Has to come after Entities, because CheckUnits compares the units with the records loaded
    // there.
    ReadUnits(reader);
    EcsSystems.Read(reader);
}

void GameFrame::ReadUnits(IReader& reader) {
    // Entries from before the load must not survive, and the check for a second configuration
    // below relies on config being null at the start.
    for (UnitData& unit : units) {
        unit.entityRef = {};
        unit.config = nullptr;
    }
    const int32_t configs = reader.ReadCount();
    for (int32_t i = 0; i < configs; i++) {
        const auto ref = reader.Read<EntityRef>();
        // Checked before the index is used to pick an entry of units.
        if (ref.entityType != EntityTypes::GameEntity || !ref.IsValid())
            throw base::StreamError("A configuration belongs to no unit");
        UnitData& unit = units[static_cast<size_t>(ref.index)];
        if (unit.config) throw base::StreamError("A unit has two configurations");
        unit.entityRef = ref;
        unit.config = reader.Read<std::shared_ptr<EntityConfig>>();
    }
    // The lookups below go through GetGameEntity, so each configuration must be known to have an
    // active record first.
    CheckUnits();

    // Restore AdditionalAbilitiesPower before the behaviours are created, because they copy it.
    if (const auto buffs = GetSystem<StartBuffSystem>()) {
        for (UnitData& unit : units) {
            if (!unit.config || !HasAbilitiesPower(*unit.config)) continue;
            buffs->RestoreAbilitiesPower(GetGameEntity(unit.entityRef)->AgentController.controllerID,
                                         *unit.config);
        }
    }

    // Equal counts, together with the check for repeats below, mean that each unit with a
    // configuration gets exactly one action machine.
    if (reader.ReadInt() != configs) throw base::StreamError("Some units have no actions");
    std::array<bool, EntityMaxCount> seen{};
    for (int32_t i = 0; i < configs; i++) {
        UnitData* unit = FindUnit(reader.Read<EntityRef>());
        // The exchange returns the old mark and sets it, so a unit passes the first time and
        // throws the second time. The null test must stay in front, as the index is read through
        // the pointer.
        if (!unit || std::exchange(seen[static_cast<size_t>(unit->entityRef.index)], true))
            throw base::StreamError("Actions belong to no unit");
        unit->data.Initialize(nullptr);
        unit->data.ActionMachine.Read(*this, unit->entityRef, reader);
    }
}

// Throws unless every active unit has a record and a configuration, and no list names a unit twice.
void GameFrame::CheckUnits() {
    // This loop goes from records to configurations and the next one from configurations to
    // records, so together they prove a one-to-one match.
    for (auto unit = Entities.Entity.Iterator(); unit.NextActive();) {
        if (!FindUnit(unit.Current->entity.entityRef)) throw base::StreamError("A unit has no configuration");
    }
    for (const UnitData& unit : units) {
        if (!unit.config) continue;
        // Comparing whole references also catches an outdated version: a configuration for version
        // 3 of a slot fails if the record there is at version 4.
        const Entity& entity = Entities.Entity(unit.entityRef.index).entity;
        if (!entity.Active || entity.entityRef != unit.entityRef)
            throw base::StreamError("A configuration belongs to no unit");
    }
    for (const auto* list :
         {&Heroes, &Enemies, &Pets, &EnemyPets, &CurrentEntities, &EntityToCreate, &EntityToDestroy}) {
        // The marks start afresh for each list, so a unit may be in several lists but only once in
        // each.
        std::array<bool, EntityMaxCount> listed{};
        for (const EntityRef& ref : *list) {
            if (!FindUnit(ref) || std::exchange(listed[static_cast<size_t>(ref.index)], true))
                throw base::StreamError("A list of units contains a missing unit, or a unit twice");
        }
    }
}

}  // namespace battle
