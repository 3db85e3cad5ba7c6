#pragma once

#include "battle/ai/actions/CharacterActionMachine.h"
#include "battle/stepping/GameMediator.h"

namespace battle {

// The parts of a unit that aren't plain data: its event bus and its actions.
struct EntityManagedData {
    GameMediator Mediator;
    CharacterActionMachine ActionMachine;

    void Initialize(CharacterActionMachine::Action defaultAction) {
        ActionMachine.Initialize(std::move(defaultAction));
        Mediator.Initialize();
    }
};

}  // namespace battle
