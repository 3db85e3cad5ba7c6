#pragma once

#include <cstdint>

#include "battle/characters/Configs.h"
#include "battle_ui/spells/DataClick.h"

namespace battle {
class QuestGame;
class QuestInfo;
}  // namespace battle

namespace engine {
class Transform;
}

namespace battle_ui {

class AdEnergyX3Controller;
class CharacterAlignmentManager;
class IPositionSaver;
class UICampaignGameController;
class UIClanBossGameController;
class UISurvivalGameController;

// These interfaces connect battle screens to the account. They decide which heroes can be placed, what Play
// does, and what follows the end of the battle. Each mode has one interface; bonus levels use two.

// The interface for towers and adventures. It also prepares and begins bonus levels.
class ICampaignGameControlInjection {
public:
    virtual ~ICampaignGameControlInjection() = default;

    // Returns the heroes that the player can place.
    virtual battle::Configs GamePrepare(const battle::QuestInfo& quest, bool isTutorial) = 0;
    virtual void OnPlayGame(UICampaignGameController& screen) = 0;
    // A loss has 0 stars.
    virtual void GameComplete(battle::QuestGame& game, int32_t stars, const DataClick& clicks) = 0;
};

class IBonusGameControlInjection {
public:
    virtual ~IBonusGameControlInjection() = default;

    virtual void CreateTutorial(engine::Transform& parent) = 0;
    virtual void GameComplete(battle::QuestGame& game, int32_t stars, const DataClick& clicks) = 0;
};

class ISurvivalGameControlInjection {
public:
    virtual ~ISurvivalGameControlInjection() = default;

    virtual void GameComplete(UISurvivalGameController& screen) = 0;
    virtual void CreateTutorial(engine::Transform& parent) = 0;
    virtual battle::Configs GamePrepare(const battle::QuestInfo& quest) = 0;
    virtual void OnPlayGame(UISurvivalGameController& screen) = 0;
};

class IClanBossControlInjection {
public:
    virtual ~IClanBossControlInjection() = default;

    virtual void GameComplete() = 0;
    virtual void OnPlayGame(UIClanBossGameController& screen) = 0;
    virtual battle::Configs GamePrepare(const battle::QuestInfo& quest) = 0;
    virtual void TutorialClanBossCreate(engine::Transform& parent) = 0;
};

class IPvpGameControlInjection {
public:
    virtual ~IPvpGameControlInjection() = default;

    virtual void CreateTutorial(engine::Transform& parent) = 0;
    virtual battle::Configs GamePrepare(const battle::QuestInfo& quest, IPositionSaver& positionSaver) = 0;
    virtual void PlayGame(CharacterAlignmentManager& arrangement, AdEnergyX3Controller* energyX3) = 0;
    virtual void GameComplete(battle::QuestGame& game) = 0;
    virtual void GameExit() = 0;
};

}  // namespace battle_ui
