#pragma once

#include <cstdint>
#include <memory>

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/world/EntityRef.h"

namespace battle {

class Command;
class EntityConfig;
class GameFrame;
class Injector;

enum class SystemPriority : int32_t { Low = 0, Normal = 1000, High = 2000 };

// A part of a battle's rules. It implements one of the interfaces below for each phase that it takes part in.
class IEcsSystem {
public:
    virtual ~IEcsSystem() = default;

    // Systems with a higher priority run first, equal ones in the order in which they were added.
    virtual int32_t GetPriority() const { return static_cast<int32_t>(SystemPriority::Normal); }

    // Asks for pointers to other systems, the game or its frame, for example: inject(game, damageSystem).
    // Called when the battle is initialised, and again to clear the pointers when it is destroyed.
    virtual void Inject(Injector&) {}

protected:
    // The priority of a system. The larger the shift, the later the system runs.
    static constexpr int32_t Priority(SystemPriority level, int32_t shift = 0) {
        return static_cast<int32_t>(level) - shift;
    }
};

// The interfaces for the phases, in the order in which a battle goes through them.

class IEcsInitializeSystem {
public:
    virtual ~IEcsInitializeSystem() = default;
    virtual void Initialize() = 0;
};

class IEcsLateInitializeSystem {
public:
    virtual ~IEcsLateInitializeSystem() = default;
    virtual void LateInitialize() = 0;
};

// Runs at the start of frame 0, even if play hasn't started yet.
class IEcsGameStartSystem {
public:
    virtual ~IEcsGameStartSystem() = default;
    virtual void GameStart(GameFrame& frame) = 0;
};

class IEcsPlayGameSystem {
public:
    virtual ~IEcsPlayGameSystem() = default;
    virtual void PlayGame(GameFrame& frame) = 0;
};

// Runs at the start of each step while the game is running, before the commands.
class IEcsFrameStart {
public:
    virtual ~IEcsFrameStart() = default;
    virtual void FrameStart(GameFrame& frame) = 0;
};

class IEcsExecuteCommandSystem {
public:
    virtual ~IEcsExecuteCommandSystem() = default;
    virtual void Execute(const Command& command) = 0;
};

class IEcsSimulateSystem {
public:
    virtual ~IEcsSimulateSystem() = default;
    virtual void Simulate(GameFrame& frame) = 0;
};

class IEcsLateSimulateSystem {
public:
    virtual ~IEcsLateSimulateSystem() = default;
    virtual void LateSimulate(GameFrame& frame) = 0;
};

// Closes a step. "frameCount" is the number of the next step.
class IEcsMergeSystem {
public:
    virtual ~IEcsMergeSystem() = default;
    virtual void Merge(int32_t frameCount, GameFrame& lastFrame) = 0;
};

// Runs once for each drawn frame.
class IEcsVisualizeSystem {
public:
    virtual ~IEcsVisualizeSystem() = default;
    virtual void Visualize() = 0;
};

class IEcsRestoreVisualSystem {
public:
    virtual ~IEcsRestoreVisualSystem() = default;
    virtual void RestoreVisual() = 0;
};

class IEcsProcessCompleteSystem {
public:
    virtual ~IEcsProcessCompleteSystem() = default;
    virtual void ProcessComplete() = 0;
};

class IEcsCompleteGameSystem {
public:
    virtual ~IEcsCompleteGameSystem() = default;
    virtual void CompleteGame() = 0;
};

class IEcsDeactivateSystem {
public:
    virtual ~IEcsDeactivateSystem() = default;
    virtual void Deactivate() = 0;
};

class IEcsEntityCreateSystem {
public:
    virtual ~IEcsEntityCreateSystem() = default;
    virtual void OnEntityCreate(const EntityRef& entityRef) = 0;
};

class IEcsEntityDestroySystem {
public:
    virtual ~IEcsEntityDestroySystem() = default;
    virtual void OnEntityDestroy(const EntityRef& entityRef) = 0;
};

class IEcsEntityCleanUpSystem {
public:
    virtual ~IEcsEntityCleanUpSystem() = default;
    virtual void OnEntityCleanUp(const EntityRef& entityRef) = 0;
};

enum class QuestCompletionStatus : int32_t { None = 0, Star1 = 1, Star2 = 2, Star3 = 3 };

// Counts the stars of the battle. Found through GetSystem.
class IEcsCompletionStatusSystem {
public:
    virtual ~IEcsCompletionStatusSystem() = default;
    virtual QuestCompletionStatus GetCompletionStatus() const = 0;
    // Ends the battle with this result.
    virtual void SetDebugCompletionStatus(QuestCompletionStatus status) = 0;
};

// Gives boosters to the player during a battle. Found through GetSystem.
class IEcsBoosterSystem {
public:
    virtual ~IEcsBoosterSystem() = default;
    // GlobalAbilityEnum::None stands for any booster.
    virtual void GenerateOrActivateBooster(GlobalAbilityEnum ability) = 0;
};

// Adds units during a battle. Found through GetSystem.
class IEcsSpawnSystem {
public:
    virtual ~IEcsSpawnSystem() = default;
    // The unit appears once the squad comes near.
    virtual void SpawnEntity(std::shared_ptr<EntityConfig> config) = 0;
};

}  // namespace battle
