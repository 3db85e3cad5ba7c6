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

// Plays one battle of any mode without a screen, from its record to its end. Throws, with a message of one
// line, if the battle can't be played.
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
        // Whether the player's side casts spells and uses offered boosters automatically.
        bool isAutomatic = false;
        int32_t maxSteps = 30000;
        // Adds the systems that show the battle.
        std::function<void(QuestGame&)> addVisuals = {};
    };
    enum class Outcome { Unfinished, Won, Lost, Over };

    // If the record holds a command log, the battle is replayed from it.
    BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings);
    // For a battle that the caller creates and steps. The caller also calls SendInputs() before each step.
    BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings, std::shared_ptr<QuestGame> game);

    // Begin() starts with the record's squad, Restore() from a snapshot.
    void Begin();
    void Restore(std::span<const uint8_t> snapshot, std::string_view name);
    std::vector<uint8_t> Save() const;
    // Continues a battle that has already begun. Inputs for past steps are skipped.
    void GoOn();
    // False when the battle is over, or can't go on.
    bool Step();
    void SendInputs();
    bool IsOver() const;

    QuestGame& Game() const { return *game; }
    // The number of steps since the start of play.
    int32_t Steps() const { return game->GamePlaying ? game->FrameCount() - game->StartedFrame : 0; }
    Outcome GetOutcome() const;
    // The result of a finished battle, as its mode reports it.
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
