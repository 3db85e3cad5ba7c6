#pragma once

#include <random>
#include <string>

#include "battle/playing/BattlePlay.h"

namespace server {

// What a client sends of a battle that it fights.
struct Report {
    explicit Report(const battle::BattlePlay& play);

    // The members of a command.
    std::string Members() const;

    std::string log;
    std::string record;
    std::string result;
    int32_t stars = 0;
    uint64_t hash = 0;
};

// With a bent or cut log, or another letter in its record.
Report Damage(Report report, std::mt19937& random);

// The members of a command that name the squad's places.
std::string WriteSquad(const battle::Configs& squad);

battle::Configs MakeSquad(std::initializer_list<std::pair<const char*, battle::FPVector2>> places);
// Eight heroes of the level that new players have; and one who loses everywhere.
battle::Configs StrongSquad();
battle::Configs WeakSquad();

}  // namespace server
