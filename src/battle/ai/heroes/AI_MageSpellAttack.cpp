/*
 * Casts the spells of the fire mage and the frost mage. The shared base plays the animation,
 * counts steps and calls Punch() once, in which each mage fills in a spell config and spawns it.
 * The fire mage also keeps a reference to its vortex, and its sequence holds back the next cast
 * until that vortex has ended.
 */
#include "battle/ai/heroes/AI_MageSpellAttack.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// How many steps longer than an ordinary attack the frost mage's special takes.
constexpr int32_t frostTime = 64;

std::string_view GetSpellName(const EntityConfig& mage) {
    // The skin picks the entity to spawn. The comparison is case-sensitive, so a name that starts
    // with "dark" gets the ordinary one.
    const bool dark = mage.SkinName().starts_with("Dark");
    return mage.GetStringValue(dark ? Parameter::dark_spawn_entity : Parameter::spawn_entity);
}

}  // namespace

// The start distance is read through gameFrame because the base isn't constructed yet while its
// own arguments are worked out. additionalTime prolongs the attack without moving the punch: a
// rate of 30 and 64 more steps give 94.
AI_MageSpellAttack::AI_MageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                       int32_t additionalTime)
    : SpellSpawnLeaf(
          gameFrame, entityRef,
          gameFrame.GetConfig(entityRef)->GetFixedFloatValue(Parameter::special_attack_start_distance, 0)),
      attackDelay(config()->GetAttackDelay()),
      attackRate(config()->GetAttackRateInFrameCount() + additionalTime),
      spawnEntity(GetSpellName(*config())) {}

void AI_MageSpellAttack::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        status = BTStatus::NODE_RUNNING;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        // Equality is enough for a single punch, since frameCount grows by one per visit. The
        // first value compared is 1, so attackDelay has to lie between 1 and attackRate.
        if (frameCount == attackDelay) Punch();
        if (frameCount >= attackRate) status = BTStatus::NODE_SUCCESS;
    }
}

std::shared_ptr<EntityConfig> AI_MageSpellAttack::MakeMageSpell() const {
    auto spell = MakeSpell(spawnEntity);
    // MakeSpell() gets only the entity's name, so the mage's own power has to be handed over here.
    spell->AdditionalAbilitiesPower = config()->AdditionalAbilitiesPower;
    return spell;
}

void AI_MageSpellAttack::State(base::Archive& ar) {
    SpellSpawnLeaf::State(ar);
    ar(frameCount, spawnedEntityRef);
}

AI_FireMageSpellAttack::AI_FireMageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_MageSpellAttack(gameFrame, entityRef),
      timeStep(config()->GetSpellPeriodInFrames()),
      distance(config()->GetSpellDistance()),
      speed(config()->GetSpellSpeed()),
      radius(config()->GetSpellRadiusFP(0)),
      damage(config()->GetFixedFloatValue(Parameter::spell_damage, 0)) {}

void AI_FireMageSpellAttack::Punch() {
    const auto vortex = MakeMageSpell();
    vortex->SetCustomValue(Parameter::spell_distance, distance);
    vortex->SetCustomValue(Parameter::move_speed, speed);
    vortex->SetCustomValue(Parameter::spell_damage, damage);
    vortex->SetCustomValue(Parameter::spell_radius, radius);
    vortex->SetCustomValue(Parameter::spell_period, timeStep);
    // ForgetEndedVortex() looks the vortex up by this reference later, so a failed spawn must not
    // overwrite it.
    if (const EntityRef spawned = Spawn(vortex); spawned.IsValid()) spawnedEntityRef = spawned;
}

// Gives true only in the call that finds the vortex gone or dead, because the reference is cleared
// then.
bool AI_FireMageSpellAttack::ForgetEndedVortex() {
    if (!HasVortex()) return false;
    // If another unit has taken the vortex's slot, GetConfig() returns null, but GetGameEntity() that unit.
    const bool gone = !gameFrame.GetConfig(spawnedEntityRef);
    // The order matters: health is read only if the slot still belongs to the vortex.
    if (!gone && !gameFrame.GetGameEntity(spawnedEntityRef)->HealthComponent.IsDead()) return false;
    spawnedEntityRef = {};
    return true;
}

AI_FireMageSpellAttackSequence::AI_FireMageSpellAttackSequence(GameFrame& gameFrame,
                                                               const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto spell = Make<AI_FireMageSpellAttack>();
    aiFireMageSpellAttack = spell.get();
    SetChildren({IfWanted(), std::move(spell)});
}

bool AI_FireMageSpellAttackSequence::RequestInterrupt() {
    // SpellCasted stays set while the vortex lives, so without the second condition the mage would
    // ask to cast again as soon as the attack was over.
    return entity()->SpellCasted && !aiFireMageSpellAttack->HasVortex();
}

void AI_FireMageSpellAttackSequence::Process() {
    BehaviourTreeSequence::Process();
    // Checked here and not in the attack, which is over long before a vortex that outlives it.
    // Clearing SpellCasted ends the special.
    if (aiFireMageSpellAttack->ForgetEndedVortex()) entity()->SpellCasted = false;
}

AI_FrostMageSpellAttack::AI_FrostMageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_MageSpellAttack(gameFrame, entityRef, frostTime),
      width(config()->GetSpellRangeFP()),
      damage(config()->GetFixedFloatValue(Parameter::spell_damage, 0)),
      frostDamage(config()->GetFixedFloatValue(Parameter::frost_damage, 0)),
      distance(config()->GetSpellDistance()) {}

// Unlike the vortex, the wall isn't remembered after it is spawned. The effect on the mage ends
// with the punch, although the attack itself runs on until attackRate.
void AI_FrostMageSpellAttack::Punch() {
    const auto wall = MakeMageSpell();
    wall->SetCustomValue(Parameter::spell_distance, distance);
    wall->SetCustomValue(Parameter::spell_range, width);
    wall->SetCustomValue(Parameter::spell_damage, damage);
    wall->SetCustomValue(Parameter::is_pvp, gameFrame.IsPvp);
    wall->SetCustomValue(Parameter::frost_damage, frostDamage);
    Spawn(wall);
    gameFrame.Send(entityRef, SpecialEffectEvent{false});
}

}  // namespace battle
