#pragma once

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

// The members of a command that name the squad's places.
std::string WriteSquad(const battle::Configs& squad);

// Eight heroes of the level that new players have; and one who loses everywhere.
battle::Configs StrongSquad();
battle::Configs WeakSquad();

}  // namespace server
