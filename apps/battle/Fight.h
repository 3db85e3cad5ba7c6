#pragma once

#include <memory>
#include <string>

#include "Options.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"

// One battle, from its level or a snapshot to its end. What can't be played is refused with one line.
class Fight {
public:
    explicit Fight(const Options& options);

    void Play();
    // Prints how it went as a JSON object.
    void Report() const;

private:
    void Begin();
    void Restore(const std::string& path);
    void Cast();
    void Simulate();
    void SaveInTime();
    // Since the start of play.
    int32_t Steps() const { return game->GamePlaying ? game->FrameCount() - game->StartedFrame : 0; }

    const Options& options;
    battle::ReplayInfo record;
    std::shared_ptr<battle::QuestGame> game;
    size_t nextCast = 0;
    std::string hashes;
    bool saved = false;
};
