#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/HeroUtils.h"
#include "levels/LevelTable.h"

// The hand-written tables of towers and challenges, in which their mobs' levels can be changed.
class TowerTable {
public:
    TowerTable();

    int32_t LevelOf(const std::string& name) const;
    void SetLevel(const std::string& name, int32_t level);
    // The health of a level's mobs, in percent.
    int32_t HealthOf(const std::string& name) const;
    void SetHealth(const std::string& name, int32_t percent);
    // Returns the classes of the heroes who solve a level, as its "answer" names them, or an empty list.
    std::vector<battle::HeroClassEnum> AnswerOf(const std::string& name) const;
    // Returns the JSON of a tower or challenge. "stronger" is added to the level of its mobs.
    std::string Make(const std::string& name, int32_t stronger = 0) const;
    // Writes the changed tables.
    void Store() const;

private:
    // The first line of a level, its table, and where it begins there.
    struct Head {
        size_t table = 0, begin = 0;
        std::string text;
    };
    Head FindHead(const std::string& name) const;
    // These two read and write the number after a word such as ", level ".
    int32_t ValueOf(const std::string& name, std::string_view word, int32_t missing) const;
    void Set(const std::string& name, std::string_view word, const std::string& value);

    std::array<std::string, std::size(levels::tableNames)> tables;
    std::array<bool, std::size(levels::tableNames)> isChanged{};
    levels::Levels written;
};

// Writes a file anew. If that fails, for example because the disk is full, the old one stays.
void ReplaceFile(const std::string& path, std::string_view text);
