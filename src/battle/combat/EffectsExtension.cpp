/*
 * Turns an effect's type into calls of its struct's member functions, without virtual functions.
 * At compile time each pool of effects gets a row of function pointers in kinds. At run time
 * Find() picks the row, and Call() runs the chosen pointer on the record in the effect's slot. A
 * struct therefore takes part by having a pool and a member function with the name of a hook.
 */
#include "battle/combat/EffectsExtension.h"

#include <algorithm>
#include <array>

#include "battle/world/GameFrame.h"

namespace battle::EffectsExtension {
namespace {

// Wraps a member function of an effect into a function that takes the effect's slot.
template <auto Hook>
struct Bound;

// Splits the type of the member function into its struct, result and further parameters. A
// DamageBlock& stays a reference, so the hook changes the caller's block. A const hook, or one
// that doesn't take GameFrame& first, doesn't compile.
template <class Effect, class Result, class... More, Result (Effect::*Hook)(GameFrame&, More...)>
struct Bound<Hook> {
    static Result Call(GameFrame& frame, int32_t slot, More... more) {
        return (frame.Entities.PoolOf<Effect>()(slot).*Hook)(frame, more...);
    }
};

// The priority and hooks of a kind of effect. A hook is null if the effect's struct has no such function.
struct Kind {
    PriorityAttribute priority;
    void (*StartEffect)(GameFrame&, int32_t) = nullptr;
    bool (*Simulate)(GameFrame&, int32_t) = nullptr;
    void (*StopEffect)(GameFrame&, int32_t) = nullptr;
    void (*RestoreEffect)(GameFrame&, int32_t) = nullptr;
    void (*Refresh)(GameFrame&, int32_t) = nullptr;
    void (*PassSendDamage)(GameFrame&, int32_t, DamageBlock&) = nullptr;
    void (*PassReceiveDamage)(GameFrame&, int32_t, DamageBlock&) = nullptr;
    void (*PostPassReceiveDamage)(GameFrame&, int32_t, DamageBlock&) = nullptr;
};

template <class Effect>
constexpr Kind KindOf() {
    Kind kind;
    if constexpr (requires { Effect::priority; }) kind.priority = Effect::priority;
// Matches by name alone: a misspelled hook counts as absent without an error, while one with the
// wrong result type fails to compile.
#define ZELVAN_HOOK(name) \
    if constexpr (requires { &Effect::name; }) kind.name = &Bound<&Effect::name>::Call
    ZELVAN_HOOK(StartEffect);
    ZELVAN_HOOK(Simulate);
    ZELVAN_HOOK(StopEffect);
    ZELVAN_HOOK(RestoreEffect);
    ZELVAN_HOOK(Refresh);
    ZELVAN_HOOK(PassSendDamage);
    ZELVAN_HOOK(PassReceiveDamage);
    ZELVAN_HOOK(PostPassReceiveDamage);
#undef ZELVAN_HOOK
    return kind;
}

// A type below ArmorTalentEffect wraps around to a huge number, which the bounds check in Find()
// rejects. If ArmorTalentEffect were 100, 102 would give row 2.
constexpr size_t RowOf(EntityTypes type) {
    return static_cast<size_t>(type) - static_cast<size_t>(EntityTypes::ArmorTalentEffect);
}

// The highest row plus one, not the number of kinds: rows 0, 1 and 4 give 5.
constexpr size_t rowCount = [] {
    size_t count = 0;
    Entities::ForEachPoolType([&]<class Pool>(std::type_identity<Pool>) {
        if (IsEffect(Pool::kind)) count = std::max(count, RowOf(Pool::kind) + 1);
    });
    return count;
}();

// Indexed by EntityTypes, starting with ArmorTalentEffect. Unused numbers have no hooks.
constexpr auto kinds = [] {
    std::array<Kind, rowCount> rows;
    Entities::ForEachPoolType([&]<class Pool>(std::type_identity<Pool>) {
        // The constexpr test keeps KindOf() from being instantiated for other records, whose
        // functions of the same name may have other signatures.
        if constexpr (IsEffect(Pool::kind)) rows[RowOf(Pool::kind)] = KindOf<typename Pool::Record>();
    });
    return rows;
}();

const Kind& Find(EntityTypes type) {
    static constexpr Kind none;
    const size_t row = RowOf(type);
    return row < kinds.size() ? kinds[row] : none;
}

template <class Hook, class... More>
auto Call(Hook Kind::*hook, GameFrame& frame, const EntityRef& effect, More&... more) {
    const Hook call = Find(effect.entityType).*hook;
    using Result = decltype(call(frame, 0, more...));
    // A missing hook yields the default result. For Simulate() that is false, so an effect without
    // this hook never reports that it is over.
    return call ? call(frame, effect.index, more...) : Result();
}

}  // namespace

PriorityAttribute GetPriority(EntityTypes type) { return Find(type).priority; }

void StartEffect(GameFrame& frame, const EntityRef& effect) { Call(&Kind::StartEffect, frame, effect); }
bool Simulate(GameFrame& frame, const EntityRef& effect) { return Call(&Kind::Simulate, frame, effect); }
void StopEffect(GameFrame& frame, const EntityRef& effect) { Call(&Kind::StopEffect, frame, effect); }
void RestoreEffect(GameFrame& frame, const EntityRef& effect) { Call(&Kind::RestoreEffect, frame, effect); }
void Refresh(GameFrame& frame, const EntityRef& effect) { Call(&Kind::Refresh, frame, effect); }

void PassSendDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block) {
    Call(&Kind::PassSendDamage, frame, effect, block);
}
void PassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block) {
    Call(&Kind::PassReceiveDamage, frame, effect, block);
}
void PostPassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block) {
    Call(&Kind::PostPassReceiveDamage, frame, effect, block);
}

}  // namespace battle::EffectsExtension
