#pragma once

#include <string>

#include "Options.h"

// One battle, from its level or a snapshot to its end, with the files that are wanted of it.
class Fight {
public:
    explicit Fight(const Options& options);
    // One that somebody else has made from the options' record, and steps.
    Fight(const Options& options, std::shared_ptr<battle::QuestGame> game);

    void Play();
    // To be called after each step that somebody else has made. False when that was the last one.
    bool Follow();
    // Writes the files.
    void Finish();
    const battle::BattlePlay& GetPlay() const { return play; }
    // Prints how it went as a JSON object.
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
