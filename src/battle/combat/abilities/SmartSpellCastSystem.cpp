/*
 * Chooses and casts spells for the heroes of one side. The Play command seeds a random generator,
 * which sets a wait before the start and a wait between spells; when both are over, Simulate casts
 * the spell with the highest coefficient and draws the next wait. The list of logics follows the
 * creation and destruction of the side's heroes. A saved state holds the seed and the count of
 * numbers drawn, from which the generator is rebuilt.
 */
#include "battle/combat/abilities/SmartSpellCastSystem.h"

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/combat/abilities/logics/SpellCastLogics.h"
#include "battle/stepping/CommandLog.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// The ranges of random waits, in steps. The upper bounds are exclusive.
constexpr int32_t minTimeBetweenSpells = 16;
constexpr int32_t maxTimeBetweenSpells = 64;
constexpr int32_t minTimeBeforeStart = 64;
constexpr int32_t maxTimeBeforeStart = 128;

}  // namespace

SmartSpellCastSystem::SmartSpellCastSystem(AgentType agentType, bool autoCast, bool useCommands)
    : AutoCast(autoCast), useCommands(useCommands), agentType(agentType) {}

void SmartSpellCastSystem::Inject(Injector& inject) {
    inject(gameFrame);
    // Stays null until Initialize looks the system up in the frame, so Initialize has to run
    // before Simulate can cast.
    spellCastSystem = nullptr;
}

void SmartSpellCastSystem::Initialize() { spellCastSystem = gameFrame->GetSystem<ISpellCastEcsSystem>(); }

void SmartSpellCastSystem::Execute(const Command& command) {
    const auto seed = command.GetInt();
    // Only the first Play command with a number counts. Another one would restart the random
    // sequence in the middle of a battle.
    if (!command.Is(InputCode::Play) || !seed || spellRandom) return;
    gameSeed = *seed;
    spellRandom.emplace(gameSeed);
    timeBetweenSpells = spellRandom->Next(minTimeBetweenSpells, maxTimeBetweenSpells);
    timeBeforeStart = spellRandom->Next(minTimeBeforeStart, maxTimeBeforeStart);
    randomUsed = 2;
}

void SmartSpellCastSystem::Simulate(GameFrame& frame) {
    // The wait between spells starts only when this one has run out. With waits of 64 and 16, the
    // 64th call after Play already lowers the second one, so the first cast can come in the 79th.
    if (!spellRandom || --timeBeforeStart > 0) return;
    // While AutoCast is off, the wait is held and not used up.
    if (!AutoCast || --timeBetweenSpells > 0) return;
    // If no hero can cast, the system tries again in the next step.
    const BaseSpellCastLogic* const chosen = ChooseSpell(frame);
    if (!chosen) return;
    if (useCommands) {
        chosen->Cast(*spellCastSystem);
    } else {
        chosen->LS_Cast(frame, *spellCastSystem);
    }
    timeBetweenSpells = spellRandom->Next(minTimeBetweenSpells, maxTimeBetweenSpells);
    // Has to grow with every draw, or a restored generator would continue with a different number.
    randomUsed++;
}

const BaseSpellCastLogic* SmartSpellCastSystem::ChooseSpell(GameFrame& frame) const {
    const BaseSpellCastLogic* chosen = nullptr;
    FP best = FP::MinValue;
    for (const auto& logic : logics) {
        if (!logic->CanCast(frame, *spellCastSystem)) continue;
        const FP coefficient = logic->GetCoefficient(frame);
        // A coefficient of 0 rules a spell out, and a tie goes to the logic that was added first:
        // with 0, 5 and 5, the second one is chosen.
        if (coefficient == 0 || coefficient <= best) continue;
        chosen = logic.get();
        best = coefficient;
    }
    return chosen;
}

void SmartSpellCastSystem::OnEntityCreate(const EntityRef& entityRef) {
    if (gameFrame->GetGameEntity(entityRef)->AgentController.controllerID != agentType) return;
    auto logic = CreateSpellCastLogic(entityRef, *gameFrame->GetConfig(entityRef), agentType);
    if (!logic) return;
    logics.push_back(std::move(logic));
    ChangeIndexes();
}

void SmartSpellCastSystem::OnEntityDestroy(const EntityRef& entityRef) {
    const auto config = gameFrame->GetConfig(entityRef);
    if (!config || !HeroUtils::IsHero(*config)) return;
    std::erase_if(logics, [&](const auto& logic) { return logic->Hero() == entityRef; });
    ChangeIndexes();
}

// An index is a hero's place in its side's list, so one hero coming or going can shift the others.
// That is why all logics are updated, not just the one concerned.
void SmartSpellCastSystem::ChangeIndexes() {
    for (const auto& logic : logics) logic->ChangeIndex(*gameFrame);
}

void SmartSpellCastSystem::State(base::Archive& ar) {
    // With useCommands, this system only sends commands, like the player, so the state hash leaves it out.
    if (useCommands && ar.WantsStateOnly()) return;
    ar(AutoCast, useCommands, timeBetweenSpells, timeBeforeStart, randomUsed, gameSeed);
    ar.Byte(agentType);
    // The system waits at least 16 steps between two random numbers, so there are fewer numbers than steps.
    ar.Require(randomUsed >= 0 && randomUsed <= CommandLog::maxFrames, "Spells are cast too often");
    if (ar.Reading()) RestoreRandom();
    LogicsState(ar);
}

// Draws and drops as many numbers as were used: after 3, the next draw is the fourth of the seed's
// sequence. This needs Next() to advance the generator exactly as far as Next(min, max) does. A
// count of 0 means that no Play command has come, so the generator stays empty and Play can still
// create it.
void SmartSpellCastSystem::RestoreRandom() {
    spellRandom.reset();
    if (randomUsed == 0) return;
    spellRandom.emplace(gameSeed);
    for (int32_t i = 0; i < randomUsed; i++) spellRandom->Next();
}

void SmartSpellCastSystem::LogicsState(base::Archive& ar) {
    constexpr int64_t logicBits = 168;  // the smallest size of a stored BaseSpellCastLogic
    ar.Length(logics, logicBits);
    ar.Require(logics.size() <= EntityMaxCount, "There are more spell logics than units");
    for (Logic& logic : logics) {
        auto type = logic ? logic->Type() : RegisteredType{};
        // The type goes before the fields, because reading needs it to create the right kind of
        // logic before that logic can load itself.
        ar(type);
        if (!logic) logic = CreateSpellCastLogic(type);
        ar.Require(logic != nullptr, "A spell logic has an unknown type");
        ar(*logic);
        // Can only be checked now, since the hero is known once the logic's fields are read.
        ar.Require(static_cast<bool>(gameFrame->GetConfig(logic->Hero())),
                   "A spell logic belongs to no unit");
    }
}

}  // namespace battle
