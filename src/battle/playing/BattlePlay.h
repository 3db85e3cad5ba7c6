#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/levels/GameResultBase.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

// Plays one battle of any mode without a screen, from its record to its end. What can't be played is refused
// with one line.
//     BattlePlay play(record, {.isAutomatic = true});
//     play.Begin();
//     while (play.Step());
class BattlePlay {
public:
    struct Input {
        // Counted from the start of play.
        int32_t step;
        Command command;
    };
    struct Settings {
        // In the order of their steps.
        std::vector<Input> inputs;
        // The player's side casts, and uses the boosters on offer, by itself.
        bool isAutomatic = false;
        int32_t maxSteps = 30000;
        // Adds what shows the battle to its systems.
        std::function<void(QuestGame&)> addVisuals = {};
    };
    enum class Outcome { Unfinished, Won, Lost, Over };

    // A record that holds a command log is played from it.
    BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings);
    // A battle of that record which somebody else has made, and steps. The inputs that are due go in before
    // each of the steps.
    BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings, std::shared_ptr<QuestGame> game);

    // With the record's squad, or from a snapshot.
    void Begin();
    void Restore(std::span<const uint8_t> snapshot, std::string_view name);
    std::vector<uint8_t> Save() const;
    // One that plays already.
    void GoOn();
    // False when the battle is over, or can't go on.
    bool Step();
    void SendInputs();
    bool IsOver() const;

    QuestGame& Game() const { return *game; }
    // Since the start of play.
    int32_t Steps() const { return game->GamePlaying ? game->FrameCount() - game->StartedFrame : 0; }
    Outcome GetOutcome() const;
    // What the mode reports of a battle that is over.
    std::unique_ptr<GameResultBase> MakeResult() const;

private:
    bool IsReplay() const { return record->replay.has_value(); }
    void CheckSquad() const;
    void OnProcess(const SurvivalProcessEvent& event);
    void OnContinue(const GameContinueDialogueEvent& event);

    std::shared_ptr<ReplayInfo> record;
    Settings settings;
    std::shared_ptr<QuestGame> game;
    size_t nextInput = 0;
    Subscriptions subscriptions;
};

}  // namespace battle
