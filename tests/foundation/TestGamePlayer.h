/*
 * Stands in for the host of a battle: commands are ignored and questions get fixed answers, except
 * that the game and its type follow a pointer set by the test.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "foundation/battle/IGamePlayer.h"

namespace foundation {

// A host that does nothing with the battle it is given.
class TestGamePlayer : public IGamePlayer {
public:
    bool GetShouldStartAutomatically() const override { return false; }
    void SetShouldStartAutomatically(bool) override {}
    std::string GetGameTitle() const override { return {}; }
    std::string GetQuestID() const override { return {}; }
    void Restart() override {}
    void ExitGame() override {}
    void ExitFakeGame() override {}
    void StartReplay(std::shared_ptr<battle::ReplayInfo>) override {}
    bool DestroyGame() override { return true; }
    battle::QuestGame* GetGame() const override { return game; }
    battle::GameType GetGameType() const override {
        return game ? game->QuestInfo->questType : battle::GameType::unknown;
    }

    // Borrowed, not owned. Null gives the type unknown; otherwise QuestInfo must be set before
    // GetGameType is called.
    battle::QuestGame* game = nullptr;
};

}  // namespace foundation
