#pragma once

#include <random>
#include <string>

#include "battle/playing/BattlePlay.h"

namespace server {

// The data that a client sends about a battle.
struct Report {
    explicit Report(const battle::BattlePlay& play);

    // The report as members of a command.
    std::string Members() const;

    std::string log;
    std::string record;
    std::string result;
    int32_t stars = 0;
    uint64_t hash = 0;
};

// Changes or cuts the log, or changes a letter of the record.
Report Damage(Report report, std::mt19937& random);

// The members of a command that contain the squad's positions.
std::string WriteSquad(const battle::Configs& squad);

battle::Configs MakeSquad(std::initializer_list<std::pair<const char*, battle::FPVector2>> places);
// StrongSquad() has eight heroes of a new player's level. WeakSquad() has one, who loses everywhere.
battle::Configs StrongSquad();
battle::Configs WeakSquad();

}  // namespace server
