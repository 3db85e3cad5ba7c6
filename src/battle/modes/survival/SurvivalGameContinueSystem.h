#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class BehaviourSystem;
class QuestGame;

// Pauses a survival run whose squad has died, until the player chooses to continue or to leave.
class SurvivalGameContinueSystem : public IEcsSystem,
                                   public IEcsExecuteCommandSystem,
                                   public IEcsProcessCompleteSystem,
                                   public base::SerializableState {
public:
    explicit SurvivalGameContinueSystem(bool isGemResurrect) : IsGemResurrect(isGemResurrect) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;
    void ProcessComplete() override;
    void Execute(const Command& command) override;

    // Whether the player has to choose now. For a screen that opens after GameContinueDialogueEvent.
    bool IsChoiceDialogue() const { return IsChoiceDialog && IsGemResurrect; }
    void LS_Complete();
    // How many times the player has continued.
    int32_t CountContinues() const { return attempts - attemptCountAvailable; }

    bool IsChoiceDialog = false;
    // Whether the player may continue this run.
    bool IsGemResurrect;

protected:
    void State(base::Archive& ar) override { ar(IsChoiceDialog, IsGemResurrect, attemptCountAvailable); }

private:
    void StopEnemies();
    void Continue();
    void Exit();

    Ptr<QuestGame> game;
    Ptr<BehaviourSystem> behaviourSystem;
    static constexpr int32_t attempts = 1;
    int32_t attemptCountAvailable = attempts;
};

}  // namespace battle
