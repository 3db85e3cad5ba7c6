#pragma once

#include <string>

#include "Options.h"

// Plays a battle from its level or a snapshot to its end, and writes the files that the options name.
class Fight {
public:
    explicit Fight(const Options& options);
    // Follows a game that the caller steps. It has to be made from the record of these options.
    Fight(const Options& options, std::shared_ptr<battle::QuestGame> game);

    void Play();
    // Has to be called after each step of the caller. Returns false after the last one.
    bool Follow();
    // Writes the files that the options name.
    void Finish();
    const battle::BattlePlay& GetPlay() const { return play; }
    // Prints the result as a JSON object.
    void Report() const;

private:
    void NoteHash();
    void SaveInTime();
    void WriteRecord();

    const Options& options;
    battle::BattlePlay play;
    std::string hashes;
    int32_t followed = 0;
    bool saved = false;
};
