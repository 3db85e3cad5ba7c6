#pragma once

#include <string_view>
#include <vector>

#include "Deeds.h"
#include "battle/playing/BattlePlay.h"

// A battle that shows what a kind of unit does. A hero, a pet or a gold carrier marches with two archers into
// a standard group of mobs. Any other unit meets a standard squad, beside two goblins.
class Trial {
public:
    // The unit and all spells cast in the battle add what they do to "deeds".
    Trial(std::string_view kind, DeedsByKind& deeds);

    void Play();

private:
    void Watch();
    void OnNewUnit(const battle::EntityRef& unit);
    void CountEffects(const battle::GameEntity& unit);

    void OnHit(const battle::DamageSentEvent& event);
    void OnTheft(const battle::StealGoldEvent& event);
    void OnImpulse(const battle::ApplyImpulseEvent& event);

    std::string_view kind;
    DeedsByKind& all;
    Deeds& deeds;
    bool isMob;
    battle::BattlePlay play;
    battle::GameFrame& frame;
    battle::EntityRef subject;
    int32_t appearance = 0;
    // Units and effects that have been counted.
    std::vector<battle::EntityRef> seen;
    battle::Subscriptions subscriptions;
};
