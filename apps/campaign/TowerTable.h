#pragma once

#include <cstdint>
#include <string>

#include "levels/LevelTable.h"

// The hand-written table of towers and challenges, in which their mobs' levels can be changed.
class TowerTable {
public:
    TowerTable();

    int32_t LevelOf(const std::string& name) const;
    void SetLevel(const std::string& name, int32_t level);
    // Returns the JSON of a tower or challenge. "stronger" is added to the level of its mobs.
    std::string Make(const std::string& name, int32_t stronger = 0) const;
    void Store() const;

private:
    // The first line of a level in the table, and where it begins.
    struct Head {
        size_t begin = 0;
        std::string text;
    };
    Head FindHead(const std::string& name) const;

    std::string table;
    levels::Levels written;
};
