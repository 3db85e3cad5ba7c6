#pragma once

#include <string>

#include "Options.h"

// One battle, from its level or a snapshot to its end, with the files that are wanted of it.
class Fight {
public:
    explicit Fight(const Options& options);

    void Play();
    // The same by single steps. False when it is over.
    bool Step();
    // Writes the files.
    void Finish();
    const battle::BattlePlay& GetPlay() const { return play; }
    // Prints how it went as a JSON object.
    void Report() const;

private:
    void SaveInTime();
    void WriteRecord();

    const Options& options;
    battle::BattlePlay play;
    std::string hashes;
    bool saved = false;
};
