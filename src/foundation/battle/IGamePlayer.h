#pragma once

#include <memory>
#include <string>

#include "battle/levels/GameType.h"

namespace battle {
class QuestGame;
class ReplayInfo;
}  // namespace battle

namespace foundation {

// The host of battles, as the screens see it.
class IGamePlayer {
public:
    virtual ~IGamePlayer() = default;

    virtual bool GetShouldStartAutomatically() const = 0;
    virtual void SetShouldStartAutomatically(bool value) = 0;
    virtual std::string GetGameTitle() const = 0;
    virtual std::string GetQuestID() const = 0;
    virtual void Restart() = 0;
    virtual void ExitGame() = 0;
    virtual void ExitFakeGame() = 0;
    virtual void StartReplay(std::shared_ptr<battle::ReplayInfo> replay) = 0;
    // Returns false if ending the battle has caused an exception.
    virtual bool DestroyGame() = 0;
    // The current battle, or null.
    virtual battle::QuestGame* GetGame() const = 0;
    virtual battle::GameType GetGameType() const = 0;
};

}  // namespace foundation
