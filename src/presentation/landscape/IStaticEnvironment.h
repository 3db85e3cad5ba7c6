#pragma once

#include <string>

namespace battle {
class QuestGame;
}

namespace presentation {

// A part of the landscape that follows the battle.
class IStaticEnvironment {
public:
    virtual ~IStaticEnvironment() = default;
    virtual void Init(battle::QuestGame& game) = 0;
    virtual void Deactivate() = 0;
    // Unique within a battle.
    virtual std::string GetGuid() const = 0;
};

}  // namespace presentation
